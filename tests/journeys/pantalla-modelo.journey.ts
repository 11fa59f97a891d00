import type { Page } from '@playwright/test';
import { recibirHoja } from './comun/hoja';
import { pararReloj } from './comun/reloj';
import { expect, test } from './journey';

/** Has the browser do as Safari does, which gives no button the focus for a press. */
const enfocarComoSafari = (page: Page) =>
  page.addInitScript(() =>
    addEventListener('mouseup', () => {
      const { activeElement: actual } = document;
      if (actual instanceof HTMLElement && actual.matches('button')) actual.blur();
    }),
  );

test('school control finds, corrects and removes students without losing its place', async ({ entrarComo }) => {
  const page = await entrarComo('control', { viewport: { width: 1366, height: 768 } });
  await enfocarComoSafari(page);
  await page.goto('/admin/modelo/alumnos.html');
  const lista = page.locator('#alumnos');
  const ficha = page.getByRole('dialog', { name: 'Editar alumno' });
  await expect(lista).toContainText('Mostrando 1-15 de 258 alumnos');

  await test.step('the wide table scrolls in its place, with names and buttons in view', async () => {
    const editar = lista.getByRole('button', { name: 'Editar datos' }).first();
    const nombre = lista.locator('td.name').first();
    await lista.getByText('Adeudo').scrollIntoViewIfNeeded();
    await expect(nombre).toBeInViewport({ ratio: 1 });
    await expect(editar).toBeInViewport({ ratio: 1 });
    expect(await page.evaluate(() => document.documentElement.scrollWidth - document.documentElement.clientWidth)).toBe(
      0,
    );
  });

  await test.step('who is looked for without accents is found', async () => {
    await page.getByLabel('Todos los grados').selectOption('Tercer Semestre');
    await page.getByRole('searchbox').fill('pena');
    await expect(lista.getByRole('row').nth(1)).toContainText('Peña');
    await page.getByRole('searchbox').fill('nadie así');
    await expect(lista).toContainText('Nada coincide con “nadie así”');
    await lista.getByRole('button', { name: 'Limpiar filtros' }).click();
    await expect(lista).toContainText('de 258 alumnos');
  });

  await lista.getByRole('button', { name: 'Página 2', exact: true }).click();
  await lista.getByRole('checkbox').nth(2).check();
  await lista.getByRole('checkbox').nth(3).check();
  const editar = lista.getByRole('button', { name: 'Editar datos' }).nth(1);
  const quien = await lista.getByRole('row').nth(2).locator('.name').innerText();

  await test.step('a form keeps what was typed until it is saved', async () => {
    await editar.click();
    const telefono = ficha.getByLabel('Teléfono');
    await expect(ficha.getByLabel('CURP')).toBeFocused();
    await expect(ficha.getByLabel('Grado')).not.toHaveValue('');
    await ficha.getByRole('heading').first().click();
    await expect(ficha).toBeFocused();
    await telefono.fill('+52 55 1234 5678');
    await page.keyboard.press('Escape');
    const seguir = page.getByRole('button', { name: 'Seguir escribiendo' });
    await seguir.click();
    await expect(seguir).toBeHidden();
    await page.mouse.click(100, 300);
    await seguir.click();
    await expect(telefono).toHaveValue('5512345678');
    await ficha
      .getByLabel('Acta de nacimiento')
      .setInputFiles({ name: 'acta.pdf', mimeType: 'application/pdf', buffer: Buffer.from('<html>') });
    await ficha.getByRole('button', { name: 'Guardar registro' }).click();
    await expect(ficha).toContainText('“acta.pdf” no es un PDF');
    await ficha.getByRole('button', { name: 'Quitar el archivo' }).click();
    await ficha.getByRole('button', { name: 'Guardar registro' }).click();
    await expect(ficha).toBeHidden();
  });

  await test.step('after the save everything is where it was', async () => {
    await expect(lista.getByRole('row', { name: quien })).toContainText('5512345678');
    await expect(lista).toContainText('Mostrando 16-30 de 258 alumnos');
    await expect(lista).toContainText('2 alumnos seleccionados');
    await expect(editar).toBeFocused();
  });

  await lista.getByRole('button', { name: 'Dar de baja' }).click();
  await page.getByRole('button', { name: 'Sí, dar de baja a 2 alumnos' }).click();
  await expect(lista).toContainText('Mostrando 16-30 de 256 alumnos');
  const { nombre, filas } = await recibirHoja(page, () => page.getByRole('button', { name: 'Exportar Excel' }).click());
  expect([nombre, filas.length]).toEqual(['alumnos.xlsx', 258]);
});

test('on a phone a record shows what matters, the rest unfolds, and tabs follow the arrow keys', async ({
  entrarComo,
}) => {
  const page = await entrarComo('control', { viewport: { width: 360, height: 740 } });
  await enfocarComoSafari(page);
  await page.goto('/admin/modelo/alumnos.html');
  const alumno = page.locator('#alumnos tbody tr').first();
  await expect(alumno.locator('.name')).toBeVisible();
  await expect(alumno.locator('[data-label="Correo"]')).toBeHidden();
  await alumno.getByRole('button', { name: 'Más datos' }).click();
  await expect(alumno.locator('[data-label="Correo"]')).toBeVisible();

  await alumno.getByRole('button', { name: 'Ver detalles' }).click();
  await page.getByRole('tab', { name: 'Contacto' }).click();
  await expect(page.getByRole('tabpanel')).toContainText('Domicilio');
  await page.keyboard.press('ArrowRight');
  await expect(page.getByRole('tab', { name: 'Datos', selected: true })).toBeFocused();
  await expect(page.getByRole('tabpanel')).toContainText('No. control');
});

test('two who correct one student keep each other’s work, and the notice of it is in nobody’s way', async ({
  entrarComo,
}) => {
  const page = await entrarComo('control', { viewport: { width: 1366, height: 768 } });
  const otra = await page.context().newPage();
  const corregir = async (pagina: typeof page, campo: string, valor: string) => {
    const ficha = pagina.getByRole('dialog', { name: 'Editar alumno' });
    await ficha.getByLabel(campo).fill(valor);
    await ficha.getByRole('button', { name: 'Guardar registro' }).click();
    await expect(ficha).toBeHidden();
  };
  for (const pagina of [page, otra]) {
    await pagina.goto('/admin/modelo/alumnos.html');
    await pagina.getByRole('button', { name: 'Editar datos' }).first().click();
  }
  await corregir(page, 'Domicilio', 'Juárez 2');
  await corregir(otra, 'Teléfono', '5512345678');

  await expect(otra.getByText('Registro guardado')).toBeVisible();
  await pararReloj(otra);
  await otra.getByRole('button', { name: 'Agregar alumno' }).click();
  await otra.clock.resume();
  await otra.keyboard.press('Escape');
  await otra.getByRole('button', { name: 'Editar datos' }).first().click();
  await expect(otra.getByLabel('Domicilio')).toHaveValue('Juárez 2');
  await expect(otra.getByLabel('Teléfono')).toHaveValue('5512345678');
});

test('a new student is there once the answer to it got lost', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('control');
  await page.goto('/admin/modelo/alumnos.html');
  await page.getByRole('button', { name: 'Agregar alumno' }).click();
  const ficha = page.getByRole('dialog', { name: 'Agregar alumno' });
  await ficha.getByLabel('No. control').fill('A777');
  await ficha.getByLabel('CURP').fill('NUAS120305MDFXVF09');
  await ficha.getByLabel('Nombre completo').fill('Núñez Ávila Sofía');
  for (const lista of ['Grado', 'Grupo', 'Turno']) await ficha.getByLabel(lista).selectOption({ index: 1 });
  escuela.fallar({ metodo: 'POST', ruta: '/api/muestrario/alumnos', perder: 'respuesta' });
  await ficha.getByRole('button', { name: 'Guardar registro' }).click();
  await expect(page.getByText('Registro guardado')).toBeVisible();
  await expect(page.locator('#alumnos')).toContainText('de 259 alumnos');
});
