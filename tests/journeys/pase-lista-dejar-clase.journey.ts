/*
 * Drives the teacher's roll-call page through the ways of leaving it: Escape, the phone's back
 * button, a reload, a link, another class's card, signing out and an old address. A test that
 * marks pupils first opens the class and activates it, marks, and then leaves, mostly without
 * waiting for the page to report a save. Whether the marks came through is read from the counters
 * of the reopened class or from what the local school recorded. Questions are part of the contract
 * too: the tests fix when the page may ask before it lets go.
 */
import { ponerEnTelefono } from './comun/apps';
import { abrirClase, activar, cifras, guardadas, marcar, receptoresAMano, TELEFONO, tarjeta } from './comun/pase-lista';
import { expect, test } from './journey';

test('Escape goes one step back at a time, and out of the class only with its marks', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  await marcar(page, 1, 'Falta');
  await page.getByRole('button', { name: 'Ajustes y herramientas' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  // The class itself now has a question open. Escape must answer it with no, so the address stays
  // on the roll call.
  await page.getByRole('button', { name: 'Cerrar clase' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page).toHaveURL(/pase-lista/);

  // With no dialog open, the same key leaves the class, and it does so straight after a mark.
  await marcar(page, 2, 'Retardo');
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL('/profesor/dashboard.html');
  expect(guardadas(escuela).length).toBeGreaterThan(0);
  await abrirClase(page);
  // The counters end with absent, late and unmarked: of 28 pupils one is absent and one late,
  // which leaves 26. They are polled because the class opens before its stored marks are counted.
  await expect.poll(() => cifras(page)).toEqual(['0', '1', '1', '26']);
});

test("the phone's back button answers a question with no, and then leaves with the marks", async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  await receptoresAMano(page);
  const telefono = await ponerEnTelefono(page);
  await page.goto('/profesor/dashboard.html'); // once the mark is saved the button leads to the page before
  await abrirClase(page);
  await activar(page);
  await marcar(page, 1, 'Falta');
  await page.getByRole('button', { name: 'Cerrar clase' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  // The first press only closes the question. The second, with nothing open, leaves the page.
  await telefono.pulsarAtras();
  await expect(page.getByRole('dialog')).toBeHidden();
  await telefono.pulsarAtras();
  await expect(page).toHaveURL(/\/profesor\/dashboard.html$/);
  await abrirClase(page);
  await expect.poll(() => cifras(page)).toEqual(['0', '1', '0', '27']);
});

test('who turns the page right after marking is asked nothing and finds every mark', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  const preguntas: string[] = [];
  // Once a listener exists, Playwright no longer closes browser dialogs by itself, so each must be
  // answered or the page hangs. Accepting lets the navigation go on, and the recorded type makes
  // the last check fail.
  page.on('dialog', (dialogo) => {
    preguntas.push(dialogo.type());
    void dialogo.accept();
  });
  await abrirClase(page);
  await activar(page);
  await marcar(page, 1, 'Falta');
  // No wait for "Guardado" stands before the reload, so the mark has to survive being cut short.
  await page.reload();
  await tarjeta(page, '10:20').click();
  await expect.poll(() => cifras(page)).toEqual(['0', '1', '0', '27']);
  // The Promise constructor runs its function at once, so contestar is already the real resolver
  // when it is called below.
  let contestar = () => {};
  const hasta = new Promise<void>((listo) => {
    contestar = listo;
  });
  const ruta = '/api/profesor-asistencia/registrar-masivo';
  escuela.fallar({ metodo: 'POST', ruta, hasta, veces: Number.POSITIVE_INFINITY });
  await marcar(page, 2, 'Retardo');
  await expect(page.getByText('Guardando...', { exact: true }).first()).toBeVisible();
  // This mark falls while the save of the one before is still unanswered, so leaving must carry
  // both.
  await marcar(page, 3, 'Retardo');
  await page.getByRole('link', { name: 'Inicio', exact: true }).last().click();
  // Answering only after the click on the link means that the page is left with a save still open.
  contestar();
  await expect(page).toHaveURL(/dashboard/);
  await abrirClase(page);
  await expect.poll(() => cifras(page)).toEqual(['0', '1', '2', '25']);
  expect(preguntas).toEqual([]);
});

test('signing out asks once and takes the last mark along', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  await marcar(page, 1, 'Falta');
  await page.locator('#tesmor-user-menu-btn').click();
  await page.locator('#logout-btn').click();
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await expect(page).toHaveURL(/index\.html/);
  // This is read once, without retry, so it has to come after the sign-in page has appeared.
  expect(guardadas(escuela)).toHaveLength(1);
});

test('marks that nobody can keep are lost only if the teacher says so', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  // Must be set before the class is opened, or the script would already be loaded and a refused
  // mark could be kept there.
  await page.route('**/js/profesor/tesmor-offline-profesor.js*', (ruta) => ruta.abort());
  await abrirClase(page);
  await activar(page);
  // Two saves are refused with 503. Both refusals are used up by the time "Guardar cambios" ends
  // in "Guardado".
  escuela.fallar({ metodo: 'POST', ruta: '/api/profesor-asistencia/registrar-masivo', veces: 2, estado: 503 });
  await marcar(page, 1, 'Falta');
  await expect(page.getByText('Pendiente de conexión')).toBeVisible();
  await tarjeta(page, '12:00').click();
  await expect(page.getByRole('dialog')).toContainText('Una marca no se guardó');
  await page.getByRole('button', { name: 'Quedarme' }).click();
  await page.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
  // The same card that raised the question now opens the other class directly, since nothing is
  // unsaved.
  await tarjeta(page, '12:00').click();
  await expect(page.locator('#clase-titulo')).toHaveText('Matemáticas III - 3 · B');
});

test('the earlier address leads to the roll call, and back does not return to it', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  await page.goto('/profesor/asistencia.html?horario=1');
  await expect(page).toHaveURL('/profesor/pase-lista.html');
  // Back reaches the dashboard only if the old address left no entry in the history; otherwise it
  // would land there and be sent forward again.
  await page.goBack();
  await expect(page).toHaveURL('/profesor/dashboard.html');
});
