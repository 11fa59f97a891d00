/*
 * Journeys of an administrator who opens a colleague's portal in a new tab and returns to their
 * own session. Both tabs belong to one browser context and share its storage and cookies, so the
 * tests watch the tokens closely. The first test goes there and back, also with the network down;
 * the second goes through three ways in which no portal opens and compares the session before and
 * after.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import { ocultar } from './persona';

const irAPortal = (admin: Page, nombre: string) =>
  admin.getByRole('button', { name: `Ir a portal de ${nombre}`, exact: true }).click();

async function abrirPortalDe(admin: Page, nombre: string): Promise<Page> {
  // Listening starts before the press, so that a tab that opens at once isn't missed.
  const [portal] = await Promise.all([admin.waitForEvent('popup'), irAPortal(admin, nombre)]);
  return portal;
}

test('an administrator helps a colleague in their portal and comes back as themselves', async ({
  escuela,
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const { cuenta: colega } = escuela.escuelas.cuenta('prefectura');
  const { cuenta: docente } = escuela.escuelas.cuenta('docente');
  // Narrows both accounts to the kinds whose `persona` fields are used below.
  if (colega.portal !== 'personal' || docente.portal !== 'profesor') throw new Error('no such colleagues');
  const admin = await entrarComo('admin');
  await admin.goto('/admin/configuracion-sistema.html');
  // The administrator's own token, kept to show at the end that it is the one in use again.
  const propio = await admin.evaluate(() => localStorage.tesmor_admin_token);

  const portal = await abrirPortalDe(admin, colega.persona.Nombre_Completo);
  await expect(admin.getByText('Redirigiendo a su portal...')).toBeVisible();
  const banda = portal.getByRole('complementary', { name: 'Sesión asistida' });
  const aQuien = `Modo de asistencia: navegando como ${colega.persona.Nombre_Completo} (${colega.persona.ROL})`;
  await expect(banda).toContainText(aQuien);
  await portal.context().clearCookies(); // as when the browser is closed
  await portal.reload();
  await expect(banda).toContainText(aQuien);
  await comprobarAccesibilidad(portal);

  const volver = banda.getByRole('button', { name: 'Volver a administrador general' });
  // The network is cut for the whole context, and so for the administrator's tab too. The way back
  // fails, and the button must be ready for another try.
  await portal.context().setOffline(true);
  await volver.click();
  await expect(portal.getByText('El servidor no respondió')).toBeVisible();
  await expect(volver).toBeEnabled();
  await portal.context().setOffline(false);

  // A second portal is opened while the first tab is still there, this time that of a teacher.
  const clase = await abrirPortalDe(admin, docente.persona.Nombre_Completo);
  await expect(clase).toHaveURL(/\/profesor\/dashboard\.html/);
  await ocultar(admin, false);
  await expect(admin.getByText('Modo de asistencia: navegando como')).toBeVisible();
  const volverDeClase = clase.getByRole('button', { name: 'Volver a administrador general' });
  // The tab closes itself on the way back, so the wait for its closing has to begin before the
  // press.
  await Promise.all([clase.waitForEvent('close'), volverDeClase.click()]);
  await ocultar(admin, false);
  await expect(admin.getByText('Modo de asistencia')).toHaveCount(0);

  // Left without `await` on purpose: the request is sent by the reload below, and waiting here
  // would block it.
  const peticion = admin.waitForRequest('**/api/user');
  await admin.reload();
  expect(await (await peticion).headerValue('Authorization')).toBe(`Bearer ${propio}`);
  await expect(admin.getByText('Modo de asistencia')).toHaveCount(0);
  // A key that isn't there reads as undefined when it is taken as a property; `getItem` would give
  // null.
  expect(await admin.evaluate(() => localStorage.tesmor_profesor_token)).toBeUndefined();
  await expect(admin.locator('#usuarios')).toContainText(docente.persona.Nombre_Completo);
});

test('where no portal opens the administrator stays who they are', async ({ escuela, entrarComo }) => {
  const { cuenta: colega } = escuela.escuelas.cuenta('prefectura');
  if (colega.portal !== 'personal') throw new Error('no such colleague');
  const { Nombre_Completo } = colega.persona;
  const admin = await entrarComo('admin');
  await admin.goto('/admin/configuracion-sistema.html');
  const sesion = () => admin.evaluate(() => [localStorage.tesmor_token, localStorage.tesmor_admin_token]);
  // Sorted, because the order in which the cookies are listed doesn't matter here, just their
  // names and values.
  const galletas = async () => (await admin.context().cookies()).map(({ name, value }) => `${name}=${value}`).sort();
  const [antes, galletasAntes] = [await sesion(), await galletas()];
  let preguntas = 0;
  // Counts the requests for a portal, so that the test can tell a press that asked the server from
  // one that didn't.
  admin.on('request', (una) => una.url().endsWith('/ir-a-portal') && preguntas++);

  await admin.evaluate(() => {
    const abrir = window.open;
    // Blocks a single window: the first call puts the real function back, and the later steps can
    // open their tabs.
    window.open = () => {
      window.open = abrir;
      return null;
    };
  });
  await irAPortal(admin, Nombre_Completo);
  await expect(admin.getByRole('alert')).toContainText('Permite las ventanas emergentes');
  // Without a window nothing may be asked of the server.
  expect(preguntas).toBe(0);

  // Changes the account in the server's store itself, and line by line the refusal follows from
  // it. It is made active again below, or the third case would end in this same refusal.
  colega.persona.Activo = false;
  const negada = await abrirPortalDe(admin, Nombre_Completo);
  await expect(admin.getByText(`La cuenta de ${Nombre_Completo} está inactiva.`)).toBeVisible();
  // Polled, because the page closes the empty tab by itself and may do so a moment after the
  // message.
  await expect.poll(() => negada.isClosed()).toBe(true);
  colega.persona.Activo = true;

  const pestana = admin.waitForEvent('popup');
  // Holds the request until the new tab has been closed, then lets it go on. The answer thus
  // reaches an administrator whose tab is gone, whatever the speed of the machine.
  await admin.route('**/ir-a-portal', async (ruta) => {
    await (await pestana).close();
    await ruta.continue();
  });
  await irAPortal(admin, Nombre_Completo);
  await expect(admin.getByText('Cerraste la pestaña')).toBeVisible();
  // After three failed attempts tokens and cookies must be what they were at the start.
  expect(await sesion()).toEqual(antes);
  expect(await galletas()).toEqual(galletasAntes);
});
