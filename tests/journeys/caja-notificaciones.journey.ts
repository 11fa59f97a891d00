import type { Page } from '@playwright/test';
import { archivarAviso } from '../../local-server/tienda/avisos/avisos';
import { expect, test } from './journey';

const CAJA = '/admin/caja-notificaciones.html';

const buzon = (page: Page) => page.locator('#alertas-supervision');
const alerta = (page: Page, titulo: string) => buzon(page).getByRole('article').filter({ hasText: titulo });
/** Tab, bell and menu. */
const cuentas = (page: Page) =>
  page.locator('#badge-supervision, #notification-badge, #nav-notif-badge').allTextContents();
const enLaPestana = (page: Page) => page.getByRole('tab', { name: /^Supervisión/ });

test("an incident shows at once, is marked read, and no filter's late answer hides the others", async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('direccion');
  const reportar = (Titulo: string, Prioridad: 'critical' | 'normal') =>
    archivarAviso(
      tienda,
      { portal: 'personal', destinatario: '3' },
      { Tipo: 'INCIDENCIA', Titulo, Mensaje: 'Se cayó en la cancha.', Prioridad, Origen_Rol: 'DOCENTE' },
    );
  const page = await entrarComo('direccion');
  await page.goto(CAJA);
  await expect(buzon(page).getByRole('article').first()).toBeVisible();
  const antes = Number((await cuentas(page))[0]);

  reportar('Accidente en el patio', 'critical');
  await expect(alerta(page, 'Accidente en el patio')).toContainText('Crítica');
  await expect.poll(() => cuentas(page)).toEqual(Array(3).fill(String(antes + 1)));
  await alerta(page, 'Accidente en el patio')
    .getByRole('button', { name: /^Marcar como leída/ })
    .click();
  await expect(alerta(page, 'Accidente en el patio')).toContainText('Leída');
  await expect.poll(() => cuentas(page)).toEqual(Array(3).fill(String(antes)));

  let soltar = () => {};
  const retenida = new Promise<void>((listo) => {
    soltar = listo;
  });
  await page.route(/soloNoLeidas=true/, async (ruta) => {
    await retenida;
    await ruta.continue();
  });
  const llegada = page.waitForResponse(/soloNoLeidas=true/);
  await page.getByText('Solo no leídas').click();
  await page.getByText('Todas', { exact: true }).click();
  await expect(alerta(page, 'Accidente en el patio')).toBeVisible();
  soltar();
  await (await llegada).finished();
  await expect(alerta(page, 'Accidente en el patio')).toBeVisible();

  reportar('Falta un balón', 'normal');
  await page.getByText('Alta / Crítica').click();
  await expect(alerta(page, 'Falta un balón')).toBeHidden();
  await page.getByRole('button', { name: 'Marcar todas leídas' }).click();
  await expect(page.getByRole('dialog')).toContainText('a la vista');
  await page.getByRole('button', { name: 'Sí, marcar todas' }).click();
  await expect(enLaPestana(page)).toContainText('0');
  await expect(page.locator('#notification-badge')).toBeHidden();
});
