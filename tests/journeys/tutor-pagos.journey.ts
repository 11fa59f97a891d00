import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { cobrar } from '../../local-server/tienda/cobranza/cargos';
import { cobrarSesion, sesionDePago } from '../../local-server/tienda/cobranza/en-linea';
import { libroDe, saldos } from '../../local-server/tienda/cobranza/libro';
import { registrarPago } from '../../local-server/tienda/cobranza/pagos';
import { expect, test } from './journey';

const CUENTA = '/tutor/estado-cuenta.html';
const cargos = (page: Page) => page.locator('#tabla-adeudos tbody tr');
const cargo = (page: Page, concepto: string) => cargos(page).filter({ hasText: concepto });
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
const dialogo = (page: Page) => page.getByRole('dialog', { name: 'Pagar con tarjeta' });
const pagar = (page: Page) => page.getByRole('button', { name: 'Pagar con tarjeta' });

async function confirmar(page: Page, tarjeta: string) {
  await dialogo(page).getByLabel('Tarjeta de prueba').selectOption(tarjeta);
  await dialogo(page).getByRole('button', { name: 'Confirmar pago' }).click();
}

/** The guardian's second child owes for these three things, and for nothing else. */
function endeudar({ escuelas }: ServidorLocal) {
  const { tienda, cuenta } = escuelas.cuenta('tutor');
  if (cuenta.portal !== 'tutor') throw new Error('tutor is no guardian');
  const hijo = tienda.hijosDe(cuenta.persona.Id)[1];
  if (!hijo) throw new Error('tutor has no two children');
  const { Id_Alumnado, Nombre_Completo: nombre } = hijo;
  for (const uno of libroDe(tienda).cargos) if (uno.Id_Alumnado === Id_Alumnado) uno.Cancelado = true;
  const conceptos = [...libroDe(tienda).conceptos.values()];
  for (const [Codigo, Monto, Fecha_Vencimiento] of [
    ['EXA', 500.1, '2026-10-12'],
    ['LAB', 850.7, '2026-10-13'],
    ['SEG', 95, '2026-11-10'],
  ] as const)
    cobrar(tienda, {
      ...{ Id_Alumnado, Monto, Fecha_Vencimiento, Id_Ciclo: tienda.cicloActivo()?.Id_Ciclo ?? '' },
      Id_Concepto: conceptos.find((uno) => uno.Codigo === Codigo)?.Id_Concepto ?? 0,
    });
  return {
    tienda,
    hijo: Id_Alumnado,
    nombre,
    cuenta: `${CUENTA}?idAlumnado=${Id_Alumnado}`,
    debe: () => saldos(tienda).filter((uno) => uno.Id_Alumnado === Id_Alumnado && uno.pendiente),
  };
}

test('a parent pays two charges of three with the second card, and the cash desk knows', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { hijo, nombre, cuenta } = endeudar(escuela);
  const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
  await page.goto(cuenta);
  await expect(page.locator('#alumno-info')).toHaveText(`Alumno: ${nombre} | ID: ${hijo}`);
  await expect(page.locator('#saldo-vencido')).toHaveText('$500.10');
  await expect(cargo(page, 'Material')).not.toContainText('Vencido'); // it is due today
  await expect(pagar(page)).toBeDisabled();
  await cargo(page, 'Examen').getByRole('checkbox').check();
  await cargo(page, 'Material').getByText('Cargo ordinario').click();
  await expect(page.locator('#selected-total')).toHaveText('$1,350.80');

  await pagar(page).click();
  await expect(dialogo(page)).toContainText(nombre);
  await expect(dialogo(page)).toContainText('$1,350.80');
  await comprobarAccesibilidad(page);
  await confirmar(page, 'Es rechazada');
  await expect(dialogo(page).getByRole('alert')).toHaveText('Tu tarjeta fue rechazada.');
  await confirmar(page, 'Paga');
  await expect(aviso(page, '¡Pago exitoso! Su saldo se actualizará en breve')).toBeVisible();
  await expect(page).toHaveURL(cuenta);
  await expect(cargos(page)).toHaveCount(1);
  await expect(cargo(page, 'Seguro')).toBeVisible();

  const ventanilla = await entrarComo('finanzas');
  await ventanilla.goto(`/admin/cobranza/registro-pago.html?alumno=${hijo}`);
  await expect(ventanilla.getByRole('checkbox', { name: '$95.00' })).toBeVisible();
  await expect(ventanilla.getByRole('checkbox', { name: '$500.10' })).toHaveCount(0);
});

test('the card is charged what the dialog says, and once, although the bank is heard of at the second attempt', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, cuenta, debe } = endeudar(escuela);
  const page = await entrarComo('tutor');
  await page.goto(cuenta);
  await cargo(page, 'Material').getByRole('checkbox').check();
  const enCaja = debe().filter(({ Monto }) => Monto === 850.7);
  registrarPago(
    tienda,
    enCaja.map((uno) => ({ cargo: uno, Monto: 400 })),
    { Id_Metodo: 1 },
  );
  await pagar(page).click();
  await expect(page.locator('#modal-total-amount')).toHaveText('$450.70');
  await page.route(
    '**/__local/tarjeta/*',
    async (ruta) => {
      const sesion = sesionDePago(tienda, ruta.request().url().split('/').at(-1) ?? '');
      if (sesion) cobrarSesion(tienda, sesion, 'succeeded');
      await ruta.abort();
    },
    { times: 1 },
  );
  await confirmar(page, 'Paga');
  await expect(dialogo(page).getByRole('alert')).toContainText('No hay conexión');
  await confirmar(page, 'Paga');
  await expect(aviso(page, '¡Pago exitoso!')).toBeVisible();
  expect(debe().map(({ pendiente }) => pendiente)).toEqual([500.1, 95]);
});

test.describe('with the pages that the device keeps', () => {
  test.use({ serviceWorkers: 'allow' });

  test('what the bank still looks at is not paid again, and nothing without a network', async ({
    entrarComo,
    escuela,
  }) => {
    const { cuenta } = endeudar(escuela);
    const page = await entrarComo('tutor');
    await page.goto(cuenta);
    await cargo(page, 'Seguro').getByRole('checkbox').check();
    await pagar(page).click();
    await confirmar(page, 'Queda en proceso');
    await expect(aviso(page, 'Su pago está en proceso de validación')).toBeVisible();
    await page.evaluate(() => navigator.serviceWorker.ready);
    await page.reload();
    await expect(cargo(page, 'Seguro')).toContainText('Pago en proceso');
    await expect(cargo(page, 'Seguro').getByRole('checkbox')).toBeDisabled();
    await page.getByRole('checkbox', { name: 'Seleccionar todos los visibles' }).check();
    await expect(page.locator('#selected-count')).toHaveText('2');

    await page.context().setOffline(true);
    await page.reload();
    await expect(page.locator('#cuenta')).toContainText('Modo offline — Mostrando último estado de cuenta');
    await cargo(page, 'Examen').getByRole('checkbox').check();
    await expect(pagar(page)).toBeDisabled();
    await expect(page.getByText('El pago en línea requiere conexión a internet')).toBeVisible();
  });
});
