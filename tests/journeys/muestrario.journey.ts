import { expect, test } from './journey';

for (const direccion of ['/muestrario.html', '/muestrario-oscuro.html'])
  test(`the components of ${direccion} can be read and used by everybody`, async ({ page, checkAccessibility }) => {
    await page.goto(direccion);
    await expect(page.getByRole('button', { name: 'Hacer una pregunta' })).toBeVisible();
    await checkAccessibility();
  });
