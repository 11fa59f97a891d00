/*
 * Checks the installed app's service worker: opening without a network, and moving open tabs to a
 * new worker without losing work. The tests first wait until the app's worker is in control, then
 * cut the network or stage an update. Whether a tab has reloaded is read from something a script
 * put into its document, which a reload wipes out. Unsaved text holds a reload back; saving or
 * emptying it lets the reload go ahead.
 */
import type { Page } from '@playwright/test';
import { DEMOSTRACION } from '../../local-server/tienda/velmar/demostracion';
import { createTask, underOwnWorker } from './comun/velmar';
import { expect, test } from './journey';

test.use({ serviceWorkers: 'allow' });

test('the app opens without a network, also behind a redirecting server, and leaves the portals’ offline pages alone', async ({
  page,
  context,
}) => {
  // Browsers reject a redirected response when a worker gives it as the answer to a navigation.
  // Behind such a server, a copy of index.html kept as it came could not open the app.
  await context.route('**/velmar/index.html', (route) =>
    route.fulfill({ status: 302, headers: { Location: '/velmar/' } }),
  );
  await page.goto('/components/sidebar-admin.html');
  await page.evaluate(async () => {
    // Registers the portal's worker by hand and waits until it is active, so that its cache exists
    // beside the app's.
    await navigator.serviceWorker.register('/service-worker.js');
    await navigator.serviceWorker.ready;
  });
  const portalCopies = () =>
    page.evaluate(async () => (await caches.keys()).filter((name) => name.startsWith('tesmor-pwa-')));
  const before = await portalCopies();
  // Guards the comparison at the end: two empty lists would be equal too and prove nothing.
  expect(before).toHaveLength(1);

  await page.goto('/velmar?vista=agenda');
  // The missing slash is added and the query survives, so the view asked for is not lost.
  await expect(page).toHaveURL(/\/velmar\/\?vista=agenda$/);
  await underOwnWorker(page);
  // The staged redirect is removed first, so that the offline pages below are answered by the
  // worker and not by the test.
  await context.unrouteAll();
  await context.setOffline(true);
  for (const address of ['/velmar/index.html', '/velmar/?vista=reloj']) {
    await page.goto(address);
    await expect(page.locator('#root')).not.toBeEmpty();
    await expect(page.locator('h1')).toBeVisible();
  }
  expect(await portalCopies()).toEqual(before);
});

test('a new version reloads an open page once, and not before what was typed is saved', async ({ page }) => {
  await page.goto('/velmar/');
  await underOwnWorker(page);
  await page.reload();
  // The field exists only in this document, so its text shows that the page has stayed and its
  // absence that it has reloaded.
  await page.evaluate(() => {
    const field = document.createElement('input');
    field.id = 'escrito';
    document.body.append(field);
  });
  const field = page.locator('#escrito');
  await field.fill('Terminar el ensayo');
  const announce = () =>
    page.evaluate(() => {
      const data = { type: 'VELMAR_SW_READY', version: 'siguiente' };
      // Dispatches the message straight on the container, as if a worker had posted it; no second
      // worker is needed.
      navigator.serviceWorker.dispatchEvent(new MessageEvent('message', { data }));
    });
  await announce();
  // Five seconds pass on the page's clock with text in the field, and nothing may reload. Once it
  // is empty, one more second has to be enough.
  await page.clock.fastForward(5000);
  await expect(field).toHaveValue('Terminar el ensayo');
  await field.fill('');
  // Listens before the clock moves, otherwise the reload could be over before anyone waits for it.
  const reloaded = page.waitForEvent('domcontentloaded');
  await page.clock.fastForward(1000);
  await reloaded;
  await expect(field).toHaveCount(0);
});

test('a new version arrives while work waits in three tabs: nothing is lost, and none of them stays old', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  const context = page.context();
  await page.goto('/velmar/?vista=buzon');
  await underOwnWorker(page);
  // Three kinds of tab: one with an unsaved thought and a task waiting for the network, one with a
  // half-filled form, and one with nothing to lose.
  const [form, idle] = [await context.newPage(), await context.newPage()];
  await form.goto('/velmar/');
  await form.getByRole('button', { name: 'Nueva tarea' }).click();
  await form.getByLabel('Título').fill('A medias');
  await idle.goto('/velmar/?vista=perfil');

  const thought = page.getByLabel('¿Qué tienes pendiente?');
  await thought.fill('Llamar a la abuela');
  await page.getByRole('button', { name: 'Calendario y agenda' }).click();
  await context.setOffline(true);
  await createTask(page, 'Sin red');
  await page.keyboard.press('Alt+KeyA');
  await expect(page.getByRole('heading', { name: '¿Cuál es tu emoción actual?' })).toBeVisible();
  await page.keyboard.press('Escape');

  // The attribute is matched by its presence, so the empty value set below is enough. A count of 0
  // means the tab has a new document.
  const oldPage = (tab: Page) => tab.locator('html[data-anterior]');
  for (const tab of [page, form, idle])
    await tab.evaluate(() => {
      document.documentElement.dataset.anterior = '';
      // sessionStorage belongs to a single tab, so the earlier version name has to be written in
      // each of the three.
      sessionStorage.setItem('tesmor_velmar_sw_ver', 'anterior');
    });
  await context.setOffline(false);
  // Runs in documents loaded from now on, not in those already open. A worker address with
  // ?siguiente added counts as another script, so the next page to load brings in a new worker.
  await context.addInitScript(() => {
    const { serviceWorker: workers } = navigator;
    const register = workers?.register.bind(workers);
    if (workers) workers.register = (address, options) => register(`${address}?siguiente`, options);
  });
  await (await context.newPage()).goto('/velmar/?vista=perfil');
  for (const tab of [page, idle]) await expect(oldPage(tab)).toHaveCount(0);
  // Checked after the other two have reloaded, so the form has had the same occasion and stayed
  // because of its unsaved title.
  await expect(oldPage(form)).toHaveCount(1);

  await form.getByRole('button', { name: 'Guardar tarea' }).click();
  await expect(oldPage(form)).toHaveCount(0);
  // Keeps repeated titles, so a task sent twice would give three entries and fail. Sorting makes
  // the order of arrival irrelevant.
  const arrived = () =>
    escuela.velmar
      .conCorreo(DEMOSTRACION.email)
      ?.tareas.flatMap(({ titulo }) => (['Sin red', 'A medias'].includes(titulo) ? titulo : []));
  await expect.poll(() => arrived()?.sort()).toEqual(['A medias', 'Sin red']);
  // Returns to the inbox in the reloaded tab: the thought was never saved, yet it has to be in its
  // field again.
  await page.keyboard.press('Alt+Digit3');
  await expect(thought).toHaveValue('Llamar a la abuela');
});
