/*
 * Follows a teacher through the activities of a class: setting them, marking them in a drawer, and
 * copying the marks to the final grades of the period. Helpers open a tab, find a dialog, toast,
 * card or mark, and press the save button; abrirActividades brings a page to the list of
 * activities, and calificar opens the drawer of one. Requests are held back or lost on purpose,
 * and several tests use a second tab or device. Marks live in three places, the open field, a
 * draft on the device and the school, and the tests check which of them wins.
 */
import type { Page } from '@playwright/test';
import { retener } from './comun/retener';
import { elegirDesde, teclear } from './comun/teclas';
import { expect, test } from './journey';
import { entrar, terminarEnServidor } from './persona';

const PAGINA = '/profesor/captura-calificaciones.html';

const vista = (page: Page, nombre: RegExp) => page.getByRole('tab', { name: nombre }).click();
const panel = (page: Page, titulo: string) => page.getByRole('dialog', { name: titulo });
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
/**
 * Part of the name will do as long as one card contains it: "Examen" is enough until a second exam
 * is set.
 */
const tarjeta = (page: Page, nombre: string) => page.locator('#tarjetas-actividades li', { hasText: nombre });
/**
 * Looks inside the drawer alone, as the final grades have fields of their own. The place counts
 * the rows on show, so under a filter 0 is the first student who matches it.
 */
const nota = (page: Page, lugar = 0) =>
  page
    .locator('#filas-cajon')
    .getByRole('textbox', { name: /^Calificación/ })
    .nth(lugar);
const guardar = (page: Page) => page.getByRole('button', { name: 'Guardar calificaciones' }).click();

async function abrirActividades(page: Page) {
  await page.goto(PAGINA);
  // The rows show that the class is loaded; the tab is opened after that, so the activities belong
  // to a class that is there.
  await expect(page.locator('.tabla-notas tbody tr')).toHaveCount(28);
  await vista(page, /Desglose de actividades/);
}

const calificar = (page: Page, nombre: string) =>
  tarjeta(page, nombre).getByRole('button', { name: 'Calificar' }).click();

// Goes from new homework to published grades and then on to an exam whose points were left at 100.
// The first student's average can be followed all along: 9.5, then 7.5, then 7.7.
test('a teacher sets homework, grades it, and takes all activities over to the period', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente');
  await abrirActividades(page);
  await page.getByRole('button', { name: 'Tarea para el hogar' }).first().click();
  const editor = panel(page, 'Nueva actividad');
  await expect(editor.getByLabel('Criterio de evaluación')).toHaveValue(/\d/);
  await comprobarAccesibilidad(page);
  // Typed without a click: the editor has to open with the cursor in the name, and these keys have
  // to make up the whole of it, as the request below shows.
  await page.keyboard.type('Tarea: fracciones');
  // The percent sign makes this no number, so the activity is refused. Once late work is no longer
  // accepted the penalty doesn't matter, and the same form goes through.
  await editor.getByLabel('Penalización (%)').fill('15%');
  await editor.getByRole('button', { name: 'Crear actividad' }).click();
  await expect(editor.getByText('Escribe un número de 0 a 100.')).toBeVisible();
  await editor.getByLabel('Acepta entregas tardías').uncheck();
  await editor.getByRole('button', { name: 'Crear actividad' }).click();
  await expect(aviso(page, 'Actividad creada exitosamente')).toBeVisible();
  // The delivery date was not typed anywhere; the editor has proposed it.
  expect(
    escuela.peticiones.find(({ metodo, camino }) => metodo === 'POST' && camino.endsWith('/actividades'))?.cuerpo,
  ).toMatchObject({ nombre: 'Tarea: fracciones', fechaEntrega: '2026-10-16', idGrado: '3', idGrupo: '3-A-MAT' });

  await calificar(page, 'Tarea: fracciones');
  const cajon = panel(page, 'Tarea: fracciones');
  await cajon.getByLabel('Buscar alumno').fill('bautista');
  await cajon.getByRole('button', { name: '100 a todos' }).click();
  await comprobarAccesibilidad(page);
  await guardar(page);
  await expect(aviso(page, 'Se guardaron 3 calificaciones con éxito')).toBeVisible();
  await expect(cajon).toBeHidden();
  await expect(tarjeta(page, 'Tarea: fracciones')).toContainText('3/28 calificados');

  // Holds the grades of the class until the copy to the period is done, which must not have to
  // wait for them.
  const llega = await retener(page, '**/api/calificaciones/grupo?*'); // a slow line
  for (const [actividad, puntos] of [
    ['Tarea: ecuaciones lineales', '10'],
    ['Examen de la unidad 1', '90'],
  ] as const) {
    await calificar(page, actividad);
    await teclear(nota(page), puntos);
    await guardar(page);
    await expect(panel(page, actividad)).toBeHidden();
  }
  await expect(tarjeta(page, 'Examen')).toContainText('24/28 calificados');
  await page.getByRole('button', { name: 'Trasladar notas al parcial' }).click();
  // The homework gives 10 of 10 and the exam 90 of 100, which is 9; the average is 9.5. An
  // activity in which the student has no mark is not counted as zero.
  await expect(page.locator('.tabla-notas .campo-nota').first()).toHaveValue('9.5');
  await expect(aviso(page, 'Cada actividad cuenta igual')).toContainText('21 alumnos tienen actividades sin calificar');
  await llega();

  await vista(page, /Desglose de actividades/);
  escuela.fallar({ metodo: 'GET', ruta: '/api/calificaciones/grupo', perder: 'peticion' }); // the line goes after a save
  await calificar(page, 'Examen de la unidad 1');
  await teclear(nota(page), '50');
  await guardar(page);
  await expect(panel(page, 'Examen de la unidad 1')).toBeHidden();
  await expect(aviso(page, 'La calificación del parcial no cambia sola')).toBeVisible(); // it is copied, not published
  // The button is free again once the attempt to load the class has ended, here without success.
  // The copy must use the new 50 all the same: (10 + 5) / 2 is 7.5.
  await expect(page.locator('#btn-cargar-grupo')).toBeEnabled();
  await page.getByRole('button', { name: 'Trasladar notas al parcial' }).click();
  await expect(page.locator('.tabla-notas .campo-nota').first()).toHaveValue('7.5');
  await page.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
  await panel(page, 'Calificaciones publicadas').getByRole('button', { name: 'Aceptar' }).click();

  await vista(page, /Desglose de actividades/);
  await page.getByRole('button', { name: 'Examen parcial' }).first().click();
  await editor.getByRole('button', { name: 'Crear actividad' }).click();
  await calificar(page, 'Examen parcial');
  // An 8 in an activity worth 100 points looks like a mark out of ten, so the page offers to
  // change the points.
  await teclear(nota(page), '8');
  await guardar(page);
  await expect(aviso(page, 'La calificación del parcial no cambia sola')).toBeVisible();
  const clases = page.locator('#tarjetas-clases button');
  // Changes classes while the offer is still on the screen. Its button has to open the activity it
  // was made for, not something of the class that is being loaded.
  const llegaLaOtra = await retener(page, '**/api/calificaciones/grupo?*idGrupo=3-B*');
  await clases.nth(1).click();
  await expect(tarjeta(page, 'Examen parcial')).toHaveCount(0);
  await aviso(page, 'Esta actividad vale 100 puntos').getByRole('button', { name: 'Cambiar puntos' }).click();
  await expect(panel(page, 'Editar actividad').getByLabel('Puntos máximos')).toHaveValue('100');
  await llegaLaOtra();
  await page.keyboard.press('Escape'); // who goes on without changing them meant 8 of 10
  await clases.first().click();
  await expect(tarjeta(page, 'Examen parcial')).toBeVisible();
  await page.getByRole('button', { name: 'Trasladar notas al parcial' }).click();
  // The three marks are 10, 5 and 8, together 23, and a third of that is 7.67, shown as 7.7.
  await expect(page.locator('.tabla-notas .campo-nota').first()).toHaveValue('7.7');
});

// One slip after the other, with a 77 in the first field as the witness: a late answer, a tool
// pressed by mistake, a key held down, a step back, a reload.
test('marks that are not saved yet are not lost by a slip', async ({ entrarComo }) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await abrirActividades(page);
  // Holds the students of the first activity while the second is opened. Their late arrival must
  // not replace the drawer that is in use.
  const llega = await retener(page, '**/actividades/*/alumnos', 1);
  await calificar(page, 'Tarea: ecuaciones lineales');
  await calificar(page, 'Examen de la unidad 1');
  const cajon = panel(page, 'Examen de la unidad 1');
  await expect(cajon).toBeVisible();
  await llega();
  await teclear(nota(page), '77');
  await page.keyboard.press('Enter');
  await expect(nota(page, 1)).toBeFocused();
  await expect(cajon).toBeVisible();

  await page.getByRole('button', { name: '0 a todos', exact: true }).click();
  await expect(nota(page)).toHaveValue('0');
  await page.getByRole('button', { name: 'Deshacer' }).click();
  await expect(nota(page)).toHaveValue('77');

  const pregunta = panel(page, 'Hay cambios sin guardar');
  await page.getByRole('button', { name: 'Asignar nota' }).focus();
  await page.keyboard.down('Enter');
  await expect(panel(page, 'Asignar calificación a todos').getByRole('textbox')).toBeFocused();
  // A second press without a release is what a held key sends. It must not confirm the dialog that
  // the first one has just opened.
  await page.keyboard.down('Enter'); // it is still held
  await page.keyboard.up('Enter');
  await page.keyboard.press('Escape');
  await expect(panel(page, 'Asignar calificación a todos')).toBeHidden();
  await expect(nota(page)).toHaveValue('77');
  await expect(cajon).toBeVisible();
  // The Escape key and the page's own handler for going back both have to ask before the drawer
  // closes over unsaved marks.
  for (const retroceder of [
    () => page.keyboard.press('Escape'),
    () => page.evaluate(() => window._tesmorCustomBackHandler?.()),
  ]) {
    await retroceder();
    await pregunta.getByRole('button', { name: 'Seguir escribiendo' }).click();
    await expect(nota(page)).toHaveValue('77');
  }

  // Grades that were typed but not saved outlive the page, and keep the school cycle from being closed.
  const preguntas: string[] = [];
  // Collects the browser's own questions, such as the one on leaving a page, and accepts them so
  // that the reload can't hang. The list must stay empty: the marks are kept, so there is nothing
  // to warn of.
  page.on('dialog', (una) => {
    preguntas.push(una.type());
    return una.accept();
  });
  await page.reload();
  expect(preguntas).toEqual([]);
  await vista(page, /Sábana y actas oficiales/);
  // The table has to be filled before the cycle is closed, so that the refusal comes from the
  // unsaved marks and not from an empty page.
  await expect(page.locator('#tabla-sabana').getByRole('row')).not.toHaveCount(0);
  await page.getByRole('button', { name: 'Cierre de ciclo' }).click();
  await expect(panel(page, 'Hay calificaciones sin guardar')).toContainText('aún no guardas: Segundo parcial.');
  await page.keyboard.press('Enter');
  await vista(page, /Desglose de actividades/);
  await expect(tarjeta(page, 'Examen')).toContainText('Notas sin guardar');
  await calificar(page, 'Examen');
  await expect(nota(page)).toHaveValue('77');

  // A comment for a student without a grade is not sent, and stays in its field.
  await cajon.getByRole('button', { name: 'Sin calificar' }).click();
  await cajon
    .getByRole('button', { name: /^Escribir retroalimentación/ })
    .first()
    .click();
  // The button writes a ready-made sentence into the open comment, for a student who has no mark.
  // The save therefore keeps the drawer open and explains why.
  await cajon.getByRole('button', { name: 'Tardío' }).click();
  await guardar(page);
  await expect(pregunta).toContainText('Solo se guarda a quien tiene calificación.');
  await pregunta.getByRole('button', { name: 'Seguir escribiendo' }).click();
  await expect(cajon.getByLabel(/^Retroalimentación para/)).toHaveValue('Entrega extemporánea fuera de tiempo.');

  await page.context().setOffline(true);
  // Under the filter the first row is a student without a mark, the one with the comment. The 50
  // is thus one more mark, and the card goes up to 25/28 although the device is offline.
  await teclear(nota(page), '50');
  await guardar(page);
  await expect(aviso(page, 'Guardado offline (1 nota)')).toBeVisible();
  await expect(cajon).toBeHidden();
  await expect(tarjeta(page, 'Examen')).toContainText('25/28 calificados');
  await expect(tarjeta(page, 'Examen')).not.toContainText('Notas sin guardar');
  await page.context().setOffline(false);
  // The badge that counts what waits goes away once the network is back: the mark has been sent.
  await expect(page.locator('.tabbar-badge').filter({ visible: true })).toHaveCount(0);
  await calificar(page, 'Examen');
  await cajon.getByRole('button', { name: 'Todos', exact: true }).click();
  await expect(cajon).toContainText('25 de 28');
});

test('marks typed with the eyes on the paper end up with their students', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  // Both tables, the final grades and the drawer, have to obey the same keys, so the same sequence
  // is run through each.
  for (const id of ['tabla-rapida', 'filas-cajon']) {
    if (id === 'filas-cajon') {
      await vista(page, /Desglose de actividades/);
      await calificar(page, 'Examen de la unidad 1');
    }
    const lugar = page.locator(`#${id}`);
    const notas = lugar.locator('.campo-nota');
    // Reads four fields at one moment, without the retries of a locator's own assertions: the
    // values have to be right as soon as the last key is up.
    const primeras = () =>
      notas.evaluateAll((todas) => todas.slice(0, 4).map((una) => (una as HTMLInputElement).value));
    // Takes the place of the imported teclear within the loop: it presses keys one by one on
    // whatever has the focus and chooses no field, as the moving focus is what is tested.
    const teclear = async (...teclas: string[]) => {
      for (const tecla of teclas) await page.keyboard.press(tecla);
    };
    for (const tecla of ['Tab', 'Enter', 'ArrowDown']) {
      await notas.first().click();
      // Each of the three keys leads one row down, so 7, 9, 8 and 10 land in the first four rows;
      // the last of them is typed as two keys in one field.
      await teclear('7', tecla, '9', tecla, '8', tecla, '1', '0');
      expect(await primeras(), tecla).toEqual(['7', '9', '8', '10']);
      // From the fourth row up to the third, where 6 replaces 8, and back by Shift+Tab to the
      // second, where 5 replaces 9. Arriving by a key is enough to type over what is there.
      await teclear('ArrowUp', '6', 'Shift+Tab', '5');
      expect(await primeras(), tecla).toEqual(['7', '5', '6', '10']);
    }
    // Whoever gets to a mark by a key and presses it as well replaces it. The next press places the cursor.
    await teclear('ArrowUp');
    await notas.first().click();
    await teclear('9');
    await expect(notas.first()).toHaveValue('9');
    await notas.first().click();
    await teclear('End', '.', '5');
    await expect(notas.first()).toHaveValue('9.5');
    // The space bar, pressed to read on, leaves it there. What the mouse has drawn over gives way alone.
    await teclear('ArrowDown', 'ArrowUp', 'Space');
    await expect(notas.first()).toHaveValue('9.5');
    // Selects from the second character on: of "9.5" just the 5 is marked, and the 7 turns it into
    // 9.7.
    await elegirDesde(notas.first(), 2);
    await teclear('7');
    await expect(notas.first()).toHaveValue('9.7');
    // The rest of a student's row is one key away, and leads on to the next student.
    await teclear('ArrowRight', 'B', 'i', 'e', 'n');
    // The arrow to the right leads from the mark to the remark. Its label differs between the two
    // tables, hence the two names.
    await expect(lugar.locator(':focus')).toHaveAccessibleName(/^(Observaciones de|Retroalimentación para) /);
    await expect(lugar.locator(':focus')).toHaveValue('Bien');
    await teclear('Tab', 'Tab');
    await expect(notas.nth(1)).toBeFocused();
    await notas.last().click();
    // There is no row below the last one, so the arrow stays there and the 9 replaces the 8. Tab
    // does lead out, or the keyboard would be caught in the table.
    await teclear('8', 'ArrowDown', '9');
    await expect(notas.last()).toHaveValue('9');
    await teclear('Tab');
    await expect(notas.last()).not.toBeFocused();
  }
});

test('all students get the grade that was typed, and have theirs back although others were saved', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente');
  await abrirActividades(page);
  await calificar(page, 'Examen de la unidad 1');
  await page.getByRole('button', { name: 'Asignar nota' }).click();
  const pregunta = panel(page, 'Asignar calificación a todos');
  // The refused 855 leaves the dialog open with its message, and 85.5 is typed without clearing
  // the field: it has to replace the wrong number, not follow it.
  for (const [escrita, sigue] of [
    ['855', true],
    ['85.5', false],
  ] as const) {
    await expect(pregunta.getByRole('textbox')).toBeFocused();
    await page.keyboard.type(escrita);
    await page.keyboard.press('Enter');
    await expect(pregunta.getByText('Ingresa una nota válida (0 a 100)')).toBeVisible({ visible: sigue });
  }
  await expect(nota(page)).toHaveValue('85.5');

  await page.getByRole('button', { name: '0 a todos', exact: true }).click();
  await guardar(page);
  await expect(panel(page, 'Examen de la unidad 1')).toBeHidden();
  // The zeros have been saved and the drawer is closed. Undo opens it again with 85.5 in the
  // fields, but as marks still to be saved, which is why a second save follows.
  await aviso(page, 'Se cambiaron calificaciones').getByRole('button', { name: 'Deshacer' }).click();
  await expect(nota(page)).toHaveValue('85.5');
  await guardar(page);
  await expect(panel(page, 'Examen de la unidad 1')).toBeHidden();
  // Opened once more to see what was saved, not what the undo had put into the fields.
  await calificar(page, 'Examen de la unidad 1');
  await expect(nota(page)).toHaveValue('85.5');
});

test('final grades that were typed come back after a press on the tool that replaces them', async ({ entrarComo }) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await page.goto(PAGINA);
  const primera = page.locator('.tabla-notas .campo-nota').first();
  await primera.fill('10');
  // Copying from the activities overwrites the 10 that was typed. As that lowers a grade the toast
  // names the student, and the pattern allows for one name, with the old 10.0 in brackets.
  await page.getByRole('button', { name: 'Copiar de actividades' }).click();
  await expect(primera).not.toHaveValue('10');
  await expect(aviso(page, 'Hay calificaciones que bajan')).toContainText(/Antes tenían más: [^(,]+ \(10\.0\)\./);
  await page.getByRole('button', { name: 'Deshacer' }).click();
  await expect(primera).toHaveValue('10');
});

test('what the phone has saved meanwhile is asked about on the laptop, and counts in the final grades', async ({
  entrarComo,
}) => {
  const laptop = await entrarComo('docente');
  const telefono = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  // Both devices open the same drawer before either writes, so each starts from the same marks.
  for (const page of [laptop, telefono]) {
    await abrirActividades(page);
    await calificar(page, 'Examen');
  }
  const guardarEnTelefono = async (puntos: string) => {
    await teclear(nota(telefono), puntos);
    await guardar(telefono);
    await expect(aviso(telefono, 'Se guardaron 1 calificaciones con éxito')).toBeVisible();
    await expect(panel(telefono, 'Examen')).toBeHidden();
  };
  // The 60 is not saved when the phone's 91 reaches the school. The laptop has to notice while
  // saving, and show both.
  await teclear(nota(laptop), '60');
  await guardarEnTelefono('91');
  await guardar(laptop);
  const pregunta = panel(laptop, 'Se guardaron otras calificaciones');
  await expect(pregunta).toContainText('guardada 91, aquí 60');
  await pregunta.getByRole('button', { name: 'Conservar las guardadas' }).click();
  await expect(panel(laptop, 'Examen')).toBeHidden();

  await calificar(telefono, 'Examen');
  // The laptop last saw 91. When it copies the marks it has to use this 11, which it has not been
  // shown.
  await guardarEnTelefono('11');
  // Runs on both devices at once and waits for the toast before reading the field. The two results
  // are compared with each other, so the test needs no average of its own.
  const copiadas = [telefono, laptop].map(async (page) => {
    await page.getByRole('button', { name: 'Trasladar notas al parcial' }).click();
    await expect(aviso(page, 'notas desde actividades')).toBeVisible();
    return page.locator('.tabla-notas .campo-nota').first().inputValue();
  });
  const [enTelefono, enLaptop] = await Promise.all(copiadas);
  expect(enLaptop).toBe(enTelefono);
});

test('the drawer stays for whoever writes the next marks while the first are saved', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await abrirActividades(page);
  await calificar(page, 'Examen');
  await teclear(nota(page), '99');
  // Holds the first save on its way while the next student's mark is typed. When the answer comes
  // the drawer stays open, with the focus where it was.
  const llega = await retener(page, '**/calificar');
  await guardar(page);
  await teclear(nota(page, 1), '61');
  await llega();
  await expect(aviso(page, 'Se guardaron 1 calificaciones con éxito')).toBeVisible();
  await page.keyboard.press('Enter');
  await page.keyboard.type('62');
  await expect(nota(page, 2)).toHaveValue('62');
  await guardar(page);
  // The 61 and the 62; the 99 has been saved already and isn't counted again. Nothing is left to
  // write now, so the drawer closes.
  await expect(aviso(page, 'Se guardaron 2 calificaciones con éxito')).toBeVisible();
  await expect(panel(page, 'Examen de la unidad 1')).toBeHidden();

  // Who saves on a slow line and goes on to the roll at once has saved, too.
  await calificar(page, 'Examen');
  await teclear(nota(page), '98');
  // A save asks for the current marks first. That one request gets no answer, so the page is left
  // before the mark has gone out.
  await page.route('**/actividades/*/alumnos', () => {}, { times: 1 });
  const enCamino = page.waitForRequest('**/actividades/*/alumnos'); // else the next page's request gets no answer
  await guardar(page);
  await enCamino;
  await page.goto('/profesor/pase-lista.html');
  const enviadas = () => escuela.peticiones.filter(({ camino }) => camino.endsWith('/calificar'));
  // The roll is on the screen by now: the 98 has reached the school from there.
  await expect.poll(() => enviadas().at(-1)?.cuerpo).toMatchObject({ calificaciones: [{ valor: 98 }] });
  await abrirActividades(page);
  await expect(tarjeta(page, 'Examen')).not.toContainText('Notas sin guardar');
});

test('a mark written in one tab yields to the one that another tab has saved since', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await abrirActividades(page);
  const otra = await page.context().newPage();
  await abrirActividades(otra);
  for (const una of [page, otra]) await calificar(una, 'Examen');
  await teclear(nota(page), '50');
  await teclear(nota(page, 1), '60');
  // Tabs of one context share their drafts, so the 60 shows up in the other tab without having
  // been saved.
  await expect(nota(otra, 1)).toHaveValue('60');
  await teclear(nota(otra), '90');
  await guardar(otra);
  await expect(aviso(otra, 'Se guardaron 2 calificaciones con éxito')).toBeVisible();
  // The other tab has replaced the 50 and saved its 90, and this one follows. What it saves next
  // is the 70 alone.
  await expect(nota(page)).toHaveValue('90');
  await teclear(nota(page, 2), '70');
  await guardar(page);
  await expect(aviso(page, 'Se guardaron 1 calificaciones con éxito')).toBeVisible();
  const enviadas = escuela.peticiones.filter(({ camino }) => camino.endsWith('/calificar'));
  // Two requests in all. In the second, escritos names the mark but no comment, as none was
  // written.
  expect(enviadas.map(({ cuerpo }) => cuerpo)).toMatchObject([
    { calificaciones: [{ valor: 90 }, { valor: 60 }] },
    { calificaciones: [{ valor: 70, escritos: ['idAlumnado', 'valor'] }] },
  ]);
});

test('a mark that is being typed stays while another tab changes one, however late the saved ones come', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await abrirActividades(page);
  const otra = await page.context().newPage();
  await abrirActividades(otra);
  for (const una of [page, otra]) await calificar(una, 'Examen');
  // Reads what the fifth and sixth students have, as the test needs marks that exist already. If
  // the first were empty, the && below would pass the empty text on and the pattern would fail.
  const [primera, segunda] = [await nota(page, 4).inputValue(), await nota(page, 5).inputValue()];
  expect(primera && segunda).toMatch(/^\d+$/);
  let llegar = () => {};
  const hasta = new Promise<void>((listo) => {
    llegar = listo;
  });
  await teclear(nota(otra, 5), '1');
  await expect(nota(page, 5)).toHaveValue('1');
  const ruta = '/api/calificaciones/actividades/:id/alumnos';
  // From here on the school keeps its answer about the students until llegar is called, which
  // happens in the middle of typing.
  escuela.fallar({ metodo: 'GET', ruta, hasta });
  const notas = page.waitForResponse(/actividades.\d+.alumnos/);
  // Puts the sixth mark back to what was saved, so this draft has no difference left. The other
  // tab follows and asks the school.
  await nota(otra, 5).press('Backspace');
  await otra.keyboard.type(segunda);
  await expect(nota(page, 5)).toHaveValue(segunda);
  // Leaves the number unfinished, with its point. Reading it as a number and writing it back would
  // drop the point.
  await teclear(nota(page, 4), `${primera}.`);
  llegar();
  // Waits for the body, not just for the start of the answer, so that the page has the late marks
  // before the last key is pressed.
  await (await notas).finished();
  await nota(page, 4).press('End');
  await page.keyboard.type('5');
  // With a 90, for example, "90." becomes "90.5". Had the field been rewritten on the way, the 5
  // would give "905".
  await expect(nota(page, 4)).toHaveValue(`${primera}.5`);
});

test('a teacher weighs criteria, and keeps the types of activities', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  const total = page.locator('#total-ponderacion');
  await expect(total).toHaveText('100%');
  await page.getByRole('button', { name: 'Criterios (ponderación)' }).click();
  const criterios = panel(page, 'Criterios y ponderación de la materia');
  await criterios.getByRole('button', { name: 'Agregar criterio' }).click();
  const editor = panel(page, 'Nuevo criterio de evaluación');
  await editor.getByLabel('Nombre del criterio').fill('Proyecto');
  // A criterion weighs from 1 to 100, so 101 is refused and the editor stays open with the name
  // that was typed.
  await editor.getByLabel('Porcentaje').fill('101');
  await editor.getByRole('button', { name: 'Guardar criterio' }).click();
  await expect(editor).toContainText('Escribe un número entero de 1 a 100.');
  await editor.getByLabel('Porcentaje').fill('10');

  // Opens a dialog on top of the editor. The criterion below it has to keep its name and its 10
  // until it is saved.
  await editor.getByRole('button', { name: 'Nuevo tipo de actividad' }).click();
  await panel(page, 'Nuevo tipo de actividad').getByLabel('Nombre').fill('Maqueta');
  await page.getByRole('button', { name: 'Guardar tipo' }).click();
  await expect(aviso(page, 'Tipo de actividad creado')).toBeVisible();

  await editor.getByRole('button', { name: 'Guardar criterio' }).click();
  // The sum may go beyond 100: 10 are added to it here. Without "Prácticas" it falls to 90, so
  // that one weighed 20.
  await expect(total).toHaveText('110%');
  await criterios.getByRole('button', { name: 'Eliminar criterio Prácticas' }).click();
  await page.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(total).toHaveText('90%');
  await expect(panel(page, '¿Eliminar criterio?')).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(criterios).toBeHidden();

  await vista(page, /Desglose de actividades/);
  await page.getByRole('button', { name: 'Editar Examen de la unidad 1' }).click();
  await panel(page, 'Editar actividad').getByLabel('Tipo de actividad').selectOption('Maqueta');
  await page.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(tarjeta(page, 'Examen de la unidad 1')).toContainText('Maqueta');
  await page.getByRole('button', { name: 'Eliminar Examen de la unidad 1' }).click();
  await page.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(tarjeta(page, 'Examen de la unidad 1')).toHaveCount(0);
  // Counted after the deleted card has gone, so that the number in the heading is compared with
  // what is really left.
  const quedan = await page.locator('#tarjetas-actividades li').count();
  await expect(page.locator('#cuenta-actividades')).toHaveText(String(quedan));
});

test('what a teacher adds is there once, also when the answers get lost', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  await abrirActividades(page);
  // The school carries out what it is sent, but its answers get lost, so the page can't know
  // whether it worked. Trying again must not create a second activity, type or criterion.
  escuela.estorbar(({ metodo, camino }) =>
    metodo === 'POST' && camino.startsWith('/api/calificaciones') ? { perder: 'respuesta' } : undefined,
  );
  await page.getByRole('button', { name: 'Tarea para el hogar' }).first().click();
  await panel(page, 'Nueva actividad').getByLabel('Nombre').fill('Tarea: fracciones');
  await page.getByRole('button', { name: 'Crear actividad' }).click();
  await expect(aviso(page, 'Actividad creada exitosamente')).toBeVisible();
  await expect(tarjeta(page, 'Tarea: fracciones')).toHaveCount(1);

  await vista(page, /Tipos de actividad/);
  await page.getByRole('button', { name: 'Nuevo tipo de actividad' }).click();
  await panel(page, 'Nuevo tipo de actividad').getByLabel('Nombre').fill('Maqueta');
  await page.getByRole('button', { name: 'Guardar tipo' }).click();
  await expect(page.locator('#lista-tipos').getByText('Maqueta')).toHaveCount(1);

  await vista(page, /Criterios de evaluación/);
  await page.getByRole('button', { name: 'Nuevo criterio' }).click();
  await panel(page, 'Nuevo criterio de evaluación').getByLabel('Nombre del criterio').fill('Proyecto');
  await panel(page, 'Nuevo criterio de evaluación').getByLabel('Porcentaje').fill('10');
  await page.getByRole('button', { name: 'Guardar criterio' }).click();
  // Added twice, the criterion would bring the sum to 120%.
  await expect(page.locator('#total-ponderacion')).toHaveText('110%');
});

test('marks outlive a session that ends while they are written', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await abrirActividades(page);
  await calificar(page, 'Examen de la unidad 1');
  await teclear(nota(page), '77');
  // The session ends at the school while the page is open, so the page finds out with its next
  // request, the save.
  await terminarEnServidor(page, escuela);
  await guardar(page);
  await panel(page, 'Tu sesión expiró').getByRole('button', { name: 'Iniciar sesión' }).click();
  await entrar(page, 'docente', escuela.clave);
  await page.waitForURL('**/profesor/dashboard.html');
  // While the 77 waits on the first device another one saves 90 for the same student. Signing in
  // again must therefore bring back the draft but not send it unasked.
  const telefono = await entrarComo('docente');
  await abrirActividades(telefono);
  await calificar(telefono, 'Examen de la unidad 1');
  await teclear(nota(telefono), '90');
  await guardar(telefono);
  await expect(aviso(telefono, 'Se guardaron 1 calificaciones con éxito')).toBeVisible();
  await abrirActividades(page);
  await calificar(page, 'Examen de la unidad 1');
  await expect(nota(page)).toHaveValue('77');
  await guardar(page);
  const duda = panel(page, 'Se guardaron otras calificaciones');
  await expect(duda.getByRole('listitem')).toHaveText([/: guardada 90, aquí 77$/]);
  await duda.getByRole('button', { name: 'Conservar las guardadas' }).click();
  // With the 90 kept there is nothing left to send, and the toast says so instead of reporting a
  // save.
  await expect(aviso(page, 'Las calificaciones ya estaban guardadas')).toBeVisible();

  await page.goto(PAGINA);
  // The same for a final grade, this time with a look at the activities in between: there the
  // failed load offers the sign-in, and on the way back the 9 is still a draft to be saved.
  await teclear(page.locator('.tabla-notas .campo-nota').first(), '9');
  await terminarEnServidor(page, escuela);
  await vista(page, /Desglose de actividades/);
  await calificar(page, 'Examen de la unidad 1');
  await expect(aviso(page, 'Error al cargar alumnos').getByRole('button', { name: 'Iniciar sesión' })).toBeVisible();
  await vista(page, /Calificación rápida/);
  await page.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
  await expect(panel(page, 'Tu sesión expiró')).toContainText('Las encuentras en esta clase');
  await panel(page, 'Tu sesión expiró').getByRole('button', { name: 'Iniciar sesión' }).click();
  await page.waitForURL('**/profesor/login.html?*');
});
