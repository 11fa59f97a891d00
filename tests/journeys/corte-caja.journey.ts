import type { ServidorLocal } from '../../local-server/arranque';
import { cajaAbierta } from '../../local-server/tienda/cobranza/caja';
import { saldos } from '../../local-server/tienda/cobranza/libro';
import { registrarPago } from '../../local-server/tienda/cobranza/pagos';
import { retener } from './comun/retener';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

const EFECTIVO = 1;
const TARJETA = 2;

/** Pays a family's charge at another window. Gives the amount. */
function pagar(escuela: ServidorLocal, Id_Metodo: number): number {
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  const corte = cajaAbierta(tienda);
  const cargo = saldos(tienda).find(({ pendiente }) => pendiente > 0);
  if (!corte || !cargo) throw new Error('nobody can pay');
  registrarPago(tienda, [{ cargo, Monto: cargo.pendiente }], { Id_Metodo, Id_Corte: corte.Id_Corte });
  return cargo.pendiente;
}

test('the day is opened once, and cut with all that was paid meanwhile', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('finanzas');
  const abrir = '/api/cobranza/caja/abrir';
  await page.goto('/admin/cobranza/corte-caja.html');
  await teclear(page.getByLabel('Monto inicial de caja'), '500');
  escuela.fallar({ metodo: 'POST', ruta: abrir, estado: 409, cuerpo: { success: false, message: 'Caja inactiva.' } });
  await page.getByRole('button', { name: 'Abrir caja' }).click();
  await expect(page.getByText('Error al abrir caja: Caja inactiva.')).toBeVisible();
  await expect(page.getByLabel('Monto inicial de caja')).toHaveValue('500');
  escuela.fallar({ metodo: 'POST', ruta: abrir, perder: 'respuesta' });
  await page.getByRole('button', { name: 'Abrir caja' }).click();
  const esMia = page.getByRole('dialog', { name: '¿Abriste tú esta caja?' });
  await expect(esMia).toContainText(/Hora: 10:20\s+Fondo inicial: \$500\.00/);
  await esMia.getByRole('button', { name: 'Sí, es la mía' }).click();
  await expect(page.getByText('Caja abierta correctamente')).toBeVisible();
  await expect(page.getByText('Desde las 10:20 • Fondo inicial: $500.00')).toBeVisible();
  await expect(page.getByText('Los pagos registrados aparecerán aquí')).toBeVisible();

  const ruta = '/api/cobranza/caja/reporte/:Id_Corte';
  escuela.fallar({ metodo: 'GET', ruta, estado: 500 });
  await page.getByRole('button', { name: 'Cerrar Caja' }).click();
  await expect(page.getByText('No se pudieron cargar los movimientos del día', { exact: true })).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.locator('#saldo')).toHaveText('—');

  const deAntes = pagar(escuela, EFECTIVO);
  const pesos = (monto: number) => `$${monto.toLocaleString('en-US', { minimumFractionDigits: 2 })}`;
  await page.getByRole('button', { name: 'Cerrar Caja' }).click();
  const panel = page.getByRole('dialog', { name: 'Cerrar caja' });
  const contado = panel.getByLabel('Monto contado en caja');
  await expect(contado).toHaveValue((500 + deAntes).toFixed(2));
  await expect(panel.locator('#diferencia')).toBeEmpty();

  const confirmar = panel.getByRole('button', { name: 'Confirmar Cierre' });
  const pregunta = page.getByRole('dialog', { name: '¿Cerrar la caja?' });
  await confirmar.click();
  await expect(pregunta).toContainText(/Diferencia:\s*\$0\.00/);
  const reciente = pagar(escuela, TARJETA);
  await pregunta.getByRole('button', { name: 'Sí, cerrar caja' }).click();
  await expect(pregunta).toContainText(`Entró un pago por ${pesos(reciente)} mientras cerrabas la caja.`);
  await expect(pregunta).toContainText(/Diferencia:\s*\$0\.00/);
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  const pagado = deAntes + reciente;
  await expect(contado).toHaveValue((500 + pagado).toFixed(2));
  await contado.click({ position: { x: 30, y: 10 } });
  await page.keyboard.type(pesos(450 + pagado));
  await expect(panel.locator('#diferencia')).toContainText(/Faltante:\s*\$50\.00/);

  await confirmar.click();
  await expect(pregunta).toContainText(/Faltante:\s*\$50\.00\s*Transacciones:\s*2/);
  escuela.fallar({ metodo: 'POST', ruta: '/api/cobranza/caja/cerrar', estado: 500, cuerpo: { message: 'Sin disco.' } });
  await pregunta.getByRole('button', { name: 'Sí, cerrar caja' }).click();
  await expect(panel).toContainText('Error al cerrar caja: Sin disco.');
  const historial = '/api/cobranza/caja/historial';
  escuela.fallar({ metodo: 'GET', ruta: historial, estado: 404, cuerpo: '<!doctype html><title>Not Found</title>' });
  escuela.fallar({ metodo: 'POST', ruta: '/api/cobranza/caja/cerrar', perder: 'respuesta' });
  await confirmar.click();
  await expect(pregunta).toBeVisible();
  const suma = await retener(page, '**/api/cobranza/caja/reporte/*');
  await pregunta.getByRole('button', { name: 'Sí, cerrar caja' }).click();
  await panel.getByRole('button', { name: 'Cancelar' }).click(); // too late: it is agreed
  await expect(panel).toBeVisible();
  await suma();
  await expect(page.getByText('Caja cerrada correctamente')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'No hay caja abierta' })).toBeVisible();

  const corte = page.locator('#historial tbody tr').first();
  await expect(corte).toContainText(pesos(450 + pagado));
  await corte.getByRole('link', { name: 'Ver detalle' }).click();
  await expect(page.locator('#detalle tbody tr')).toHaveCount(2);
  await expect(page.locator('#detalle')).toContainText('Tarjeta');
  await expect(page.locator('#detalle')).toContainText(/Faltante:\s*\$50\.00/);
});
