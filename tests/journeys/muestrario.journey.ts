import { expect, test } from './journey';

for (const direccion of ['/muestrario.html', '/muestrario-oscuro.html'])
  test(`the components of ${direccion} can be read and used by everybody`, async ({ page, comprobarAccesibilidad }) => {
    await page.goto(direccion);
    await expect(page.getByRole('button', { name: 'Hacer una pregunta' })).toBeVisible();
    await comprobarAccesibilidad(page);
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

test('a chart says what it shows, also after another period was chosen', async ({ page }) => {
  await page.goto('/muestrario.html');
  const grupos = page.getByRole('region', { name: 'Por grupo' });
  await expect(grupos.getByRole('img', { name: 'Plantel: de 76% (3 B) a 94% (1 A).' })).toBeVisible();
  await grupos.getByRole('button', { name: 'Mes' }).click();
  await expect(grupos.getByRole('img', { name: 'Plantel: de 81% (3 B) a 92% (1 A).' })).toBeVisible();
});

test("a figure's card is turned by keys and taps, and its links are followed", async ({ page }) => {
  await page.goto('/muestrario.html');
  const enlace = page.getByRole('link', { name: 'Revisar justificaciones' });
  await expect(enlace).toBeHidden();
  await page.getByRole('checkbox', { name: 'Ver el reverso de Inasistencias' }).press('Space');
  await enlace.click();
  await expect(page).toHaveURL(/#justificaciones$/);
  await page.getByText('Gestión de inasistencias').click({ force: true });
  await expect(enlace).toBeHidden();
});
