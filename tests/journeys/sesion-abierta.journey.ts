import type { Page } from '@playwright/test';
import { ponerEnTelefono } from './comun/apps';
import { retener } from './comun/retener';
import { expect, test } from './journey';
import { entrar, estadoDe } from './persona';

const formulario = (page: Page) => page.getByRole('button', { name: 'Iniciar sesión' });

/** Clears what pages have stored: only the cookies still tell who is signed in. */
async function olvidar(page: Page, ...salvo: string[]) {
  await page.goto('/404-tenant.html'); // a portal's page would go on storing things
  await page.evaluate((quedan) => {
    for (const clave of Object.keys(localStorage)) if (!quedan.includes(clave)) localStorage.removeItem(clave);
  }, salvo);
}

test('a session that the server still knows opens its portal, unless somebody is signing in', async ({
  entrarComo,
}) => {
  const page = await entrarComo('alumno');
  await page.goto('/alumnos/dashboard.html');
  await olvidar(page);
  await page.goto('/index.html');
  await page.waitForURL('**/alumnos/dashboard.html');

  await olvidar(page);
  const llega = await retener(page, '**/api/user');
  await page.goto('/index.html?mode=tutor');
  await entrar(page, 'tutor', 'otra');
  await expect(page.getByText('Usuario o contraseña incorrectos.')).toBeVisible();
  await llega();
  await expect(page).toHaveURL('/index.html?mode=tutor');
  expect(await page.evaluate(() => localStorage.getItem('tesmor_cached_student'))).toBeNull();
});

test('a student whose phone has emptied the browser is back in the portal', async ({ page, escuela }) => {
  const { origins } = estadoDe(escuela, 'alumno.encuesta', 'orvic318').storageState;
  const preferencias = Object.fromEntries(
    origins.flatMap(({ localStorage }) => localStorage.map(({ name, value }) => [name, value])),
  );
  await ponerEnTelefono(page, { preferencias });
  await page.goto('/index.html');
  await page.waitForURL('**/alumnos/encuesta.html');
});

test('staff whose session is open confirm with their key, or sign in again', async ({
  abrirPortal,
  ponerLlaves,
  escuela,
}) => {
  const page = await abrirPortal('personal');
  await ponerLlaves(page);
  await page.goto('/index.html');
  await entrar(page, 'direccion', escuela.clave);
  await page.getByRole('button', { name: 'Crear llave de seguridad' }).click();
  await page.waitForURL('**/admin/dashboard.html');

  await olvidar(page, 'tesmor_webauthn_registered');
  await page.route('**/webauthn/login/opciones', (ruta) => ruta.abort(), { times: 1 });
  await page.goto('/index.html');
  const llave = page.getByRole('dialog', { name: 'Verificación de seguridad' });
  await expect(llave).toContainText('Verificación no completada.');
  await expect(llave.getByRole('button', { name: 'Enviar código al correo' })).toBeHidden();
  await expect(formulario(page)).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(formulario(page)).toBeVisible();
  await expect(page.getByRole('textbox', { name: /correo/i })).toHaveValue('');

  await page.reload();
  await page.waitForURL('**/admin/dashboard.html');
  expect(await page.evaluate(() => localStorage.getItem('tesmor_admin_token'))).toBeTruthy();
});
