import type { Locator, Page } from '@playwright/test';
import { alumnoEnClase } from './comun/aula';
import { entrarAlCurso } from './comun/curso';
import { soloEnChromium } from './comun/firefox';
import { abrirClase, activar, elegirDelMenu } from './comun/pase-lista';
import { leerPregunta } from './comun/teclas';
import { expect, test } from './journey';

// Who has pressed something with the mouse, and reads on with the keys, does nothing else by that.

const PANTALLA = { viewport: { width: 1366, height: 650 } };

/** Gives what has been chosen here, how far the page and the panel around it are scrolled, and who has the focus. */
const como = (control: Locator) =>
  control.evaluate((uno: HTMLSelectElement | HTMLInputElement) => ({
    elegido: uno instanceof HTMLSelectElement ? uno.value : uno.checked,
    pagina: scrollY,
    panel: uno.closest('[role="dialog"] .body')?.scrollTop ?? 0,
    conElFoco: uno === document.activeElement,
  }));

/** Presses a control, closes the list that has opened, and reads on. Whoever comes by Tab, or with a screen reader, chooses as ever. */
async function leerDesde(control: Locator, seMueve: 'pagina' | 'panel') {
  soloEnChromium(); // in Firefox the runner's keys go past an open list to the page
  const { keyboard }: Page = control.page();
  await control.click();
  await keyboard.press('Escape');
  const antes = await como(control);
  for (const tecla of ['ArrowDown', 'End', 'PageUp', 'Home', 'ArrowRight', 'PageDown']) await keyboard.press(tecla);
  const despues = await como(control);
  expect(despues).toEqual({ ...antes, [seMueve]: expect.any(Number), conElFoco: true });
  expect(despues[seMueve]).toBeGreaterThan(0);
  await keyboard.press('Tab');
  await keyboard.press('Shift+Tab');
  await keyboard.press('ArrowDown');
  expect((await como(control)).elegido).not.toBe(antes.elegido);
  await control.click();
  await keyboard.press('Escape');
  const { elegido } = await como(control);
  await control.dispatchEvent('mousedown', { buttons: 1 }); // as screen readers press
  await keyboard.press('ArrowUp');
  expect((await como(control)).elegido).not.toBe(elegido);
}

test('in the office, in a panel too', async ({ entrarComo }) => {
  const page = await entrarComo('control', PANTALLA);
  await page.goto('/admin/alumnos.html');
  await leerDesde(page.getByLabel('Todos los grados'), 'pagina');
  await leerDesde(page.getByRole('radio', { name: 'Huérfanos' }), 'pagina');
  await page.getByRole('button', { name: 'Agregar alumno' }).click();
  await leerDesde(page.getByRole('dialog').getByRole('combobox').first(), 'panel');
});

test('in Velmar', async ({ entrarComo }) => {
  const page = await entrarComo('velmar', { viewport: { width: 1366, height: 400 } });
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await leerDesde(page.getByRole('dialog').getByLabel('Categoría'), 'panel');
});

test('in the course', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, 'avance@tesmor.example');
  await page.goto('/brivanta/modulo2.html');
  await page.getByRole('button', { name: 'Unidad 3', exact: true }).click();
  await leerDesde(page.getByLabel('Patrón de riesgo'), 'pagina');
});

for (const [que, usuario, pagina, boton, si] of [
  ['an excuse', 'control', '/admin/justificaciones.html', /^Aprobar/, 'Aprobar'],
  ['a guardian', 'control', '/admin/tutores.html', /^Eliminar a/, 'Si, eliminar'],
  ['a log entry', 'docente', '/profesor/bitacora.html', /^Eliminar/, 'Sí, eliminar'],
] as const)
  test(`the space bar deletes nothing after ${que}; by keys the next row is at hand`, async ({
    entrarComo,
    escuela,
  }) => {
    const page = await entrarComo(usuario, PANTALLA);
    await page.goto(pagina);
    const dialogo = page.getByRole('dialog');
    const botones = page.getByRole('button', { name: boton });
    const cambios = () => escuela.peticiones.filter(({ metodo }) => ['PUT', 'DELETE'].includes(metodo)).length;
    await botones.first().click();
    await dialogo.getByRole('button', { name: si }).click();
    await expect(dialogo).toBeHidden();
    for (const tecla of ['Space', 'Enter', 'Space']) await page.keyboard.press(tecla);
    await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(0);
    await botones.first().click();
    await expect(dialogo).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(botones.first()).toBeFocused();
    await page.keyboard.press('Space');
    await expect(dialogo.getByRole('button', { name: 'Cancelar' })).toBeFocused();
    await page.keyboard.press('Space');
    await expect(botones.first()).toBeFocused();
    expect(cambios()).toBe(1);

    await page.keyboard.press('Tab');
    await page.keyboard.press('Shift+Tab');
    await page.keyboard.press('Enter');
    await expect(dialogo.getByRole('button', { name: si })).toBeFocused();
    await leerPregunta(page);
    await page.keyboard.press('Enter');
    await expect(dialogo).toBeHidden();
    await expect.poll(cambios).toBe(2);
    await expect(page.locator(':is(tr, article):focus-within')).toBeInViewport();
  });

test('the arrow chooses in a list that has no choice yet, and to which the page has led', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('finanzas', PANTALLA);
  await page.goto('/admin/cobranza/cargos.html');
  await page.getByRole('button', { name: 'Cargo retroactivo' }).click();
  await page.keyboard.type(String(alumnoEnClase(escuela).persona.Nro_de_Control));
  await page.keyboard.press('Enter');
  const elegirElSegundo = async (lista: Locator) => {
    await expect(lista).toBeFocused();
    for (const tecla of ['ArrowDown', 'ArrowDown']) await page.keyboard.press(tecla);
    await expect(lista.locator('option:checked')).toHaveText(
      (await lista.locator('option').nth(2).textContent()) ?? '',
    );
  };
  await elegirElSegundo(page.getByLabel('Concepto *'));
  await page.getByRole('button', { name: 'Registrar cargo' }).click();
  await elegirElSegundo(page.getByLabel('Ciclo escolar *'));
});

test('in a question the arrow chooses, whoever has opened it', async ({ entrarComo }) => {
  const page = await entrarComo('docente', PANTALLA);
  await abrirClase(page);
  await activar(page);
  await elegirDelMenu(page, 1, 'Marcar alumno huérfano');
  const motivo = page.getByLabel('Motivo:');
  await expect(motivo).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await expect(motivo).toHaveValue('Baja temporal o definitiva');
});

test('by keys a guardian reads who her children are before the page turns to another one', async ({ entrarComo }) => {
  soloEnChromium(); // in Firefox the runner's keys go past an open list to the page
  const page = await entrarComo('tutor');
  await page.goto('/tutor/dashboard.html');
  const hijos = page.getByRole('combobox');
  await expect(hijos).toHaveValue(/./);
  const elegido = await hijos.inputValue();
  await hijos.focus();
  await page.keyboard.press('ArrowDown');
  await expect(hijos).toHaveValue(elegido);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await page.waitForURL('**/dashboard.html?idAlumnado=*');
  await expect(hijos).not.toHaveValue(elegido);
});
