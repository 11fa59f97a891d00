import type { Page } from '@playwright/test';
import { expect, test } from './journey';

// These journeys compare pictures.
test.use({ conImagen: true });

async function distinguirLoMarcado(page: Page) {
  const caja = page.getByRole('checkbox', { name: 'Notificar a los tutores' });
  const marcada = await caja.screenshot();
  await caja.evaluate((una: HTMLInputElement) => {
    una.checked = false;
  });
  expect(marcada.equals(await caja.screenshot())).toBe(false);
}

test('on paper, which has no grounds, a ticked box is told from an empty one, and the strongest states are as dark as the text', async ({
  page,
}) => {
  await page.goto('/muestrario.html');
  await page.emulateMedia({ media: 'print' });
  const enCurso = page.locator('.tesmor-badge.is-strong').first();
  await expect(enCurso).toHaveCSS('color', await page.locator('body').evaluate((body) => getComputedStyle(body).color));
  await page.addStyleTag({ content: '* { background: none !important; border-color: black !important }' });
  await distinguirLoMarcado(page);
});

test("in Windows' contrast themes a ticked box is told from an empty one", async ({ page }) => {
  await page.emulateMedia({ forcedColors: 'active' });
  await page.goto('/muestrario.html');
  await distinguirLoMarcado(page);
});

test('a chart is printed the same from a contrast theme', async ({ page }) => {
  await page.goto('/muestrario.html');
  const grupos = page.getByRole('region', { name: 'Por grupo' });
  await grupos.scrollIntoViewIfNeeded(); // charts are drawn when somebody comes near
  const lienzo = grupos.locator('canvas[style]');
  const impresa = () =>
    lienzo.evaluate((canvas: HTMLCanvasElement) => {
      dispatchEvent(new Event('beforeprint'));
      const dibujo = canvas.toDataURL();
      dispatchEvent(new Event('afterprint'));
      return dibujo;
    });
  const deSiempre = await impresa();
  await page.emulateMedia({ forcedColors: 'active', colorScheme: 'dark' });
  expect((await impresa()) === deSiempre).toBe(true);
});
