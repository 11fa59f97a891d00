/*
 * Searches and filters the videos as a student would, and opens pages of reading while one request
 * stays unanswered. The first test narrows a single list, by words and then by category, so each
 * count rests on the steps before it. The second ends with a visitor who has not signed in, to
 * show that such a visitor is still led to the login.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './journey';

const MENTORES = '/alumnos/mentores.html';
const titulos = (page: Page) => page.locator('#videos-grid strong');

test('a student finds a video by what it is about, and a phone lists the categories for the keyboard', async ({
  entrarComo,
}) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto(MENTORES);
  await expect(titulos(page)).toHaveCount(18);

  const busqueda = page.getByRole('searchbox');
  // The word is not in the title that is found, so the search has to look at more than titles.
  await busqueda.fill('orientacion');
  await expect(titulos(page)).toHaveText(['Por qué algunas personas no tenemos una sola vocación']);
  await expect(page.locator('#hero-video-count')).toHaveText('1');
  // The text can only be found with its angle brackets if the page shows it as text and not as
  // markup.
  await busqueda.fill('<b>nada</b>');
  await expect(page.getByText('No se encontraron videos para "<b>nada</b>"')).toBeVisible();
  await busqueda.fill('');
  await expect(titulos(page)).toHaveCount(18);

  const categorias = page.getByRole('button', { name: 'Todas las categorías' });
  await categorias.focus();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Escape');
  await expect(categorias).toHaveAttribute('aria-expanded', 'false');
  // Escape closed the list, so the first Enter opens it again, three Tabs move through it and the
  // last Enter chooses.
  for (const tecla of ['Enter', 'Tab', 'Tab', 'Tab', 'Enter']) await page.keyboard.press(tecla);
  await expect(titulos(page)).toHaveCount(6);
  await expect(page.getByRole('button', { name: 'Mentalidad (6)' })).toBeFocused();
  await busqueda.fill('dinero');
  await expect(page.getByText('No se encontraron videos para "dinero"')).toBeVisible();

  await page.goto('/alumnos/mentalidad.html');
  await page.goBack();
  await expect(busqueda).toHaveValue('dinero');
  // Within Mentalidad the word found nothing. Titles here mean that after going back the word
  // filters all categories, and fewer than 18 that it does filter.
  await expect(titulos(page).first()).toBeVisible();
  await expect(titulos(page)).not.toHaveCount(18);
});

test('pages of reading work while the server keeps silent, and lead nobody to sign in who has', async ({
  entrarComo,
  abrirPortal,
}) => {
  const page = await entrarComo('alumno');
  // The handler neither answers nor continues the request, so it stays pending while the page
  // lives.
  await page.route('**/api/user', () => undefined);
  await page.goto(MENTORES);
  await page.getByRole('button', { name: 'Finanzas' }).click();
  await expect(titulos(page)).toHaveCount(3);
  await page.goto('/alumnos/mentalidad.html');
  await page.getByRole('tab', { name: 'Hacks y rutinas' }).click();
  await expect(page.getByRole('heading', { name: 'Solo dos minutos' })).toBeVisible();
  await page.goto('/alumnos/salud-bienestar.html');
  await page.getByRole('button', { name: '1. Hábitos de sueño' }).click();
  await expect(page.getByText('10:45 PM')).toBeVisible();

  const nadie = await abrirPortal('alumno');
  await nadie.goto('/alumnos/mentalidad.html');
  await expect(nadie).toHaveURL(/\/alumnos\/login\.html$/);
});
