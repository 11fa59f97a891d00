/*
 * Checks which child the guardian pages show and what the device keeps about the children, across
 * tabs, history, unlinking and signing out. `familia` reads two children of the account straight
 * from the server's store, and the tests compare the selector, the address and the stored data
 * with them. `desvincular` changes that same store while pages stand open, so a page learns of it
 * only by asking again. The child may come from the address, from what the page remembers, or from
 * the server's choice of the first child.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { desvincular } from '../../local-server/tienda/tutores/por-quien-responde';
import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';
import { loQueGuarda, ocultar } from './persona';

const INICIO = '/tutor/dashboard.html';
const selector = (page: Page) => page.getByRole('combobox', { name: 'Cambiar alumno' });
/**
 * Reads the choice from the page's own script, and gives `undefined` while that object does not
 * exist yet.
 */
const hijoDe = (page: Page) => page.evaluate(() => window.TESMOR?.getSelectedStudentId());

/**
 * Gives the first two children in the store's order, since a page opened without an id is expected
 * to show the first. It throws if the account is unfit, so a change in the sample data fails here
 * and not in a puzzling assertion later. `id` is text because select values and query parameters
 * are text.
 */
function familia({ escuelas }: ServidorLocal) {
  const { tienda, cuenta } = escuelas.cuenta('tutor');
  if (cuenta.portal !== 'tutor') throw new Error('tutor is no guardian');
  const [primero, segundo] = tienda.hijosDe(cuenta.persona.Id);
  if (!primero || !segundo) throw new Error('tutor has no two children');
  return { tienda, tutor: cuenta.persona, primero, segundo, id: String(segundo.Id_Alumnado) };
}

test('a page stays with the child that it was opened with, and the next ones go on with it', async ({
  entrarComo,
  escuela,
}) => {
  const { primero, segundo, id } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.goto(INICIO);
  await expect(selector(page)).toHaveValue(String(primero.Id_Alumnado)); // the server chooses the first child
  await selector(page).selectOption(id);
  await page.waitForURL(`**${INICIO}?idAlumnado=${id}`);
  await expect(selector(page)).toHaveValue(id);
  await expect(page.locator('#student-name')).toHaveText(segundo.Nombre_Completo);
  // The second tab shares storage with the first and opens with the other child. The first tab
  // must keep its own child even though the second one chose last.
  const otra = await page.context().newPage();
  await otra.goto(`${INICIO}?idAlumnado=${primero.Id_Alumnado}`);
  await expect(selector(otra)).toHaveValue(String(primero.Id_Alumnado));
  expect(await hijoDe(page)).toBe(id);
  // Focus is a moment at which a page may look at shared state again. After it, an address without
  // an id must still lead to the second child.
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await page.goto(INICIO);
  await expect(selector(page)).toHaveValue(id);
  // An id in the address outranks the child that the tab remembers.
  await page.goto(`/tutor/notificaciones.html?idAlumnado=${primero.Id_Alumnado}`);
  await expect(selector(page)).toHaveValue(String(primero.Id_Alumnado));
  await page.goBack(); // from a notice about the other child
  // The address behind this history entry named no child, yet going back must give the child it
  // showed and not the one from the notice.
  await expect(selector(page)).toHaveValue(id);

  await selector(page).selectOption(String(primero.Id_Alumnado));
  await page.waitForURL(`**${INICIO}?idAlumnado=${primero.Id_Alumnado}`);
  await page.goBack();
  await expect(selector(page)).toHaveValue(id);
  // The name is checked along with the selector, because a browser can restore a form control
  // while the content beside it belongs to another child.
  await expect(page.locator('#student-name')).toHaveText(segundo.Nombre_Completo);

  // A 204 answer makes the browser stay on the current document, so the page remains dimmed as it
  // was on leaving.
  await page.route('**/*idAlumnado=*', (ruta) => ruta.fulfill({ status: 204 })); // no new page comes
  await selector(page).selectOption(String(primero.Id_Alumnado));
  await expect(page.locator('body')).toHaveCSS('opacity', '0.7');
  // `persisted: true` imitates a return from the back-forward cache, where scripts do not start
  // afresh. The page must undo the dimming and set the selector back to the child it still shows.
  await page.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })));
  await expect(page.locator('body')).toHaveCSS('opacity', '1');
  await expect(selector(page)).toHaveValue(id);
});

test('a child whom the office takes from the account is gone from the device, and the other one shows', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, tutor, primero, segundo, id } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.goto(`${INICIO}?idAlumnado=${id}`);
  await expect(selector(page)).toHaveValue(id);
  // The child is removed only after the page has shown it, so that there is something on the
  // device to clear.
  desvincular(tienda, tutor, segundo.Id_Alumnado);
  await page.reload();
  // The pattern must match the whole address, so this passes only once `idAlumnado` has gone from
  // it.
  await page.waitForURL(`**${INICIO}`);
  // With one child left there is nothing to choose, so the selector is absent.
  await expect(selector(page)).toHaveCount(0);
  expect(await loQueGuarda(page)).not.toContain(segundo.Nombre_Completo);

  await page.goto(`${INICIO}?idAlumnado=${id}`); // no longer the guardian's child
  await page.waitForURL(`**${INICIO}`);
  await expect(page.locator('#student-name')).toHaveText(primero.Nombre_Completo);
  expect(await loQueGuarda(page)).not.toContain(segundo.Nombre_Completo);

  // Another page with the old id must say why it shows a different child; a silent switch could
  // make a parent read the wrong balance.
  await page.goto(`/tutor/estado-cuenta.html?idAlumnado=${id}`);
  await expect(page.getByRole('alert').filter({ hasText: 'no está vinculada a tu cuenta.' })).toContainText(
    `Ahora ves a ${primero.Nombre_Completo}.`,
  );
  await expect(page.locator('#alumno-info')).toContainText(primero.Nombre_Completo);
});

test('who touches a notice of another school in the phone app reads where it is', async ({ entrarComo }) => {
  const page = await entrarComo('tutor');
  // The app's surroundings are set up before the navigation, so that the page already finds them
  // when it loads.
  await ponerEnTelefono(page);
  await page.goto('/tutor/notificaciones.html?idAlumnado=500001');
  await expect(page.getByRole('alert').filter({ hasText: 'no está vinculada a tu cuenta.' })).toContainText(
    'Si el aviso es de otra escuela, cierra tu sesión y entra en ella.',
  );
});

test('pages that stand open show nothing more of a child whom the office has just taken from the account', async ({
  entrarComo,
  escuela,
}) => {
  // Here the first child is taken away, the very one that pages without an id show by default, so
  // both open pages have to move to the second.
  const { tienda, tutor, primero, segundo } = familia(escuela);
  const inicio = await entrarComo('tutor');
  await inicio.goto(INICIO); // the server chooses the first child
  await expect(inicio.locator('#student-name')).toHaveText(primero.Nombre_Completo);
  const cuenta = await inicio.context().newPage();
  await cuenta.goto('/tutor/estado-cuenta.html');
  // The balance must be on screen before the unlinking, otherwise the first load could already be
  // refused and no open page would be tested.
  await expect(cuenta.locator('#saldo-total')).toBeVisible();
  await expect(cuenta.locator('#alumno-info')).toContainText(primero.Nombre_Completo);

  desvincular(tienda, tutor, primero.Id_Alumnado);
  await ocultar(cuenta, false); // back in sight, the page asks again, and the school refuses
  await expect(cuenta.locator('#alumno-info')).toContainText(segundo.Nombre_Completo);
  // This polls because the stored data may be cleared a little after the new name appears.
  await expect.poll(() => loQueGuarda(cuenta)).not.toContain(primero.Nombre_Completo);
  // The first tab has not asked anything since the change; focus is its cue to do so.
  await inicio.evaluate(() => dispatchEvent(new Event('focus')));
  await expect(inicio.locator('#student-name')).toHaveText(segundo.Nombre_Completo);
});

test('who signs out leaves nothing of the children behind', async ({ entrarComo, escuela }) => {
  const { tutor, primero } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.goto(INICIO);
  await expect(page.locator('#user-fullname')).toContainText(tutor.Nombre);
  // The name must be on the device first, or its absence after signing out would prove nothing.
  await expect.poll(() => loQueGuarda(page)).toContain(primero.Nombre_Completo);
  const ultimos = page.getByRole('region', { name: 'Últimas notificaciones' });
  await page.locator('#notifications-btn').click();
  await expect(ultimos).toBeVisible();
  await page.getByTitle('Opciones de cuenta y sistema').click();
  // Opening the account menu must close the list of notices, so that the two do not lie over each
  // other.
  await expect(ultimos).toBeHidden();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  await page.waitForURL('**/index.html?mode=tutor&logout=true');
  const guardado = await loQueGuarda(page);
  for (const suyo of [primero.Nombre_Completo, tutor.Nombre]) expect(guardado).not.toContain(suyo);
});
