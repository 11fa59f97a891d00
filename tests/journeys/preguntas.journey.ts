/*
 * Checks that a confirmation question ignores key presses that come too soon after it opens. The
 * tests open a question, make sure its confirm button has the focus, press keys, and then look at
 * the page or at the requests the local school has received. Where the clock is stopped before the
 * question opens, page time moves on by explicit steps. A question opened by key must first be
 * read through leerPregunta, whereas the last test opens it by mouse and expects Enter to count at
 * once.
 */
import { pararReloj } from './comun/reloj';
import { leerPregunta } from './comun/teclas';
import { expect, test } from './journey';

// Fingers that press Enter twice, or are still typing when a question opens.

for (const [que, pagina, boton, muestra] of [
  ['a student', '/admin/alumnos.html', /^Eliminar a/, 'Ver registros generales'],
  ['a guardian', '/admin/tutores.html', /^Eliminar a/],
  ['a class', '/admin/horarios-clases.html?dia=Viernes', /^Eliminar/],
  ['a school year', '/admin/ciclos-escolares.html', /^Eliminar/],
  ['a charge', '/admin/cobranza/cargos.html', /^Eliminar cargo/],
] as const)
  test(`nobody deletes ${que} unread; who has read, or confirms by heart, is heard`, async ({
    entrarComo,
    escuela,
  }) => {
    const page = await entrarComo('admin');
    // A function and not a number, so that expect.poll can count again until the request has
    // arrived.
    const borrados = () => escuela.peticiones.filter(({ metodo }) => metodo === 'DELETE').length;
    await page.goto(pagina);
    // Only the row for students names such a button; in the others muestra is undefined and the
    // step is skipped.
    if (muestra) await page.getByRole('button', { name: muestra }).press('Enter');
    const eliminar = page.getByRole('button', { name: boton }).first();
    await eliminar.waitFor();
    await pararReloj(page);
    await eliminar.press('Enter');
    const si = page.getByRole('dialog').getByRole('button', { name: /^S[ií], eliminar/ });
    await expect(si).toBeFocused();
    // The keys land 300, 600 and 900 ms after opening. Space is among them because it presses a
    // focused button just as Enter does.
    for (const tecla of ['Enter', 'Space', 'Enter']) {
      await page.clock.runFor(300);
      await page.keyboard.press(tecla);
    }
    await expect(si).toBeFocused();
    expect(borrados()).toBe(0);
    await leerPregunta(page);
    await page.keyboard.press('Enter');
    await expect.poll(borrados).toBe(1);
  });

test('who goes from the title of a circular to its message by Enter, and types on, sends it to nobody', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('direccion');
  await page.goto('/admin/caja-notificaciones.html');
  await page.getByRole('button', { name: 'Emitir aviso circular' }).click();
  const panel = page.getByRole('dialog', { name: 'Emitir aviso circular institucional' });
  const mensaje = panel.getByLabel('Mensaje detallado');
  // The message is filled before the title, so that Enter in the title finds a complete form and
  // opens the question.
  await mensaje.fill('Mañana');
  await panel.getByLabel('Título del comunicado').fill('Suspensión de');
  await panel.getByLabel('Título del comunicado').press('Enter');
  const si = page.getByRole('button', { name: /^Sí, enviar a todos/ });
  await expect(si).toBeFocused();
  await leerPregunta(page);
  // The four spaces and the final Enter could each press the focused button, even though the
  // question has been read by now.
  await page.keyboard.type('Mañana no hay clases. \n');
  await expect(si).toBeVisible();
  await page.keyboard.press('Shift+Tab');
  await expect(si).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(si).toBeHidden();
  // The text typed into the question must not have run on into the field behind it.
  await expect(mensaje).toHaveValue('Mañana');
  expect(escuela.peticiones.filter(({ camino }) => camino.endsWith('despachar-alerta'))).toEqual([]);
});

test('nobody signs out unread', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  await page.getByTitle('Opciones de cuenta y sistema').press('Enter');
  await pararReloj(page);
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).press('Enter');
  const si = page.getByRole('button', { name: 'Confirmar' });
  await expect(si).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(si).toBeFocused();
  await leerPregunta(page);
  await page.keyboard.press('Enter');
  await page.waitForURL('**/index.html?mode=personal');
});

test('who has one hand on the mouse and one on Enter approves one excuse after another, and signs out', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('control');
  const aprobadas = () => escuela.peticiones.filter(({ camino }) => camino.endsWith('/aprobada')).length;
  await page.goto('/admin/justificaciones.html');
  const aprobar = page.getByRole('button', { name: /^Aprobar/ });
  await aprobar.first().waitFor();
  await pararReloj(page);
  // The count is cumulative: one approval after the first round, two after the second.
  for (const cuantas of [1, 2]) {
    await aprobar.first().click();
    await expect(page.getByRole('dialog').getByRole('button', { name: 'Aprobar' })).toBeFocused();
    await page.keyboard.press('Enter');
    await expect.poll(aprobadas).toBe(cuantas);
    // With the clock stopped, page timers wait; this lets those due within a second fire before
    // the next click.
    await page.clock.runFor(1000);
  }
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  await expect(page.getByRole('button', { name: 'Confirmar' })).toBeFocused();
  await page.keyboard.press('Enter');
  await page.waitForURL('**/index.html?mode=personal');
});
