/*
 * Exercises the catalogues behind the charges: concepts, ways to pay, discounts and amounts per
 * cycle. Each form is first given input it has to refuse, then valid input, and the result is read
 * from the list or from the last POST recorded. Entries in use cannot disappear, so deleting them
 * is refused or only makes them inactive. The last steps open the payment page to see that it
 * follows the catalogue.
 */
import type { Page } from '@playwright/test';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

const aviso = (page: Page, texto: string | RegExp) => page.locator('.tesmor-toast', { hasText: texto });
const ficha = (page: Page, name: string) => page.getByRole('dialog', { name });

test('a concept with charges stays, a code is given once, and a switch keeps the price of a colleague', async ({
  entrarComo,
}) => {
  const page = await entrarComo('finanzas');
  await page.goto('/admin/cobranza/conceptos.html');
  const lista = page.locator('#conceptos');
  // On a window 390 pixels wide the code of a concept must still be visible. The size is then set
  // back for the rest of the test.
  await page.setViewportSize({ width: 390, height: 800 });
  await expect(lista.getByText('INS', { exact: true })).toBeVisible();
  await page.setViewportSize({ width: 1280, height: 720 });
  await page.getByRole('button', { name: 'Eliminar Inscripción' }).click();
  const pregunta = ficha(page, '¿Eliminar concepto?');
  await pregunta.getByRole('button', { name: 'Sí, eliminar' }).click();
  // The refusal appears inside the question, which stays open and has to be cancelled by hand.
  await expect(pregunta).toContainText(/No se puede eliminar: .*cargos/);
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();

  await page.getByRole('button', { name: 'Nuevo concepto' }).click();
  const nuevo = ficha(page, 'Nuevo concepto');
  const guardar = nuevo.getByRole('button', { name: 'Guardar' });
  await guardar.click();
  // All three complaints must appear after one click, not one at a time.
  for (const falta of ['El código es requerido', 'El monto debe ser mayor a 0', 'El nombre es requerido'])
    await expect(nuevo).toContainText(falta);
  // INS already belongs to Inscripción. The clash is reported only once the other fields are
  // valid, which is why the amount is put right first.
  await nuevo.getByLabel('Código *').fill('INS');
  // A second comma with a single digit after it is neither a thousands group nor a decimal part,
  // so the amount is refused. '1,250.5' passes and is listed as $1,250.50.
  await teclear(nuevo.getByLabel('Monto *'), '1,250,5');
  await nuevo.getByLabel('Nombre del concepto *').fill('Torneo <b>');
  await guardar.click();
  await expect(nuevo).toContainText('El monto debe ser mayor a 0');
  await nuevo.getByLabel('Monto *').fill('1,250.5');
  await guardar.click();
  await expect(nuevo.getByRole('alert')).toContainText('INS');
  await nuevo.getByLabel('Código *').fill('TOR');
  await guardar.click();
  await expect(aviso(page, 'Concepto creado correctamente')).toBeVisible();
  // The row matches only if the name shows its angle brackets as text. If it were inserted as
  // markup, the <b> would vanish from the row.
  await expect(lista.locator('tr', { hasText: 'Torneo <b>' })).toContainText('$1,250.50');

  const colega = await entrarComo('admin');
  await colega.goto('/admin/cobranza/conceptos.html');
  await colega.getByRole('button', { name: 'Editar Torneo' }).click();
  await teclear(ficha(colega, 'Editar concepto').getByLabel('Monto *'), '99');
  await ficha(colega, 'Editar concepto').getByRole('button', { name: 'Guardar' }).click();
  await expect(aviso(colega, 'Concepto actualizado correctamente')).toBeVisible();
  // The first page loaded its list when the price was 1,250.50, and the colleague has since set
  // 99. Switching the concept off from here must change the state alone; sending back the old row
  // would undo the new price.
  await page.getByRole('button', { name: 'Desactivar Torneo' }).click();
  await page.getByRole('button', { name: 'Sí, desactivar' }).click();
  await expect(aviso(page, 'Concepto desactivado correctamente')).toBeVisible();
  await expect(lista.locator('tr', { hasText: 'Torneo' })).toContainText(/\$99\.00\s*Inactivo/);
});

test('ways to pay, scholarships and amounts of a cycle are kept, and what is in use is only switched off', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('finanzas');
  await page.goto('/admin/cobranza/configuracion.html');
  await page.getByRole('button', { name: 'Nuevo método' }).click();
  const metodo = ficha(page, 'Nuevo método de pago');
  await metodo.getByLabel('Código *').fill('QR');
  await metodo.getByLabel('Nombre *').fill('Código QR');
  await teclear(metodo.getByLabel('Comisión %'), '120');
  await metodo.getByRole('button', { name: 'Guardar' }).click();
  await expect(metodo).toContainText('Escribe un porcentaje de 0 a 100');
  // Here the comma is a decimal sign: the body carries the number 1.5. The 120 before it was
  // refused because a percentage must lie between 0 and 100.
  await teclear(metodo.getByLabel('Comisión %'), '1,5');
  await metodo.getByRole('button', { name: 'Guardar' }).click();
  await expect(aviso(page, 'Método creado')).toBeVisible();
  // A null id marks a new entry. The fields left blank are sent as order 0 and a null description.
  // Inside the callback metodo is the HTTP method of the request and hides the dialog of the same
  // name.
  expect(escuela.peticiones.findLast(({ metodo }) => metodo === 'POST')?.cuerpo).toMatchObject({
    id_metodo: null,
    comision_porcentaje: 1.5,
    orden: 0,
    descripcion: null,
    activo: true,
  });
  await page.getByRole('button', { name: 'Eliminar Efectivo' }).click();
  await page.getByRole('button', { name: 'Sí, eliminar' }).click();
  // Efectivo is in use, so confirming the deletion only makes it inactive, and the page has to say
  // so.
  await expect(ficha(page, 'Listo')).toContainText('quedó inactivo');
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await expect(page.getByRole('row', { name: 'EFECT Efectivo' })).toContainText('Inactivo');

  const feria = { id_caja: null, nombre: 'Caja de la feria', activa: true };
  // The entry is created after the page has loaded and without its form. It can show up in the tab
  // only if the list is read after that.
  await page.evaluate((body) => window.apiRequest?.('/config/cajas', { method: 'POST', body }), JSON.stringify(feria));
  await page.getByRole('tab', { name: 'Cajas' }).click();
  await expect(page.locator('#cajas')).toContainText('Caja de la feria');

  await page.getByRole('tab', { name: 'Becas / Descuentos' }).click();
  await page.getByRole('button', { name: 'Nuevo tipo' }).click();
  const beca = ficha(page, 'Nuevo tipo de descuento');
  await beca.getByLabel('Código *').fill('DEP');
  await beca.getByLabel('Nombre *').fill('Beca deportiva');
  await teclear(beca.getByLabel('Porcentaje %'), '12.5');
  // Unticking locks the percentage but does not erase it: the body below still carries 12.5 next
  // to the fixed 200, and es_porcentaje tells which of the two applies.
  await beca.getByLabel('Es porcentaje').uncheck();
  await expect(beca.getByLabel('Porcentaje %')).not.toBeEditable();
  await teclear(beca.getByLabel('Monto fijo $'), '200');
  await beca.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.locator('#tipos-descuento tr', { hasText: 'Beca deportiva' })).toContainText(
    /\$200\.00\s*Col\s*Activo/,
  );
  expect(escuela.peticiones.findLast(({ metodo }) => metodo === 'POST')?.cuerpo).toMatchObject({
    es_porcentaje: false,
    porcentaje: 12.5,
    monto_fijo: 200,
    aplica_colegiaturas: true,
  });

  await page.getByRole('tab', { name: 'Conceptos por ciclo' }).click();
  await page.getByRole('button', { name: 'Asignar concepto' }).click();
  const monto = ficha(page, 'Asignar concepto a ciclo');
  await monto.getByLabel('Concepto *').selectOption({ index: 2 });
  await monto.getByLabel('Ciclo escolar *').selectOption({ index: 1 });
  // Zero is a valid amount for a cycle, although the concept form refuses it. On editing it must
  // come back as 0.00 and not as an empty field.
  await teclear(monto.getByLabel('Monto para este ciclo *'), '0');
  await monto.getByRole('button', { name: 'Guardar' }).click();
  await expect(aviso(page, 'Concepto asignado al ciclo')).toBeVisible();
  const asignado = page.locator('#conceptos-ciclo tr', { hasText: '$0.00' });
  await asignado.getByRole('button', { name: /^Editar/ }).click();
  await expect(ficha(page, 'Editar concepto por ciclo').getByLabel('Monto para este ciclo *')).toHaveValue('0.00');

  await page.goto('/admin/cobranza/registro-pago.html');
  const metodos = page.getByRole('group', { name: 'Método de pago' });
  // The active new method is awaited first, so the absence of Efectivo is checked on a group that
  // has already been filled.
  await expect(metodos.getByRole('button', { name: 'Código QR' })).toBeVisible();
  await expect(metodos.getByRole('button', { name: 'Efectivo' })).toHaveCount(0);
});
