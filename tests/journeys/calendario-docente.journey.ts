/*
 * Takes a teacher through the calendar page in a real browser, once with a connection and once
 * with the network cut. The small helpers find a day, the event dialog or a toast on the page,
 * while `enServidor` reads the local server's own store, so a test can compare what the screen
 * claims with what arrived. Steps lean on earlier ones: the event saved in the first test is later
 * opened, kept from deletion, found again after a reload and listed in the phone view.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { teclearDia, teclearHora } from './comun/teclas';
import { expect, test } from './journey';
import { terminarEnServidor } from './persona';

const CALENDARIO = '/profesor/calendario.html';

const dia = (page: Page, fecha: string) => page.locator(`[data-fecha="${fecha}"]`);
const dialogo = (page: Page) => page.getByRole('dialog', { name: /evento personal/ });
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });

/**
 * Leaves date and hour as the form proposes them and doesn't wait for the outcome. The caller has
 * to look for the toast, the alert or the new entry that tells how the save went.
 */
async function agregar(page: Page, titulo: string) {
  await page.getByRole('button', { name: 'Agregar evento' }).click();
  await dialogo(page).getByLabel('Título').fill(titulo);
  await dialogo(page).getByRole('button', { name: 'Guardar evento' }).click();
}

/**
 * Gives one string per stored event, title and start, so that comparing with `toEqual` also proves
 * that nothing else was stored.
 */
const enServidor = ({ escuelas }: ServidorLocal) =>
  [...escuelas.cuenta('docente').tienda.agenda.values()].map(({ Titulo, Fecha_Inicio }) => `${Titulo} ${Fecha_Inicio}`);

test('a teacher sees the school’s month, and writes into it', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  await page.getByRole('link', { name: 'Calendario escolar' }).click();
  await expect(dia(page, '2026-10-13')).toContainText('Matemática…');
  await expect(dia(page, '2026-10-13')).toContainText('Feria de cie...');
  // A name wider than its box would be cut off by the layout. Names are shortened in the text
  // itself, such as "Feria de cie..." with twelve characters kept, so none may overflow.
  const cortados = await page
    .locator('.pieza > span')
    .evaluateAll((nombres) => nombres.filter(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth).length);
  expect(cortados).toBe(0);
  await expect(page.locator('#proximos-eventos')).toContainText(/Feria de ciencias\s+13\/10\/2026/);
  await expect(page.locator('#clases-hoy')).toContainText('10:20 - 11:10');
  await expect(dia(page, '2026-10-16')).toHaveText(/Inhábil\s*16.*Aniversario \.\.\./s);
  // The 16th is marked "Inhábil", so its class is struck through. The 15th shows that an ordinary
  // day keeps its class plain.
  for (const [fecha, raya] of [
    ['2026-10-15', 'none'],
    ['2026-10-16', 'line-through'],
  ] as const)
    await expect(dia(page, fecha).getByTitle('Matemáticas III - 3 A').first()).toHaveCSS('text-decoration-line', raya);

  escuela.estorbar(({ metodo }) =>
    metodo === 'POST'
      ? { estado: 422, cuerpo: { success: false, message: 'Ese día ya no admite eventos.' } }
      : undefined,
  );
  await agregar(page, 'Junta con padres');
  await expect(dialogo(page).getByRole('alert')).toContainText('Ese día ya no admite eventos.');
  // A refusal is an answer, not a lost connection. An event queued here could be sent again later
  // although the server had turned it down.
  expect(await page.evaluate(() => window.TesmorOffline?.DB.obtenerColaEventosAgenda())).toEqual([]);
  escuela.estorbar(() => undefined);
  await teclearHora(dialogo(page).getByLabel('Hora'), '17:30');
  await dialogo(page).getByRole('button', { name: 'Guardar evento' }).click();
  await expect(aviso(page, 'Evento guardado correctamente')).toBeVisible();
  // Two attempts, one entry: the refused one left nothing behind. The dialog kept the title, so
  // just the hour was added.
  expect(enServidor(escuela)).toEqual(['Junta con padres 2026-10-13T17:30:00']);

  await page.getByRole('button', { name: 'Junta con pa...' }).click();
  await expect(dialogo(page).getByLabel('Hora')).toHaveValue('17:30');
  await dialogo(page).getByRole('button', { name: 'Eliminar' }).click();
  const pregunta = page.getByRole('dialog', { name: '¿Eliminar evento?' });
  await expect(pregunta).toBeVisible();
  // Escape closes the question on top and leaves the event dialog open beneath it; the second
  // Escape closes that one. Nothing is deleted, and the steps below need the event.
  await page.keyboard.press('Escape');
  await expect(pregunta).toBeHidden();
  await expect(dialogo(page)).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialogo(page)).toBeHidden();

  await terminarEnServidor(page, escuela);
  await page.reload();
  await expect(page.getByText('Ves lo que guardó este dispositivo.')).toBeVisible();
  // What the device kept includes the event added during this test, not just what was there on the
  // first visit.
  for (const texto of ['Matemática…', 'Feria de cie...', 'Junta con pa...'])
    await expect(dia(page, '2026-10-13')).toContainText(texto);

  // On a phone, a day lists its events in a dialog: its cell has no room for names.
  await page.setViewportSize({ width: 360, height: 740 });
  await dia(page, '2026-10-13').click();
  const lista = page.getByRole('dialog', { name: 'martes, 13 de octubre' });
  // An array makes this check the whole list: exactly five entries, in this order, with the new
  // one at 17:30 last.
  await expect(lista.getByRole('listitem')).toHaveText([
    /Feria de ciencias/,
    /09:30\s*10:20\s*Matemáticas III\s*3 A/,
    /10:20/,
    /12:00/,
    /17:30\s*Junta con padres/,
  ]);
  await lista.getByRole('button', { name: 'Junta con padres' }).click();
  await expect(dialogo(page).getByLabel('Título')).toHaveValue('Junta con padres');
});

test.describe('without a network', () => {
  test.use({ serviceWorkers: 'allow' });

  test('entries are written, changed and dropped, and the server gets what is left', async ({
    entrarComo,
    escuela,
  }) => {
    const page = await entrarComo('docente');
    await page.goto(CALENDARIO);
    // The reload without a network depends on the worker, so the test waits until one is active,
    // and then for the month's data, before it cuts the connection.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await expect(dia(page, '2026-10-13')).toContainText('Feria de cie...');
    await page.context().setOffline(true);
    await agregar(page, 'Comprar gises');
    await expect(aviso(page, 'Guardado en tu dispositivo (Modo offline)')).toBeVisible();
    await agregar(page, 'Examen');
    await expect(page.getByRole('button', { name: 'Examen' })).toBeVisible();

    // Reloading empties the page's memory, so both entries must come back from what the device
    // stored.
    await page.reload();
    await page.getByRole('button', { name: 'Comprar gise...' }).click();
    await dialogo(page).getByRole('button', { name: 'Eliminar' }).click();
    await page.getByRole('button', { name: 'Sí, eliminar' }).click();
    await expect(page.getByRole('button', { name: 'Comprar gise...' })).toBeHidden();
    await page.getByRole('button', { name: 'Examen' }).click();
    await teclearDia(dialogo(page).getByLabel('Fecha'), '2026-10-20');
    await dialogo(page).getByRole('button', { name: 'Guardar evento' }).click();
    await expect(dia(page, '2026-10-20')).toContainText('Examen');

    await page.context().setOffline(false);
    // Entries the server hasn't confirmed carry an id that starts with TMP_. Waiting for one
    // without it keeps the next line from reading the store before the entry has arrived.
    await expect(dia(page, '2026-10-20').locator('[data-entrada]:not([data-entrada^="TMP_"])')).toHaveText('Examen');
    // The dropped entry never shows up, and the changed one has its final date. No hour was given,
    // hence T00:00:00.
    expect(enServidor(escuela)).toEqual(['Examen 2026-10-20T00:00:00']);
  });
});
