import { cargo, cargos, DEUDAS, dialogoDePago, endeudar, pagarConTarjeta } from './comun/cobranza';
import { contarComoIPhone, tocarDosVeces } from './comun/dedo';
import { abrirClase, cifras, fila, TELEFONO } from './comun/pase-lista';
import { TELEFONO_CON_TECLADO } from './comun/teclado';
import { expect, test } from './journey';

// People who press everything twice, with a finger, on phones to which each press is a first one.

test('a teacher who presses "Comenzar pase de lista" twice marks nobody', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO_CON_TECLADO);
  await contarComoIPhone(page);
  await abrirClase(page);
  await page.getByRole('button', { name: 'Activar clase', exact: true }).tap();
  const falta = fila(page, 1).getByRole('button', { name: 'Falta' });
  await tocarDosVeces(page.getByRole('button', { name: 'Comenzar pase de lista' }), falta);
  expect(await cifras(page)).toEqual(['0', '0', '0', '28']);
  await falta.tap();
  await expect.poll(() => cifras(page)).toEqual(['0', '1', '0', '27']);
});

test('the office reads whether an excuse is to be deleted, and says no', async ({ entrarComo }) => {
  const page = await entrarComo('control', TELEFONO_CON_TECLADO);
  await contarComoIPhone(page);
  await page.goto('/admin/justificaciones.html');
  const pregunta = page.getByRole('dialog', { name: '¿Eliminar justificación?' });
  await tocarDosVeces(page.getByRole('button', { name: 'Eliminar justificación de' }).first(), pregunta);
  await pregunta.getByRole('button', { name: 'Cancelar' }).tap();
  await expect(pregunta).toBeHidden();
});

test('the office opens one group of its menu after another, and goes only where it wants to', async ({
  entrarComo,
}) => {
  const page = await entrarComo('admin', TELEFONO_CON_TECLADO);
  await contarComoIPhone(page);
  await page.goto('/admin/dashboard.html');
  const menu = page.getByRole('navigation', { name: 'Menú principal' });
  const entrada = (nombre: string) => menu.getByRole('link', { name: nombre, exact: true });
  await page.getByRole('button', { name: 'Abrir menú de navegación' }).tap();
  for (const [grupo, ultima] of [
    ['Comunidad', 'Servicio social'],
    ['Académico', 'Jefatura docente'], // moves up: an entry of its own comes under the finger
    ['Cobranza', 'Conceptos'],
    ['Seguimiento ABC', 'Motor ABC'], // moves down, since the menu gets short: "Documentos" does
  ] as const) {
    await tocarDosVeces(menu.getByRole('button', { name: grupo }));
    await entrada(ultima).scrollIntoViewIfNeeded();
  }
  await entrada('Motor ABC').tap();
  await expect(page).toHaveURL('/admin/Seguimiento_ABC/configuracion.html');
});

test('a guardian chooses what to pay, reads before she pays, and finds the way out', async ({
  entrarComo,
  escuela,
}) => {
  const { cuenta } = endeudar(escuela, DEUDAS);
  const page = await entrarComo('tutor', { ...TELEFONO_CON_TECLADO, ...TELEFONO }); // "Confirmar pago" comes under her finger
  await contarComoIPhone(page);
  await page.goto(cuenta);
  const estaMarcado = (concepto: string) => cargo(page, concepto).getByRole('checkbox').isChecked();

  await tocarDosVeces(cargo(page, 'Examen').getByRole('checkbox'));
  expect(await estaMarcado('Examen')).toBe(true);
  await tocarDosVeces(cargo(page, 'Material').getByText('Cargo ordinario'));
  expect(await estaMarcado('Material')).toBe(true);
  await tocarDosVeces(page.getByText('Seleccionar todos'));
  expect(await estaMarcado('Seguro')).toBe(true);
  for (const uno of await cargos(page).getByText('Cargo ordinario').all()) await uno.tap(); // down the list in a hurry
  await expect(page.locator('#selected-count')).toHaveText('0');

  await cargo(page, 'Examen').getByRole('checkbox').tap();
  await tocarDosVeces(pagarConTarjeta(page), dialogoDePago(page));
  await expect(dialogoDePago(page).getByRole('button', { name: 'Confirmar pago' })).toBeEnabled();
  await page.keyboard.press('Escape');

  const menu = page.getByRole('button', { name: 'Opciones de cuenta' });
  const salir = page.getByRole('menuitem', { name: 'Cerrar sesión' });
  await tocarDosVeces(menu, salir);
  await expect(salir).toBeVisible();
  await menu.tap(); // who goes on pressing means it
  await expect(salir).toBeHidden();
});
