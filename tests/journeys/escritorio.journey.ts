import { ponerEnEscritorio } from './comun/apps';
import { expect, test } from './journey';

test('a corner of the page says whether the cloud is there and what waits on the machine', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  const { dice } = await ponerEnEscritorio(page);
  await page.goto('/admin/dashboard.html');
  await expect(page.getByText('Conectado a la nube')).toBeVisible();
  await dice({ accion: 'SYNC_STATUS_UPDATE', pendientes: 3, estado: 'Offline' });
  await expect(page.getByText('Pendientes por subir: 3')).toBeVisible();
  await dice('{"accion":"SYNC_STATUS_UPDATE","pendientes":0,"estado":"Offline"}');
  await expect(page.getByText('Modo local (Offline)')).toBeVisible();
  await page.context().setOffline(true);
  await expect(page.getByText('Modo local sin red')).toBeVisible();
  await page.context().setOffline(false);
  await expect(page.getByText('Conectado a la nube')).toBeVisible();
  await page.setViewportSize({ width: 390, height: 844 }); // there it would lie on the page's buttons
  await expect(page.getByText('Conectado a la nube')).toBeHidden();
});

test('without the dialog kit a question can still be answered with no', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('admin');
  await page.route('**/kits/sweetalert2.js*', (route) => route.abort());
  await page.goto('/admin/dashboard.html');
  await page.waitForFunction(() => window.TesmorDesktop);
  const question = page.getByRole('dialog', { name: '¿Eliminar a <b>Ana</b>?' });
  for (const [button, answer] of [
    ['Cancelar', false],
    ['Entendido', true],
  ] as const) {
    const answered = page.evaluate(() => window.confirmarAccion('¿Eliminar a <b>Ana</b>?'));
    await expect(question.getByRole('heading')).toHaveText('¿Eliminar a <b>Ana</b>?');
    await page.keyboard.press('Escape');
    await page.keyboard.press('Escape');
    await comprobarAccesibilidad(page);
    await question.getByRole('button', { name: button }).click();
    expect(await answered).toBe(answer);
    await expect(question).toBeHidden();
  }
});

test('without the dialog kit a result is shown and passes', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  await page.route('**/kits/sweetalert2.js*', (route) => route.abort());
  await page.goto('/admin/dashboard.html');
  await page.waitForFunction(() => window.TesmorDesktop);
  await page.evaluate(() => window.mostrarNotificacion('Registro <i>guardado</i>', 'success'));
  const result = page.getByText('Registro <i>guardado</i>');
  await expect(result).toBeVisible();
  await page.clock.fastForward(3200);
  await expect(result).toBeHidden();
});
