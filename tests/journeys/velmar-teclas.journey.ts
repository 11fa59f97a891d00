import type { Page } from '@playwright/test';
import { retener } from './comun/retener';
import { valeriaCon } from './comun/valeria';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

// People type key by key, whatever is drawn meanwhile: what they have typed is what gets saved, or they hear why not.

const form = (page: Page) => page.getByRole('dialog');
const save = (page: Page) => form(page).getByRole('button', { name: 'Guardar tarea' });

test('a year of two digits is asked for again, and a length that is being typed outlasts what comes meanwhile', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela, { titulo: 'Correr' });
  const page = await entrarComo('velmar');
  const listComes = await retener(page, '**/api/velmar/tareas?*');
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await form(page).getByLabel('Título').fill('Pagar la luz');
  const minutes = form(page).getByLabel('Minutos est.');
  await minutes.click();
  await minutes.press('9');
  await listComes();
  await minutes.press('0');
  await expect(minutes).toHaveValue('90');

  const day = form(page).getByLabel('Fecha');
  await day.focus();
  await page.keyboard.type('011527');
  await form(page).getByLabel('Categoría').focus();
  await expect(day).toHaveValue('0027-01-15');
  await save(page).click();
  await expect(form(page).getByText('Escribe el año con sus cuatro cifras.')).toBeInViewport({ ratio: 1 });
  await expect(day).toBeFocused();
  await page.keyboard.type('01152027');
  await expect(form(page).getByText('Escribe el año')).toBeHidden();
  await page.keyboard.press('Enter');
  await expect(form(page)).toBeHidden();
  expect(persona.tareas.at(-1)).toMatchObject({ fechaProgramada: '2027-01-15', minutosEstimados: 90 });
});

test('a sentence that is saved at once keeps all its words; the hint for who says nothing is in sight', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  const { fallar } = await oirConSustituto(page);
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await form(page).getByRole('button', { name: 'Ocultar' }).click();
  const sentence = form(page).getByLabel('Tarea en una frase');
  await expect(sentence).toBeHidden();
  await form(page).getByTitle('Dictar tarea con el micrófono').click();
  await fallar('no-speech');
  await expect(form(page).getByText(/^No se escuchó voz en el micrófono/)).toBeVisible();
  const said = 'Reunión con la directora el viernes a las 4 para revisar becas';
  await sentence.pressSequentially(said);
  await save(page).click();
  await expect(form(page)).toBeHidden();
  expect(persona.tareas).toMatchObject([{ descripcion: `Dictado original: ${said}` }]);
});

test('clocks and ventures take the minutes that somebody stops at, also after a change of mind', async ({
  entrarComo,
}) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=reloj');
  const slider = page.getByRole('slider', { name: 'Tiempo estimado de tarea' });
  const before = Number(await slider.inputValue());
  const { x = 0, y = 0, width = 0, height = 0 } = (await slider.boundingBox()) ?? {};
  const at = x + (width * (before - 5)) / 235;
  await page.mouse.move(at, y + height / 2);
  await page.mouse.down();
  await page.mouse.move(at + width / 3, y + height / 2, { steps: 3 });
  await expect(slider).not.toHaveValue(`${before}`);
  await page.mouse.move(at, y + height / 2, { steps: 3 });
  await page.mouse.up();
  await page.getByRole('button', { name: '45m', exact: true }).click();
  await expect(slider).toHaveValue('45');
  await expect(page.getByText('45 minutos', { exact: true })).toBeVisible();

  await page.getByRole('button', { name: 'Reloj Pomodoro individual' }).click();
  const work = page.getByLabel('Minutos de trabajo Pomodoro');
  await work.click();
  await page.keyboard.type('3');
  await page.keyboard.press('Backspace');
  await page.keyboard.type('25');
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Tab');
  await work.click();
  await page.keyboard.type('40');
  await expect(work).toHaveValue('40');
  await page.getByRole('button', { name: /^50 \/ 10 min/ }).click();
  await expect(work).toHaveValue('50');
  await work.click();
  await page.keyboard.press('Backspace');
  await page.keyboard.press('Tab');
  await expect(work).toHaveValue('50');
  await expect(page.getByRole('button', { name: 'Enfoque (50 min)' })).toBeVisible();

  await page.getByRole('button', { name: 'Emprendimiento y empresa' }).click();
  await page.getByLabel('Avance').fill('Llamé a tres clientes');
  const dedicated = page.getByLabel('Minutos dedicados');
  await dedicated.click({ position: { x: 60, y: 12 } }); // on one of the field's small arrows
  await expect(dedicated).not.toHaveValue('30');
  await page.keyboard.type('1');
  await dedicated.click(); // places the cursor
  await page.keyboard.press('End');
  await page.keyboard.type('2');
  await page.keyboard.press('Enter');
  await expect(page.getByText('+12 min')).toBeVisible();
});
