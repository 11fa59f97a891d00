import { recibirHoja } from './hoja';
import { expect, test } from './journey';
import { MIRADA } from './recorrido';

for (const direccion of ['/muestrario.html', '/muestrario-oscuro.html'])
  test(`the components of ${direccion} can be read and used by everybody`, async ({ page, checkAccessibility }) => {
    await page.goto(direccion);
    await expect(page.getByRole('button', { name: 'Hacer una pregunta' })).toBeVisible();
    await expect(page.getByRole('button', { name: 'Página siguiente' })).toBeVisible();
    await checkAccessibility();
  });

test('a list is filtered, read page by page and taken away', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/muestrario.html');
  await expect(page.getByText('Mostrando 1-5 de 12 alumnos')).toBeVisible();
  await page.evaluate(MIRADA);
  expect(await page.evaluate(() => mirada.desbordes())).toEqual([]);

  await page.getByRole('button', { name: 'Página siguiente' }).click();
  await page.getByRole('button', { name: 'Página siguiente' }).click();
  await expect(page.getByText('Mostrando 11-12 de 12 alumnos')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Página siguiente' })).toBeDisabled();

  await page.getByLabel('Buscar por nombre').fill('kevin');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Mostrando 1-4 de 4 alumnos')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Página siguiente' })).toBeHidden();

  const { nombre, filas } = await recibirHoja(page, () => page.locator('#exportar').click());
  expect(nombre).toBe('alumnos.xlsx');
  expect(filas.slice(0, 3)).toEqual([
    ['Padrón de alumnos'],
    ['No. control', 'Nombre', 'Adeudo'],
    ['20230102', 'BAUTISTA LUNA KEVIN ALEXIS', 620],
  ]);
});

test('ticked rows are remembered from page to page', async ({ page, checkAccessibility }) => {
  await page.goto('/muestrario.html');
  const todos = page.getByLabel('Seleccionar todos los visibles');
  await page.getByLabel('Seleccionar AGUILAR').first().check();
  await expect(todos).toBeChecked({ indeterminate: true });
  await page.getByRole('button', { name: 'Página siguiente' }).click();
  await expect(todos).not.toBeChecked();
  await todos.check();
  await expect(page.getByText('6 alumnos seleccionados')).toBeVisible();
  await checkAccessibility();
  await page.getByRole('button', { name: 'Página anterior' }).click();
  await expect(page.getByLabel('Seleccionar AGUILAR').first()).toBeChecked();
  await page.getByRole('button', { name: 'Deseleccionar' }).click();
  await expect(page.getByRole('checkbox', { name: 'Seleccionar', checked: true })).toHaveCount(0);
});

test('a form says what is wrong with it, and keeps what was written until it is saved', async ({
  page,
  checkAccessibility,
}) => {
  await page.goto('/muestrario.html');
  await page.getByRole('button', { name: 'Editar a AGUILAR' }).first().click();
  const ficha = page.locator('#ficha');
  const nombre = ficha.getByLabel('Nombre completo');
  const correo = ficha.getByLabel('Correo electrónico');
  await expect(nombre).toHaveValue('AGUILAR REYES MARÍA JOSÉ');

  for (const [campo, escrito, motivo] of [
    [nombre, '   ', /Falta este dato/],
    [nombre, 'Ana', /al menos 5 caracteres; van 3/],
    [correo, 'ana@', /Escribe un correo válido/],
  ] as const) {
    const antes = await campo.inputValue();
    await campo.fill(escrito);
    await page.keyboard.press('Enter');
    await expect(campo).toBeFocused();
    await expect(campo).toHaveAccessibleDescription(motivo);
    await campo.fill(antes);
  }

  await correo.fill('ocupado@ejemplo.com');
  await ficha.getByRole('button', { name: 'Guardar registro' }).click();
  await expect(ficha.getByRole('alert')).toHaveText('Otro alumno ya usa este correo.');
  await expect(correo).toHaveValue('ocupado@ejemplo.com');
  await checkAccessibility();

  await correo.fill('maria@ejemplo.com');
  await ficha.getByRole('button', { name: 'Guardar registro' }).click();
  await expect(ficha).toBeHidden();
  await expect(page.getByRole('cell', { name: 'maria@ejemplo.com' })).toBeVisible();
});

test('tabs follow a press and the arrow keys', async ({ page }) => {
  await page.goto('/muestrario.html');
  await page.getByRole('button', { name: 'Editar a AGUILAR' }).first().click();
  const panel = page.getByRole('tabpanel');
  await page.getByRole('tab', { name: 'Notas' }).click();
  await expect(panel).toHaveText('Sin notas este periodo.');
  await page.keyboard.press('ArrowRight');
  await expect(page.getByRole('tab', { name: 'Datos', selected: true })).toBeFocused();
  await expect(panel.getByLabel('Nombre completo')).toBeVisible();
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
