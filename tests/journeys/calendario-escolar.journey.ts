/*
 * Checks the school calendar from the administration's side, and what teachers see of it. The
 * first test enters a suspension, follows it to a teacher's pages, then corrects it while its
 * cycle is switched off and reads the result in the server's store. The second makes requests fail
 * on purpose, to tell a failed load from an empty one and to see a refused switch return to its
 * old position.
 */
import { leerCifra } from './comun/cifras';
import { teclearDia } from './comun/teclas';
import { expect, test } from './journey';

test('a suspension of three days reaches teachers, and stays in its cycle when that one rests', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const page = await entrarComo('control');
  await page.goto('/admin/calendario-escolar.html');
  const sinClases = page.locator('#avance').getByText('Días no laborables').locator('..').locator('.figure');
  // Read before the event exists, because the check below is relative: whatever the figure was, it
  // must grow by three.
  const antes = await leerCifra(sinClases);
  await page.locator('#calendario [data-date="2026-10-19"]').click();
  const alta = page.getByRole('dialog', { name: 'Nuevo evento' });
  await alta.getByLabel('Título del evento').fill('Fumigasión');
  await alta.getByLabel('Tipo de evento *').selectOption('Suspensión de labores');
  await expect(alta.getByLabel('Color')).toHaveValue('#d97706');
  // The clicked cell set the start to the 19th, so an end on the 18th is refused. The dialog stays
  // open with its entries, and correcting the end date is enough.
  await teclearDia(alta.getByLabel('Fecha fin'), '2026-10-18');
  await alta.getByRole('button', { name: 'Guardar' }).click();
  await expect(alta).toContainText('El evento termina antes de empezar');
  await teclearDia(alta.getByLabel('Fecha fin'), '2026-10-21');
  await alta.getByRole('button', { name: 'Guardar' }).click();
  // Both ends count: the 19th, 20th and 21st make three days. The list view likewise shows the
  // event once per day.
  await expect(sinClases).toHaveText(String(antes + 3));
  await page.getByRole('button', { name: 'Lista' }).click();
  await expect(page.locator('#calendario').getByText('Fumigasión')).toHaveCount(3);

  const docente = await entrarComo('docente');
  await docente.goto('/profesor/pase-lista.html');
  await docente.getByRole('button', { name: 'Semana siguiente' }).click();
  await expect(docente.locator('.week-day.is-inhabil')).toHaveText(['Lun19Inhábil', 'Mar20Inhábil', 'Mié21Inhábil']);
  await docente.goto('/profesor/calendario.html');
  await expect(docente.locator('[data-fecha="2026-10-19"]')).toContainText('Fumigasión');

  await page.getByRole('switch', { name: /2026-2027/ }).click();
  await expect(page.locator('#avance')).toContainText('Sin ciclos activos');
  // With no active cycle a new event is turned away, yet the existing one can still be opened and
  // corrected below.
  await page.getByRole('button', { name: 'Nuevo evento' }).click();
  await expect(page.locator('.tesmor-toast').last()).toContainText('Primero debe crear y activar un ciclo escolar');
  await page.locator('#proximos-eventos').getByText('Fumigasión').click();
  const correccion = page.getByRole('dialog', { name: 'Editar evento' });
  await correccion.getByLabel('Título del evento').fill('Fumigación');
  await correccion.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.locator('#proximos-eventos')).toContainText('Fumigación');
  const ciclo = tienda.ciclos.find(({ Nombre_Ciclo }) => Nombre_Ciclo.includes('2026-2027'));
  // The correction was saved while the cycle was off, so the event must still carry the id of
  // 2026-2027 and its three days. `toMatchObject` ignores fields not named here.
  expect(tienda.eventosCalendario.at(-1)).toMatchObject({
    Titulo: 'Fumigación',
    Id_Ciclo: ciclo?.Id_Ciclo,
    Alcance: 'TODOS',
    Id_Turno: null,
    Fecha_Inicio: '2026-10-19',
    Fecha_Fin: '2026-10-21',
  });
});

test('a server that is away hides no cycle, and a refused switch goes back', async ({ entrarComo }) => {
  const page = await entrarComo('control');
  const api = '**/api/calendario-escolar/**';
  await page.route(api, (ruta) => ruta.abort());
  await page.goto('/admin/calendario-escolar.html');
  const fallos = page.getByRole('alert').filter({ hasText: 'Error al cargar los datos' });
  await expect(fallos).toHaveCount(5);
  // Placed after the five alerts on purpose: before the loads have failed, this text would be
  // absent anyway and the check would prove nothing.
  await expect(page.getByText('No hay ciclos escolares')).toHaveCount(0);
  await page.unroute(api);
  // Four retries have to clear five alerts, and the calendar fills up without a retry of its own.
  for (const id of ['avance', 'aviso-eventos', 'ciclos', 'tipos-evento'])
    await page.locator(`#${id}`).getByRole('button', { name: 'Reintentar' }).click();
  await expect(fallos).toHaveCount(0);
  await expect(page.locator('#calendario')).toContainText('Feria de ciencias');

  await page.route('**/activar', (ruta) => ruta.fulfill({ status: 500, json: { success: false, message: 'Hoy no' } }));
  const interruptor = page.getByRole('switch', { name: /2026-2027/ });
  await interruptor.click();
  await expect(page.locator('.tesmor-toast')).toContainText('Hoy no');
  // Checked after the toast, since the switch was on before the click too. Once the refusal is
  // shown, it must be on again.
  await expect(interruptor).toBeChecked();
});
