import { expect, test } from './journey';

// This journey compares pictures.
test.use({ conImagen: true });

test('on paper, which has no grounds, a ticked box is told from an empty one, and the strongest states are as dark as the text', async ({
  page,
}) => {
  await page.goto('/muestrario.html');
  await page.emulateMedia({ media: 'print' });
  const enCurso = page.locator('.tesmor-badge.is-strong').first();
  await expect(enCurso).toHaveCSS('color', await page.locator('body').evaluate((body) => getComputedStyle(body).color));
  await page.addStyleTag({ content: '* { background: none !important; border-color: black !important }' });
  const caja = page.getByRole('checkbox', { name: 'Notificar a los tutores' });
  const marcada = await caja.screenshot();
  await caja.evaluate((una: HTMLInputElement) => {
    una.checked = false;
  });
  expect(marcada.equals(await caja.screenshot())).toBe(false);
});
