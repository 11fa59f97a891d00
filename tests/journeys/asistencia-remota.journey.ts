import type { Page } from '@playwright/test';
import { comoScript } from './comun/modulo';
import { expect, test } from './journey';

/** Opens a colleague's portal in a second tab, as the system settings do. */
async function irAPortal(admin: Page, idUsuario: number): Promise<Page> {
  const [portal] = await Promise.all([
    admin.waitForEvent('popup'),
    admin.evaluate(`${comoScript('src/runtime/sesion/asistencia.ts', 'asistencia')};
      (async () => {
        const ventana = open('about:blank');
        const respuesta = await fetch('/api/config/usuarios/${idUsuario}/ir-a-portal', { method: 'POST' });
        const { token, cookieName, redirectUrl } = await respuesta.json();
        asistencia.guardarSesionPropia(['tesmor_token', cookieName]);
        localStorage[cookieName] = localStorage.tesmor_token = token;
        ventana.location.href = redirectUrl;
      })()`),
  ]);
  return portal;
}

test('an administrator helps a colleague in their portal and comes back as themselves', async ({
  escuela,
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const { cuenta: colega } = escuela.escuelas.cuenta('prefectura');
  if (colega.portal !== 'personal') throw new Error('no such colleague');
  const admin = await entrarComo('admin');
  await admin.goto('/admin/dashboard.html');
  const propio = await admin.evaluate(() => localStorage.tesmor_admin_token);

  const portal = await irAPortal(admin, colega.persona.Id_Usuario);
  const banda = portal.getByRole('complementary', { name: 'Sesión asistida' });
  await expect(banda).toContainText(
    `Modo de asistencia: navegando como ${colega.persona.Nombre_Completo} (${colega.persona.ROL})`,
  );
  await comprobarAccesibilidad(portal);

  const volver = banda.getByRole('button', { name: 'Volver a administrador general' });
  await portal.context().setOffline(true);
  await volver.click();
  await expect(portal.getByText('El servidor no respondió')).toBeVisible();
  await expect(volver).toBeEnabled();

  await portal.context().setOffline(false);
  await Promise.all([portal.waitForEvent('close'), volver.click()]);
  const peticion = admin.waitForRequest('**/api/user');
  await admin.reload();
  await admin.evaluate(() => fetch('/api/user'));
  expect(await (await peticion).headerValue('Authorization')).toBe(`Bearer ${propio}`);
  await expect(admin.getByText('Modo de asistencia')).toHaveCount(0);
});
