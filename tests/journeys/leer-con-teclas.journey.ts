import type { Locator, Page } from '@playwright/test';
import { entrarAlCurso } from './comun/curso';
import { soloEnChromium } from './comun/firefox';
import { expect, test } from './journey';

// Who has used a list or a radio button with the mouse, and reads on with the keys, chooses nothing by that.

test.beforeEach(soloEnChromium); // in Firefox the runner's keys go past an open list to the page

const PANTALLA = { viewport: { width: 1366, height: 650 } };

/** Gives what has been chosen here, how far the page and the panel around it are scrolled, and who has the focus. */
const como = (control: Locator) =>
  control.evaluate((uno: HTMLSelectElement | HTMLInputElement) => ({
    elegido: uno instanceof HTMLSelectElement ? uno.value : uno.checked,
    pagina: scrollY,
    panel: uno.closest('[role="dialog"] .body')?.scrollTop ?? 0,
    conElFoco: uno === document.activeElement,
  }));

/** Presses a control, closes the list that has opened, and reads on. Whoever comes by Tab chooses as ever. */
async function leerDesde(control: Locator, seMueve: 'pagina' | 'panel') {
  const { keyboard }: Page = control.page();
  await control.click();
  await keyboard.press('Escape');
  const antes = await como(control);
  for (const tecla of ['ArrowDown', 'End', 'PageUp', 'Home', 'ArrowRight', 'PageDown']) await keyboard.press(tecla);
  const despues = await como(control);
  expect(despues).toEqual({ ...antes, [seMueve]: expect.any(Number), conElFoco: true });
  expect(despues[seMueve]).toBeGreaterThan(0);
  await keyboard.press('Tab');
  await keyboard.press('Shift+Tab');
  await keyboard.press('ArrowDown');
  expect((await como(control)).elegido).not.toBe(antes.elegido);
}

test('in the office, in a panel too', async ({ entrarComo }) => {
  const page = await entrarComo('control', PANTALLA);
  await page.goto('/admin/alumnos.html');
  await leerDesde(page.getByLabel('Todos los grados'), 'pagina');
  await leerDesde(page.getByRole('radio', { name: 'Huérfanos' }), 'pagina');
  await page.getByRole('button', { name: 'Agregar alumno' }).click();
  await leerDesde(page.getByRole('dialog').getByRole('combobox').first(), 'panel');
});

test('in Velmar', async ({ entrarComo }) => {
  const page = await entrarComo('velmar', { viewport: { width: 1366, height: 400 } });
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await leerDesde(page.getByRole('dialog').getByLabel('Categoría'), 'panel');
});

test('in the course', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, 'avance@tesmor.example');
  await page.goto('/brivanta/modulo2.html');
  await page.getByRole('button', { name: 'Unidad 3', exact: true }).click();
  await leerDesde(page.getByLabel('Patrón de riesgo'), 'pagina');
});
