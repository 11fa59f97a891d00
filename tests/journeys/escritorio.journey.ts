import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import { simulateDesktop } from './shells';

async function openStaffPage(page: Page) {
  await page.goto('/admin/dashboard.html');
  await page.addScriptTag({ url: '/js/tesmor-desktop-client.js' });
}

test('a corner of the page says whether the cloud is there and what waits on the machine', async ({
  page,
  context,
}) => {
  const { says } = await simulateDesktop(page);
  await openStaffPage(page);
  await expect(page.getByText('Conectado a la nube')).toBeVisible();
  await says({ accion: 'SYNC_STATUS_UPDATE', pendientes: 3, estado: 'Offline' });
  await expect(page.getByText('Pendientes por subir: 3')).toBeVisible();
  await says('{"accion":"SYNC_STATUS_UPDATE","pendientes":0,"estado":"Offline"}');
  await expect(page.getByText('Modo local (Offline)')).toBeVisible();
  await context.setOffline(true);
  await expect(page.getByText('Modo local sin red')).toBeVisible();
});

test.describe('on a page whose dialog kit did not load', () => {
  test.beforeEach(async ({ page }) => {
    await page.clock.install();
    await page.route('**/kits/sweetalert2.js*', (route) => route.abort());
    await openStaffPage(page);
  });

  test('a question can still be answered with no', async ({ page, checkAccessibility }) => {
    const ask = () => page.evaluate(() => window.confirmarAccion('¿Eliminar a <b>Ana</b>?'));
    const question = page.getByRole('dialog', { name: '¿Eliminar a <b>Ana</b>?' });
    for (const [button, answer] of [
      ['Cancelar', false],
      ['Entendido', true],
    ] as const) {
      const answered = ask();
      await expect(question.getByRole('heading')).toHaveText('¿Eliminar a <b>Ana</b>?');
      await page.keyboard.press('Escape');
      await page.keyboard.press('Escape');
      await checkAccessibility();
      await question.getByRole('button', { name: button }).click();
      expect(await answered).toBe(answer);
      await expect(question).toBeHidden();
    }
  });

  test('a result is shown and passes', async ({ page }) => {
    await page.evaluate(() => window.mostrarNotificacion('Registro <i>guardado</i>', 'success'));
    await expect(page.getByRole('status').filter({ hasText: 'Registro <i>guardado</i>' })).toBeVisible();
    await page.clock.fastForward(3200);
    await expect(page.getByText('Registro')).toBeHidden();
  });
});
