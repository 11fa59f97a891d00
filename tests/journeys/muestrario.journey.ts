import { expect, test } from './journey';

for (const direccion of ['/muestrario.html', '/muestrario-oscuro.html'])
  test(`the components of ${direccion} can be read and used by everybody`, async ({ page, checkAccessibility }) => {
    await page.goto(direccion);
    await expect(page.getByRole('button', { name: 'Hacer una pregunta' })).toBeVisible();
    await checkAccessibility();
  });

test('a list that was seen once stays without a network, and says how old it is', async ({ page }) => {
  await page.goto('/muestrario.html');
  const lista = page.locator('#citas');
  await expect(lista).toContainText('Matemáticas III');
  await page.context().setOffline(true);
  await expect(lista.getByRole('status')).toContainText('Ves los datos del 13 oct, 10:20.');
  await expect(lista).toContainText('Matemáticas III');
  await page.context().setOffline(false);
  await expect(lista.getByRole('status')).toBeHidden();
});
