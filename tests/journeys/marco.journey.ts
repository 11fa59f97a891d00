import type { Page, Route } from '@playwright/test';
import { outputFolder } from '../../build/output-folder.mjs';
import { retener } from './comun/retener';
import { movimientos } from './comun/revision';
import { expect, test } from './journey';

const menu = (page: Page) => page.getByRole('navigation', { name: 'Menú principal' });
const grupo = (page: Page, nombre: string) => menu(page).getByRole('button', { name: nombre });

for (const [cuenta, ruta] of [
  ['admin', '/admin/dashboard.html'],
  ['docente', '/profesor/dashboard.html'],
  ['alumno', '/alumnos/dashboard.html'],
  ['tutor', '/tutor/dashboard.html'],
] as const)
  test(`the start page of ${cuenta} stands in its frame`, async ({ entrarComo, comprobarAccesibilidad }) => {
    const page = await entrarComo(cuenta);
    await page.goto(ruta);
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible();
    await expect(page.locator('#user-fullname')).toBeVisible();
    await comprobarAccesibilidad(page);
  });

test('the frame stands before the server answers, and a rail stays a rail', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  const contesta = await retener(page, '/api/**');
  await page.goto('/admin/dashboard.html');
  await expect(page.locator('.tesmor-hero-module-pill')).toHaveText('Dirección y controlADM-01');
  await expect(page.locator('#user-fullname')).toHaveText('Cargando...');
  await page.getByRole('button', { name: 'Colapsar menú lateral' }).click();
  await expect(page.locator('#sidebar')).toHaveCSS('width', '76px');
  await contesta();
  await expect(page.locator('#user-role')).toHaveText('Administrador general');

  await page.reload();
  await expect(page.locator('#user-role')).toHaveText('Administrador general');
  await expect(page.locator('#sidebar')).toHaveCSS('width', '76px');
  expect(await movimientos(page)).toEqual([]);
});

test('on the rail a group opens beside it, and its entry leads to the page', async ({ entrarComo }) => {
  const page = await entrarComo('admin', { serviceWorkers: 'block' });
  await page.route('/admin/cobranza/cargos.html', (peticion) =>
    peticion.fulfill({ path: `${outputFolder}/admin/dashboard.html` }),
  );
  await page.goto('/admin/dashboard.html');
  const alLlegar = async (ruta: Route) => {
    await grupo(page, 'Seguimiento ABC').hover(); // its script has yet to come
    await ruta.continue();
  };
  await page.route('**/flyout.js*', alLlegar, { times: 1 });
  await page.getByRole('button', { name: 'Colapsar menú lateral' }).click();
  await expect(menu(page).getByRole('link', { name: 'Motor ABC' })).toBeVisible();
  await grupo(page, 'Cobranza').hover();
  const cargos = menu(page).getByRole('link', { name: 'Cargos', exact: true });
  await expect(cargos).toBeVisible();
  await expect(menu(page).getByRole('link', { name: 'Motor ABC' })).toBeHidden();
  const lugar = await cargos.boundingBox();
  await page.getByRole('heading', { level: 1 }).hover();
  await expect(cargos).toBeHidden();
  await grupo(page, 'Cobranza').hover();
  expect(await cargos.boundingBox()).toEqual(lugar);
  await page.evaluate(() =>
    addEventListener('pagehide', () => localStorage.setItem('visto', document.body.lastElementChild?.className ?? '')),
  );
  await cargos.click();
  await expect(page).toHaveURL('/admin/cobranza/cargos.html');
  expect(await page.evaluate(() => localStorage.getItem('visto'))).toBe('tesmor-optimistic-progress');
  await expect(page.locator('.sidebar-dropdown-item.active')).toHaveText(['Cargos']);
  await expect(page.locator('.has-active-child')).toHaveAttribute('data-permission-group', 'cobranza');
  await page.getByRole('button', { name: 'Colapsar menú lateral' }).click();
  await expect(cargos).toBeInViewport({ ratio: 1 });
  await page.reload();
  await expect(cargos).toBeInViewport({ ratio: 1 });
});

test('on a phone the menu is a drawer over a page that stands still', async ({ entrarComo }) => {
  const page = await entrarComo('docente', { viewport: { width: 390, height: 844 } });
  await page.goto('/profesor/dashboard.html');
  const abrir = page.getByRole('button', { name: 'Abrir menú de navegación' });
  const horario = menu(page).getByRole('link', { name: 'Mi horario' });
  const cierres = [
    () => page.locator('#sidebar-overlay').click({ position: { x: 380, y: 400 } }),
    () => page.keyboard.press('Escape'),
    () => page.getByRole('button', { name: 'Cerrar menú lateral' }).click(),
    () => menu(page).getByRole('link', { name: 'Inicio' }).click(),
  ];
  for (const cerrar of cierres) {
    await abrir.click();
    await expect(horario).toBeInViewport();
    await expect(page.locator('body')).toHaveCSS('overflow', 'hidden');
    await cerrar();
    await expect(horario).not.toBeInViewport();
    await expect(page.locator('body')).not.toHaveCSS('overflow', 'hidden');
  }
  await page.setViewportSize({ width: 844, height: 390 });
  await abrir.click();
  await expect(horario).toBeInViewport();
});

test('what is pressed and written before the page’s scripts have come counts once they are there', async ({
  entrarComo,
}) => {
  /** Opens a page whose scripts come only once this is done. */
  async function hacerSinGuiones(page: Page, ruta: string, hacer: () => Promise<void>) {
    const hecho = new Promise<void>((listo) => {
      page.once('request', () => void hacer().then(listo));
    });
    await page.route('**/*.js*', async (guion) => {
      await hecho;
      await guion.continue();
    });
    await page.goto(ruta);
    await page.unroute('**/*.js*');
  }
  const pulsarSinGuiones = (page: Page, ruta: string, nombre: string | RegExp) =>
    hacerSinGuiones(page, ruta, () => page.getByRole('button', { name: nombre }).click());
  const enElTelefono = { viewport: { width: 360, height: 740 } };
  for (const [cuenta, ruta] of [
    ['docente', '/profesor/dashboard.html'],
    ['alumno', '/alumnos/dashboard.html'],
    ['tutor', '/tutor/dashboard.html'],
  ] as const) {
    const page = await entrarComo(cuenta, enElTelefono);
    await pulsarSinGuiones(page, ruta, 'Abrir menú de navegación');
    await expect(menu(page).getByRole('link').first()).toBeInViewport();
  }
  const direccion = await entrarComo('admin', enElTelefono);
  await pulsarSinGuiones(direccion, '/admin/reportes-estadisticas.html', /^Hoy$/);
  await expect(direccion.locator('#kpi-plantel-dias')).toHaveText(/^[01]$/);
  await pulsarSinGuiones(direccion, '/admin/reportes-estadisticas.html', 'Opciones de cuenta y sistema');
  await expect(direccion.getByRole('menuitem', { name: 'WhatsApp Infobip' })).toBeVisible();

  const docente = await entrarComo('docente');
  const desde = docente.locator('#fecha-inicio');
  await hacerSinGuiones(docente, '/profesor/reporte-asistencia.html', async () => {
    await desde.fill('2026-09-07');
    await docente.getByRole('button', { name: 'Generar reporte' }).click();
  });
  await expect(docente.getByRole('strong').filter({ hasText: 'Selecciona una clase' })).toBeVisible();
  await expect(desde).toHaveValue('2026-09-07');
});

for (const [guion, pregunta] of [
  ['tesmor-utils', "mostrarNotificacion('¿Salir?')"],
  ['layout-common', "TesmorLayout.showConfirmDialog('¿Salir?')"],
  ['sidebar-common', "showCustomConfirm('¿Salir?')"],
])
  test(`a page of somebody else's that loads ${guion} alone can ask and tell`, async ({ entrarComo }) => {
    const page = await entrarComo('admin');
    await page.route('**/ajena.html', (ruta) =>
      ruta.fulfill({
        contentType: 'text/html',
        body: `<!doctype html><meta charset="utf-8"><main><h1>Ajena</h1></main><script src="/js/${guion}.js"></script><script>${pregunta}</script>`,
      }),
    );
    if (guion === 'layout-common') {
      const mensajes = page.waitForResponse('**/js/tesmor-messages.js');
      await page.route('**/js/tesmor-utils.js*', (ruta) => mensajes.then(() => ruta.fallback())); // comes last, and runs first
    }
    await page.goto('/ajena.html');
    await expect(page.getByText('¿Salir?')).toBeVisible();
    await expect(page.locator('#tesmor-user-menu-btn')).toHaveCount(guion === 'layout-common' ? 1 : 0);
  });

test('a dark page is dark before its scripts arrive', async ({ entrarComo }) => {
  const page = await entrarComo('alumno', { serviceWorkers: 'block' });
  await page.addInitScript(() => localStorage.setItem('tesmor-theme', 'dark'));
  await page.route('**/*.js*', (peticion) => peticion.abort());
  await page.goto('/alumnos/dashboard.html');
  await expect(page.locator('html')).toHaveCSS('color-scheme', 'dark');
});

test('a page that folds the menu leaves it as it was on the others, and nothing lies over its entries', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 1366, height: 600 } });
  const ancho = (pixeles: number) => expect(page.locator('#sidebar')).toHaveCSS('width', `${pixeles}px`);
  const nadaEncima = async () => {
    const pastilla = await page.locator('.tesmor-desktop-pill').boundingBox();
    await menu(page).getByRole('link').last().scrollIntoViewIfNeeded();
    const entradas = await menu(page).locator('.sidebar-nav-item, .sidebar-dropdown-btn').last().boundingBox();
    expect((entradas?.y ?? 0) + (entradas?.height ?? 0)).toBeLessThanOrEqual(pastilla?.y ?? 0);
  };
  await page.goto('/profesor/pase-lista.html');
  await ancho(76);
  await nadaEncima();
  await page.keyboard.press('Control+b');
  await ancho(272);
  await page.keyboard.press('Control+b');
  await page.goto('/profesor/dashboard.html');
  await ancho(272);
  await nadaEncima();
});
