import type { Page } from '@playwright/test';
import { expect, test } from './journey';

/** Whether the background changes within a few frames. */
const seMueve = (page: Page) =>
  page.evaluate(async () => {
    const lienzo = document.querySelector('canvas');
    const antes = lienzo?.toDataURL();
    for (let cuadro = 0; cuadro < 10; cuadro++) await new Promise(requestAnimationFrame);
    return lienzo?.toDataURL() !== antes;
  });

test('the sign-in page moves behind its form until the person asks for less motion', async ({ abrirPortal }) => {
  const page = await abrirPortal('personal');
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.goto('/index.html');
  await expect.poll(() => seMueve(page)).toBe(true);
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await expect.poll(() => seMueve(page)).toBe(false);

  await page.reload();
  await page.getByRole('button', { name: 'Alumno' }).click();
  expect(await page.evaluate(() => window.__TESMOR_MOLECULAR_INITIALIZED__)).toBeUndefined();
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  expect(await seMueve(page)).toBe(false);
});
