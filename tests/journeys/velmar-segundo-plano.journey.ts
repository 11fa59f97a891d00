import { mostrados, observarTrabajador, tocar } from './comun/avisos-push';
import { soloEnChromium } from './comun/firefox';
import { valeriaCon } from './comun/valeria';
import { expect, test } from './journey';

test.use({ serviceWorkers: 'allow', conNotificaciones: true });
test.beforeEach(soloEnChromium); // others never wake an app, and the runner finds no notices of theirs

test('once the network is back the browser wakes the app, and two tabs send a change once', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  const context = page.context();
  await page.goto('/velmar/');
  await page.waitForFunction(() => navigator.serviceWorker.controller?.scriptURL.includes('/velmar/'));
  const other = await context.newPage();
  await other.goto('/velmar/');
  const worker = context.serviceWorkers().find((one) => one.url().includes('/velmar/'));
  await worker?.evaluate(() => {
    const woken: string[] = [];
    addEventListener('sync', (event) => woken.push((event as Event & { tag: string }).tag));
    Object.assign(globalThis, { woken });
  });

  await context.setOffline(true);
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await page.getByRole('dialog').getByLabel('Título').fill('Regar las plantas');
  await page.getByRole('button', { name: 'Guardar tarea' }).click();
  await expect(page.getByRole('article').filter({ hasText: 'Regar' })).toBeVisible();

  await context.setOffline(false);
  await expect.poll(() => worker?.evaluate(() => Reflect.get(globalThis, 'woken'))).toEqual(['velmar-offline-sync']);
  for (const tab of [page, other]) await expect(tab.getByRole('button', { name: /pendiente\(s\)/ })).toHaveCount(0);
  const created = escuela.peticiones.filter(
    ({ metodo, camino }) => metodo === 'POST' && camino === '/api/velmar/tareas',
  );
  expect(created).toHaveLength(1);
});

test('a reminder is also shown by the device', async ({ entrarComo, escuela, pasarMinutos }) => {
  valeriaCon(escuela, { titulo: 'Clase de inglés', tipoTarea: 'FIJA', horaInicio: '10:40' });
  const page = await entrarComo('velmar');
  await page.context().grantPermissions(['notifications']);
  await page.goto('/velmar/');
  await page.waitForFunction(() => navigator.serviceWorker.controller?.scriptURL.includes('/velmar/'));
  await expect(page.getByRole('button', { name: 'Próxima: 10:40' })).toBeVisible();
  await pasarMinutos(5);
  const shown = () =>
    page.evaluate(async () => {
      const notices = await (await navigator.serviceWorker.getRegistration('/velmar/'))?.getNotifications();
      return notices?.map(({ title, data }) => [title, data.url]);
    });
  await expect.poll(shown).toEqual([['Próximo bloque fijo: Clase de inglés', './']]);
});

test('a message that comes while the app is closed opens the assistant', async ({ entrarComo, push }) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await page.waitForFunction(() => navigator.serviceWorker.controller?.scriptURL.includes('/velmar/'));
  const worker = await observarTrabajador(page.context(), '/velmar/service-worker.js');
  await push({ title: 'Tu tarde', body: 'Hay un hueco.' }, page);
  await mostrados(worker).toEqual(['Tu tarde: Hay un hueco.']);
  await page.goto('/alumnos/login.html');
  const [opened = ''] = await tocar(worker);
  await page.goto(new URL(opened, worker.url()).href);
  await expect(page.getByRole('heading', { name: 'Consola Ejecutiva ReAct' })).toBeVisible();
  await expect(page).toHaveURL(/vista=quellin/);
});
