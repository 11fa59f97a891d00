/*
 * Walks through charges on the cobranza page, first registering, correcting and deleting one, then
 * meeting charges that are already paid and refused requests. The steps go through the page, while
 * the store is changed directly to play a colleague whose work the page has not seen. Failures are
 * armed with escuela.fallar just before the click they should hit. What counts is that the page
 * ends up agreeing with the store, without a doubled charge.
 */
import type { Page } from '@playwright/test';
import { cobrar } from '../../local-server/tienda/cobranza/cargos';
import { saldos } from '../../local-server/tienda/cobranza/libro';
import { registrarPago } from '../../local-server/tienda/cobranza/pagos';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

const aviso = (page: Page, texto: string | RegExp) => page.locator('.tesmor-toast', { hasText: texto });
const ficha = (page: Page, name: string) => page.getByRole('dialog', { name });

test('a late charge goes to the student who was chosen, once, and may be corrected until it is paid', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('finanzas', { viewport: { width: 1349, height: 641 } });
  await page.goto('/admin/cobranza/cargos.html');
  await expect(page.getByRole('columnheader', { name: 'Monto' })).toBeVisible();
  // Equal scroll and client widths mean the table has no sideways overflow at this window size.
  // The column header is awaited first, so that a rendered list is measured.
  const lista = await page.locator('#cargos .tesmor-room').evaluate((una) => [una.scrollWidth, una.clientWidth]);
  expect(lista[0], 'part of the list is out of sight').toBe(lista[1]);
  await page.getByRole('button', { name: 'Cargo retroactivo' }).click();
  const alta = ficha(page, 'Registrar cargo retroactivo');
  const buscado = alta.getByLabel('Alumno *');
  const registrar = alta.getByRole('button', { name: 'Registrar cargo' });
  const elegir = async (nombre: string) => {
    await buscado.fill(nombre);
    await alta.getByRole('button', { name: nombre }).first().click();
  };
  await elegir('Ana Sofía');
  await alta.getByLabel('Concepto *').selectOption({ index: 1 });
  await alta.getByLabel('Ciclo escolar *').selectOption({ label: 'Ciclo 2026-2027 (Activo)' });
  // The due date was never typed: it is filled in once a concept and a cycle are chosen.
  await expect(alta.getByLabel('Fecha vencimiento')).toHaveValue('2026-11-10');
  // A comma followed by two digits is read as the decimal sign, so this becomes 850.70. Further
  // down '1,400' has three digits after the comma and becomes 1,400.00.
  await teclear(alta.getByLabel(/^Monto/), '850,70');
  // Typing another name after a choice must drop that choice. Otherwise the charge would go to Ana
  // Sofía while the field reads Gael.
  await buscado.fill('Gael');
  await registrar.click();
  await expect(alta).toContainText('Selecciona un alumno');
  await elegir('Ana Sofía');
  // The status line reads as a tick, the name, a dash and the control number. After the split
  // ana[0] is the name and ana[1] the control number, which later finds the student in the store
  // and in the list.
  const ana = (await alta.getByRole('status').textContent())?.replace('✓ ', '').split(' — ') ?? [];

  const ruta = { metodo: 'POST', ruta: '/api/cobranza/cargos' };
  // The first attempt loses the request itself, so the form has to stay open with its values and
  // report the missing connection.
  escuela.fallar({ ...ruta, perder: 'peticion' });
  await registrar.click();
  const pregunta = ficha(page, '¿Registrar cargo retroactivo?');
  await expect(pregunta).toContainText(`Alumno: ${ana[0]}`);
  await expect(pregunta).toContainText('Monto: $850.70');
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  const { Id_Alumnado = 0 } = tienda.alumnoConControl(ana[1] ?? '') ?? {};
  const Id_Concepto = Number(await page.locator('#retroactivo-concepto').inputValue());
  const Id_Ciclo = await page.locator('#retroactivo-ciclo').inputValue();
  // Same student, concept and cycle as in the open form, but for 120. It is added while the
  // question is already on screen, so only the question of the next attempt can mention it.
  cobrar(tienda, { Id_Alumnado, Id_Concepto, Id_Ciclo, Monto: 120, Fecha_Vencimiento: null }); // by a colleague
  await pregunta.getByRole('button', { name: 'Sí, registrar' }).click();
  await expect(alta).toContainText('No hay conexión con el servidor');

  // This time the answer is lost, not the request. The page must still end in success and leave a
  // single charge behind.
  escuela.fallar({ ...ruta, perder: 'respuesta' });
  await registrar.click();
  await expect(pregunta).toContainText('$120.00, PENDIENTE');
  await pregunta.getByRole('button', { name: 'Sí, registrar' }).click();
  await expect(aviso(page, 'Cargo registrado exitosamente')).toBeVisible();

  const [primera, ...otras] = escuela.peticiones.filter(
    ({ metodo, camino }) => `${metodo} ${camino}` === 'POST /api/cobranza/cargos',
  );
  // Two POSTs in total are recorded for the route, although the button was confirmed twice and
  // messages were lost on the way. The row count below shows that they left one charge of 850.70.
  expect(otras).toHaveLength(1);
  expect(primera?.cuerpo).toMatchObject({ monto: 850.7 });
  await page.getByLabel('Buscar alumno').fill(ana[1] ?? '');
  // Waits until the search has removed the rows of other students. Counting earlier could pick up
  // a row of the unfiltered list.
  await expect(page.locator('#cargos tbody tr', { hasNotText: ana[1] })).toHaveCount(0);
  const cargo = page.locator('#cargos tr', { hasText: '$850.70' });
  await expect(cargo).toHaveCount(1);

  await cargo.getByRole('button', { name: 'Editar cargo' }).click();
  const edicion = ficha(page, 'Editar cargo');
  await expect(edicion).toContainText(ana[0] ?? '');
  await teclear(edicion.getByLabel('Monto original'), '0');
  await edicion.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(edicion).toContainText('El monto debe ser mayor a 0');
  await teclear(edicion.getByLabel('Monto original'), '1,400');
  await edicion.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(aviso(page, 'Cargo actualizado')).toBeVisible();
  // The locator is evaluated again at each use and matches on the old amount, so it finds nothing
  // once the row shows $1,400.00. That is why the corrected row gets a locator of its own.
  await expect(cargo).toHaveCount(0);

  const corregido = page.locator('#cargos tr', { hasText: '$1,400.00' });
  await corregido.getByRole('button', { name: 'Eliminar cargo' }).click();
  const borrado = ficha(page, '¿Eliminar cargo?');
  await expect(borrado).toContainText(`Se eliminará el cargo de ${ana[0]}`);
  // A failed deletion keeps the question open with the error in it and leaves the row in place, so
  // the same button can be pressed again once the network is back.
  await page.context().setOffline(true);
  await borrado.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(borrado).toContainText('Error al eliminar: No hay conexión con el servidor');
  await expect(corregido).toHaveCount(1);
  await page.context().setOffline(false);
  await borrado.getByRole('button', { name: 'Sí, eliminar' }).click();
  await ficha(page, 'Eliminado').getByRole('button', { name: 'Aceptar' }).click();
  await expect(corregido).toHaveCount(0);
});

test('only what nobody has paid for can be corrected, also where the list does not know yet', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('finanzas');
  await page.goto('/admin/cobranza/cargos.html');
  const filas = page.locator('#cargos tbody tr');
  await page.getByRole('combobox', { name: 'Todos los estados' }).selectOption('PARCIAL');
  // A charge that is partly paid and past its date may show as VENCIDO, so both words are
  // accepted. Waiting for a row also matters for the next check, which an empty list would pass.
  await expect(filas.first()).toContainText(/PARCIAL|VENCIDO/);
  await expect(page.getByRole('button', { name: /^(Editar|Eliminar) cargo/ })).toHaveCount(0);

  await page.getByRole('combobox', { name: 'Todos los estados' }).selectOption('PENDIENTE');
  const editar = page.getByRole('button', { name: /^Editar cargo/ }).first();
  // The button has to be on screen before the balances are paid. If the list loaded afterwards, no
  // pending row would be left to click.
  await editar.waitFor();
  const { tienda } = escuela.escuelas.cuenta('finanzas');
  // Pays every open balance in the store while the page still shows the old list. The click on the
  // stale row must therefore be answered with the current state, PAGADO, and the list read again.
  for (const cargo of saldos(tienda))
    if (cargo.pendiente > 0) registrarPago(tienda, [{ cargo, Monto: cargo.pendiente }], { Id_Metodo: 1 });
  await editar.click();
  await expect(page.getByRole('dialog')).toContainText(
    'Este cargo tiene estado "PAGADO". Solo se editan cargos PENDIENTE.',
  );
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await expect(page.locator('#cargos')).toContainText('No se encontraron cargos con los filtros seleccionados');

  escuela.fallar({ metodo: 'GET', ruta: '/api/cobranza/cargos', estado: 403 });
  await page.getByRole('combobox', { name: 'Todos los estados' }).selectOption('PAGADO');
  await expect(aviso(page, 'No tienes permisos para esta operación')).toBeVisible();
  await expect(page.locator('#cargos')).toContainText('Permisos insuficientes');
  // Without permission the figures show dashes, since a zero would look like a real total.
  await expect(page.locator('#cifras .figure')).toHaveText(['—', '—', '—']);

  escuela.fallar({ metodo: 'GET', ruta: '/api/cobranza/cargos', estado: 401 });
  // The wait starts before the click because the redirect may begin while the notice is still
  // being checked. Started later, it could miss the request.
  const alInicio = page.waitForRequest('**/index.html');
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(aviso(page, 'Tu sesión ha expirado. Serás redirigido al login.')).toBeVisible();
  await alInicio;
});
