import type { Browser } from '@playwright/test';
import { setClock } from '../../build/measure/phone.mts';
import { longestTask, TRACED } from '../../build/measure/slow-phone.mts';
import { answers } from '../../build/measure/visit.mts';
import type { ServidorLocal } from '../../local-server/arranque';
import { soloEnChromium } from './comun/firefox';
import { expect, test } from './journey';
import { estadoDe } from './persona';

/** Number of elements from which a page answers late on an old computer, whatever it shows. */
const ELEMENTOS = 15_000;
/** Longest time that a page may block, in milliseconds of the processor's own time. */
const BLOQUEO = 200;

/** Pages with the longest lists of a school with 2,000 students and 120 groups. */
const PAGINAS: [ruta: string, una: string][] = [
  ['/admin/horarios-clases.html', '#horarios tbody tr:nth-child(20)'],
  ['/admin/asistencia-clases.html', '#clases-grid article:nth-child(6)'],
  ['/admin/asignaciones.html', '#lista-asignaciones article:nth-child(50)'],
  ['/admin/finanzas.html', '#tabla-deudores-body tbody tr:nth-child(50)'],
  ['/admin/horarios-plantel.html', '#horarios tbody tr:nth-child(50)'],
];

/** Opens a page by the real clock: the journeys' usual one would draw all parts of a list in one turn. */
async function abrirEnLaGrande(browser: Browser, escuela: ServidorLocal) {
  const { portal, storageState } = estadoDe(escuela, 'admin', 'grande');
  const context = await browser.newContext({ baseURL: escuela.url(portal, '/', 'grande'), storageState });
  await context.addInitScript({ content: setClock(escuela.reloj.ahora().getTime() - Date.now()) });
  return context.newPage();
}

test.describe('the staff of a large school', () => {
  test.slow();

  for (const [ruta, una] of PAGINAS)
    test(`are not kept waiting by the list of ${ruta}`, async ({ browser, escuela }) => {
      soloEnChromium();
      const page = await abrirEnLaGrande(browser, escuela);
      await browser.startTracing(page, TRACED);
      await page.goto(ruta);
      await answers(page, una); // the runner's own search would be the longest task
      expect.soft(longestTask(await browser.stopTracing())).toBeLessThan(BLOQUEO);
      expect.soft(await page.evaluate(() => document.querySelectorAll('*').length)).toBeLessThan(ELEMENTOS);
      await page.context().close();
    });

  test('have a long list whole on paper', async ({ browser, escuela }) => {
    const page = await abrirEnLaGrande(browser, escuela);
    await page.goto('/admin/horarios-plantel.html');
    const horarios = page.locator('#horarios tbody tr');
    await expect(horarios).toHaveCount(400);
    await horarios.last().scrollIntoViewIfNeeded();
    await expect(horarios.nth(420)).toBeAttached();
    await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
    await expect(horarios).toHaveCount(640);
    await page.context().close();
  });
});
