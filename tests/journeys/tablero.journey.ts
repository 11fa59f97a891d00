import type { Locator, Page } from '@playwright/test';
import { pararReloj } from './comun/reloj';
import { retener } from './comun/retener';
import { movimientos, TELEFONO } from './comun/revision';
import { ponerTablero, TABLERO } from './comun/tablero';
import { expect, test } from './journey';
import { ocultar } from './persona';

const tarjetas = (page: Page) => page.locator('[data-dash-widget]:visible');
const tarjeta = (page: Page, clave: string) => page.locator(`[data-dash-widget="dash_${clave}"]`);

/** Waits for all cards, and reads their order and sizes. */
async function disposicion(page: Page) {
  await expect(page.locator('[data-dash-widget][class*="visibility:hidden"]')).toHaveCount(0);
  return tarjetas(page).evaluateAll((todas) =>
    todas.map((una) => `${una.getAttribute('data-dash-widget')} ${una.className.match(/widget-size-\w+/)}`),
  );
}

/** Reads where the cards of each row end: a row that ends before the others has a hole. */
const finesDeFila = (page: Page) =>
  tarjetas(page).evaluateAll((todas) => {
    const cajas = todas.map((una) => una.getBoundingClientRect());
    const fines = new Map<number, number>();
    for (const { top, right } of cajas) fines.set(top, Math.max(fines.get(top) ?? 0, Math.round(right)));
    return [...new Set(fines.values())];
  });

async function arrastrar(page: Page, asa: Locator, hasta: Locator) {
  await page.waitForFunction(() => window.kits?.sortablejs);
  await asa.hover();
  await page.mouse.down();
  const destino = await hasta.boundingBox();
  if (!destino) throw new Error('there is nowhere to drop the card');
  await page.mouse.move(destino.x + 40, destino.y + 60);
  await expect(page.locator('.is-free-spot')).toBeVisible(); // the card is in the person's hand
  await page.mouse.move(destino.x + 40, destino.y + 20, { steps: 10 });
  await page.mouse.up();
}

async function arreglar(page: Page, clave: string, boton: string) {
  await tarjeta(page, clave).getByRole('button', { name: boton, exact: true }).last().click();
}

/** Counts the cards of a page whose clock stands still, once it has had time to draw. */
const contarAlCabo = async (page: Page) => {
  await page.clock.runFor(100);
  return tarjetas(page).count();
};

test('the board stands before its figures come, and nothing moves when they do', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  const llegan = await retener(page, /dashboard\/(stats|ai-)/);
  await page.goto(TABLERO);
  await expect(page.getByText(/^\d+ tarjetas activas$/)).toBeVisible();
  const antes = await disposicion(page);
  expect(antes.slice(0, 2)).toEqual([
    'dash_ai_diagnostico widget-size-wide',
    'dash_alertas_criticas widget-size-small',
  ]);
  await expect(page.locator('#alertas-criticas')).toHaveText('--');
  await llegan();
  await expect(page.locator('#alertas-criticas')).toHaveText('4');
  await expect(page.locator('#ai-diagnostico')).toContainText('Salud institucional');
  expect(await movimientos(page)).toEqual([]);
  expect(await disposicion(page)).toEqual(antes);

  await page.getByRole('button', { name: 'Añadir tarjeta' }).click();
  const catalogo = page.getByRole('region', { name: 'Catálogo de tarjetas y módulos' });
  await catalogo.getByRole('searchbox').fill('detección');
  await expect(catalogo.getByRole('article')).toHaveText([/Radar de anomalías de asistencia.*Oculto/s]);
  await catalogo.getByRole('button', { name: 'Añadir al panel' }).click();
  await expect(tarjeta(page, 'ai_anomalias')).toContainText('detectadas');
  await catalogo.getByRole('button', { name: 'Quitar' }).click();
  await expect(tarjeta(page, 'ai_anomalias')).toBeHidden();
  await catalogo.getByRole('button', { name: 'Añadir al panel' }).click();
  await expect(tarjeta(page, 'ai_anomalias')).toBeVisible();
  await expect(tarjeta(page, 'ai_anomalias')).toContainText('detectadas'); // its text has stayed in the page meanwhile

  const suya = await disposicion(page);
  await page.route(/dashboard\/preferences|permissions\/my/, () => {}); // no answer comes
  await pararReloj(page); // else the page would give up waiting
  await page.reload();
  await expect.poll(() => contarAlCabo(page)).toBe(suya.length);
  expect(await disposicion(page)).toEqual(suya);
});

test('everybody begins with what suits their role, and a text as long as yesterday moves nothing', async ({
  entrarComo,
}) => {
  const finanzas = await entrarComo('finanzas');
  await finanzas.goto(TABLERO);
  await expect(finanzas.locator('#cob-ingresos-hoy')).toHaveText(/^\$/);
  expect((await disposicion(finanzas))[0]).toBe('dash_cobranza_dia widget-size-small');
  await expect(finanzas.getByText('Tablero sugerido')).toBeHidden();

  const page = await entrarComo('admin', { ...TELEFONO, escuela: 'nueva' });
  await page.goto(TABLERO);
  await expect(tarjetas(page).first()).toContainText('Empieza en Académico');
  const llega = await retener(page, /ai-diagnostico/);
  await page.reload();
  await expect(page.getByText(/^\d+ tarjetas activas$/)).toBeVisible();
  await llega();
  await expect(tarjetas(page).first()).toContainText('Empieza en Académico');
  expect(await movimientos(page)).toEqual([]);
});

test('shortcuts stand where they stood, but for whoever signs in after somebody with fewer', async ({ entrarComo }) => {
  const finanzas = await entrarComo('finanzas');
  const asistencia = (page: Page) => page.getByRole('link', { name: /^Asistencia Pase/ });
  await finanzas.goto(TABLERO);
  await expect(asistencia(finanzas)).toBeHidden();
  await retener(finanzas, '**/permissions/my');
  await finanzas.reload();
  await expect(asistencia(finanzas)).toBeHidden();

  const aspecto = await finanzas.evaluate(() => ({ ...localStorage }).tesmor_dash_aspecto ?? '');
  expect(aspecto).toContain('asistencia-plantel');
  const admin = await entrarComo('admin');
  await admin.addInitScript((suyo) => localStorage.setItem('tesmor_dash_aspecto', suyo), aspecto);
  await admin.goto(TABLERO);
  await expect(asistencia(admin)).toBeVisible();
});

test('the head takes the suggested board, arranges it, and finds it on every device', async ({
  entrarComo,
  escuela,
}) => {
  ponerTablero(escuela, 'direccion', []);
  const page = await entrarComo('direccion', { viewport: { width: 1366, height: 2200 } });
  await page.goto(TABLERO);
  await expect(page.getByText('Tablero en blanco')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Bienvenido a tu panel de control personalizado' })).toBeVisible();
  await page.getByRole('button', { name: 'Cargar sugerencias de IA' }).click();
  await expect(page.getByRole('status').filter({ hasText: 'Distribución aplicada' })).toContainText(
    'para Mando directivo',
  );
  await expect(page.locator('#tendencia canvas')).toBeVisible();
  const sugerida = await disposicion(page);
  expect(await finesDeFila(page)).toHaveLength(1);
  await page.reload();
  await expect(tarjetas(page)).toHaveCount(sugerida.length);
  expect(await disposicion(page)).toEqual(sugerida);

  await page.getByRole('button', { name: 'Modo edición' }).click();
  await tarjeta(page, 'alertas_criticas').getByTitle('Tamaño: wide').click();
  await arreglar(page, 'asistencia_clases', 'Ocultar tarjeta');
  await expect(tarjeta(page, 'asistencia_clases')).toBeHidden();
  await page.getByRole('button', { name: 'Deshacer' }).click();
  await expect(tarjetas(page).last()).toHaveAttribute('data-dash-widget', 'dash_asistencia_clases');

  const asa = (clave: string) => tarjeta(page, clave).getByRole('button', { name: 'Arrastrar tarjeta' });
  await page.evaluate(() => scrollTo(0, 0)); // else the top panel lies over the first card
  await arrastrar(page, asa('tendencia'), tarjetas(page).first());
  await expect(tarjetas(page).first()).toHaveAttribute('data-dash-widget', 'dash_tendencia');
  await asa('asistencia_clases').press('ArrowUp');
  await expect(asa('asistencia_clases')).toBeFocused();
  await expect(tarjetas(page).last()).not.toHaveAttribute('data-dash-widget', 'dash_asistencia_clases');
  await arreglar(page, 'calendario', 'Minimizar / Expandir');
  await page.getByRole('button', { name: 'Listo' }).click();
  const suya = await disposicion(page);
  expect(suya).toContain('dash_alertas_criticas widget-size-wide');
  await page.reload(); // a folded card is there again
  await expect(tarjetas(page)).toHaveCount(suya.length);

  const otro = await entrarComo('direccion');
  await otro.goto(TABLERO);
  await expect(tarjetas(otro)).toHaveCount(suya.length);
  expect(await disposicion(otro)).toEqual(suya);
});

test('a suggested board gives the arranged one back, and is offered only while one of its cards is missing', async ({
  entrarComo,
}) => {
  const page = await entrarComo('control');
  await page.goto(TABLERO);
  const sugerencia = page.getByRole('region', { name: 'Tablero sugerido para Control escolar' });
  await expect(sugerencia).toBeVisible();
  const suya = await disposicion(page);
  await sugerencia.getByRole('button', { name: 'Aplicar' }).click();
  const deshacer = page.getByRole('button', { name: 'Deshacer' });
  await expect(deshacer).toBeVisible();
  expect(await disposicion(page)).not.toEqual(suya);
  await deshacer.click();
  await expect.poll(() => disposicion(page)).toEqual(suya);
  await page.reload();
  await expect(tarjetas(page)).toHaveCount(suya.length);
  expect(await disposicion(page)).toEqual(suya);

  const otra = await entrarComo('admin');
  await otra.goto(TABLERO);
  await expect(otra.locator('#btn-apply-ai-layout')).toBeEnabled();
  await expect(otra.locator('#dashboard-ai-suggestion-banner')).toBeHidden();
});

test('a board that could not be read is whole again with the first card that is added', async ({
  entrarComo,
  escuela,
}) => {
  escuela.estorbar(({ metodo, camino }) =>
    metodo === 'GET' && camino.endsWith('/preferences') ? { estado: 500 } : undefined,
  );
  const page = await entrarComo('control');
  await page.goto(TABLERO);
  await page.getByRole('button', { name: 'Activar modo edición' }).click();
  escuela.estorbar(() => undefined);
  await page.getByRole('button', { name: '+ Histórico de asistencia a clases' }).click();
  await expect(tarjeta(page, 'tendencia')).toBeVisible();
  await expect(tarjetas(page).last()).toHaveAttribute('data-dash-widget', 'dash_asistencia_clases');
});

test('cards that the role may not see are gone as soon as that is known', async ({ entrarComo, escuela }) => {
  ponerTablero(escuela, 'finanzas', ['tendencia', 'grupos_criticos']);
  const page = await entrarComo('finanzas');
  const llegan = await retener(page, '**/permissions/my');
  await pararReloj(page); // else the page would give up waiting
  await page.goto(TABLERO);
  await expect.poll(() => contarAlCabo(page), { intervals: [100] }).toBe(2);
  await page.clock.resume();
  await llegan();
  await expect(page.getByText('Tablero en blanco')).toBeVisible();
  await expect(tarjetas(page)).toHaveCount(0);
});

test('a board left open is fresh every five minutes, and keeps what it has when the server fails', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const page = await entrarComo('control');
  await page.goto(TABLERO);
  const cifra = page.locator('#alertas-criticas');
  await expect(cifra).toHaveText('4');

  const pedidas = () => escuela.peticiones.filter(({ camino }) => camino === '/api/dashboard/stats').length;
  escuela.estorbar(({ camino }) => (camino.endsWith('/stats') ? { estado: 500 } : undefined));
  for (const id of [...tienda.alumnos.keys()].slice(-40)) tienda.conductas.set(id, 'ausente');
  await pasarMinutos(5);
  const aviso = page.getByText('Error al cargar las estadísticas. Por favor, recarga la página.');
  await expect(aviso).toBeVisible();
  await expect(cifra).toHaveText('4');
  await page.clock.runFor(5500);
  await expect(aviso).toBeHidden();

  escuela.estorbar(() => undefined);
  await pasarMinutos(5);
  await expect(cifra).not.toHaveText('4');
  const antes = pedidas();
  await ocultar(page, true);
  await pasarMinutos(5);
  await ocultar(page, false);
  await pasarMinutos(5);
  await expect.poll(pedidas).toBe(antes + 1);
});
