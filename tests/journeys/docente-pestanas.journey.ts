import { expect, test } from './journey';

// Only the full browser gives each tab a late view of what the others store.
test.use({ conNotificaciones: true, serviceWorkers: 'block' });

test('two tabs that store grades at the same moment lose none', async ({ entrarComo }) => {
  const page = await entrarComo('docente', { serviceWorkers: 'block' });
  const otra = await page.context().newPage();
  const tabs = [page, otra];
  await Promise.all(tabs.map((tab) => tab.goto('/profesor/dashboard.html')));
  await page.context().setOffline(true);
  await Promise.all(
    tabs.map((tab) =>
      tab.evaluate(async () => {
        for (let lugar = 0; lugar < 60; lugar++) await window.TesmorOffline?.DB.encolarCalificacionesActividad(lugar);
      }),
    ),
  );
  for (const tab of tabs)
    expect(await tab.evaluate(async () => (await window.TesmorOffline?.DB.obtenerColaCalificaciones())?.length)).toBe(
      120,
    );
});
