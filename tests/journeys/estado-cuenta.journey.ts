/*
 * Walks the statement of account in a browser, against a local school whose store the tests also
 * change directly. The two helpers write to that store, so a page already open falls behind and
 * has to catch up. The first journey takes one student's statement to paper and on to the payment
 * window. The second holds an exported sheet against the figures on screen, then meets a failed
 * request and an empty search.
 */
import type { ServidorLocal } from '../../local-server/arranque';
import { cobrar } from '../../local-server/tienda/cobranza/cargos';
import { libroDe, saldos } from '../../local-server/tienda/cobranza/libro';
import { registrarPago } from '../../local-server/tienda/cobranza/pagos';
import { recibirHoja } from './comun/hoja';
import { expect, test } from './journey';
import { ocultar } from './persona';

/** Charges a student for so many things that no window holds them. */
function cobrarMucho(escuela: ServidorLocal) {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const [alumno] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  const [concepto] = libroDe(tienda).conceptos.values();
  const Id_Ciclo = tienda.cicloActivo()?.Id_Ciclo;
  if (!alumno || !concepto || !Id_Ciclo) throw new Error('nobody can be charged');
  const cargo = { Id_Alumnado: alumno.Id_Alumnado, Id_Concepto: concepto.Id_Concepto, Id_Ciclo };
  for (let dia = 0; dia < 60; dia++) cobrar(tienda, { ...cargo, Monto: 10.1, Fecha_Vencimiento: '2026-10-12' });
  return alumno;
}

/** Takes a payment at the window, of this student or anybody. Gives its folio. */
function pagarAlgo(escuela: ServidorLocal, alumno?: { Id_Alumnado: number }): string {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const esSuyo = ({ Id_Alumnado }: { Id_Alumnado: number }) => !alumno || alumno.Id_Alumnado === Id_Alumnado;
  // Takes the first charge with something left to pay; without a student esSuyo accepts anybody's.
  // The whole of pendiente is paid, so the debt falls by that much.
  const cargo = saldos(tienda).find((uno) => esSuyo(uno) && uno.pendiente > 0);
  if (!cargo) throw new Error('nothing is owed');
  return registrarPago(tienda, [{ cargo, Monto: cargo.pendiente }], { Id_Metodo: 1 });
}

test("a student's record leads to the statement, which prints whole, and on to the payment window", async ({
  entrarComo,
  escuela,
}) => {
  const alumno = cobrarMucho(escuela);
  const page = await entrarComo('admin');
  await page.goto(`/admin/cobranza/estado-cuenta.html?alumno=${alumno.Id_Alumnado}`);
  const panel = page.getByRole('dialog', { name: 'Estado de cuenta' });
  await expect(panel).toContainText(alumno.Nombre_Completo);
  await panel.getByRole('tab', { name: 'Pagos' }).click();
  // The payments tab is open before this payment enters the store, so the page has to fetch again
  // for the folio to show.
  const folio = pagarAlgo(escuela, alumno);
  await ocultar(page, false); // whoever took the payment in another tab comes back to this one
  await expect(panel.locator('#pagos')).toContainText(folio);
  await panel.getByRole('tab', { name: 'Cargos' }).click();
  // The browser's own print gives way to one that writes the document's title on the html element.
  // No dialog opens, and the title is caught as it stands at the moment of printing.
  await page.evaluate(() => {
    window.print = () => document.documentElement.setAttribute('data-impreso', document.title);
  });
  await panel.getByRole('button', { name: 'Imprimir' }).click();
  await expect(page.locator('html')).toHaveAttribute('data-impreso', `Estado de cuenta - ${alumno.Nombre_Completo}`);
  await page.emulateMedia({ media: 'print' });
  const cargos = panel.locator('#cargos tbody tr');
  // Sixty come from cobrarMucho, so the student needs at least one charge from elsewhere for this
  // to hold.
  expect(await cargos.count()).toBeGreaterThan(60);
  // A panel cut off at the screen's height would end above its last row. A row that starts at 2000
  // needs a panel taller than 2000; a row without a box counts as infinitely low and fails.
  const [hoja, ultimo] = await Promise.all([panel.boundingBox(), cargos.last().boundingBox()]);
  expect(hoja?.height).toBeGreaterThan(ultimo?.y ?? Number.POSITIVE_INFINITY);
  await expect(page.getByRole('heading', { name: 'Lista de alumnos' })).toBeHidden();
  await page.emulateMedia({ media: null });
  await panel.getByRole('link', { name: 'Registrar pago' }).click();
  await expect(page.locator('#alumno-nombre')).toHaveText(alumno.Nombre_Completo);
});

test('the treasury finds who owes, and takes the list along with the totals of the screen', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('finanzas');
  const ruta = '/api/cobranza/estado-cuenta/:Id_Alumnado';
  await page.goto('/admin/cobranza/estado-cuenta.html');
  await expect(page.getByText('Sin caja abierta')).toBeVisible();
  // Turns "$1,234.50" into 1234.5. It reads once without waiting, so the figure must be there
  // already; the check below waits for a total that does not begin with zero.
  const cifra = async (id: string) => Number((await page.locator(id).textContent())?.replace(/[$,]/g, ''));
  await expect(page.locator('#total-adeudo')).toHaveText(/^\$[1-9]/);
  const exportar = () => page.getByRole('button', { name: 'Exportar' }).click();
  const deAntes = await cifra('#total-adeudo');
  pagarAlgo(escuela); // the list is older than this payment
  const { nombre, filas } = await recibirHoja(page, exportar);
  expect(nombre).toBe('estado_cuenta_2026-10-13.xls');
  const total = filas.at(-1)?.filter((celda) => celda !== undefined && celda !== null);
  expect(total).toEqual([
    'Total Adeudo General:',
    await cifra('#total-adeudo'),
    `${await cifra('#con-adeudo')} alumno(s)`,
  ]);
  // The equality above would also hold if sheet and screen were both stale. A total lower than
  // before shows that the payment is in.
  expect(total?.[1]).toBeLessThan(deAntes);

  await page.getByLabel('Todos los estados').selectOption('Adeudos vencidos');
  const vencidos = await cifra('#adeudos-vencidos');
  await expect(page.getByText(`de ${vencidos} registros`)).toBeVisible();
  // Fails the first detail asked for, whichever student it is. The same button works at the second
  // try, so the failure must not stick.
  escuela.fallar({ metodo: 'GET', ruta, estado: 500, cuerpo: { message: 'Sin servicio.' } });
  await page.getByRole('button', { name: 'Ver detalle' }).first().click();
  await expect(page.getByText('Error al cargar estado de cuenta: Sin servicio.')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Ver detalle' }).first().click();
  const panel = page.getByRole('dialog', { name: 'Estado de cuenta' });
  await expect(panel.locator('#cargos')).toContainText('Pendiente');
  await panel.getByRole('tab', { name: 'Becas' }).click();
  await expect(panel.locator('#becas')).toBeVisible();
  await page.keyboard.press('Escape');

  await page.getByLabel('Buscar por nombre').fill('nadie así');
  await expect(page.getByText('Intenta ajustar o restablecer los filtros de búsqueda')).toBeVisible();
  await exportar();
  await expect(page.getByText('No hay datos para exportar')).toBeVisible();
});
