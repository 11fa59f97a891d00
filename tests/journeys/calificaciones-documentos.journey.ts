/*
 * Covers the page where a teacher captures grades: import from a document, export and print, the
 * closing of the cycle, dictated remarks and the guided course. The locators at the top address a
 * student by place in the table, counted from 0, and `leerAlumnos` gives the names in that same
 * order, so both can be matched. Several checks look at the requests the server received as well
 * as at the screen, because what matters is whether a grade was sent, and in which order. Some
 * requests are aborted or held back to produce those moments.
 */
import { utils, write } from '@e965/xlsx';
import type { Page } from '@playwright/test';
import { recibirHoja } from './comun/hoja';
import { contarHojas } from './comun/papel';
import { retener } from './comun/retener';
import { teclear } from './comun/teclas';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

const PAGINA = '/profesor/captura-calificaciones.html';

const nota = (page: Page, lugar: number) => page.getByRole('textbox', { name: /^Calificación de/ }).nth(lugar);
const observacion = (page: Page, lugar: number) => page.getByRole('textbox', { name: /^Observaciones de/ }).nth(lugar);
const guardar = (page: Page) => page.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
const verSabana = (page: Page) => page.getByRole('tab', { name: 'Sábana y actas oficiales' }).click();

/** Reads name and control number of each student, in the order of the table. */
async function leerAlumnos(page: Page) {
  // The selector skips the nested initials and control spans, and the outer span's text holds the
  // name on its first line and the control number on its second. A missing line becomes an empty
  // string.
  const celdas = await page.locator('.tabla-notas td.name span:not(.iniciales, .control)').allInnerTexts();
  return celdas.map((celda) => celda.split('\n')).map(([nombre = '', control = '']) => ({ nombre, control }));
}

test('grades come from a document, each to its own student, and stay a draft', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await page.goto(PAGINA);
  await expect(nota(page, 0)).toBeVisible();
  const [primero, segundo, tercero] = await leerAlumnos(page);
  await teclear(nota(page, 0), '10'); // raised by hand: the document still has the old one
  const libro = utils.book_new();
  // A second sheet with another grade for the same student makes the choice of sheet matter: a 6
  // in the result would come from the wrong one.
  const anteriores = [
    ['Alumno', 'Calificación'],
    [primero?.nombre, 6],
  ];
  utils.book_append_sheet(libro, utils.aoa_to_sheet(anteriores), 'Parcial 1');
  // The control number decides whose grade it is. The 85 goes to the second student despite the
  // name "X", and the first gets the 90 from the row with the control number, not the 5 beside a
  // single word of the name. Grades over ten are brought to the scale of ten, so 85 becomes 8.5.
  // "pendiente" is no number and gives no grade.
  utils.book_append_sheet(
    libro,
    utils.aoa_to_sheet([
      ['2do parcial', 'Alumno', 'No. control', 'Observaciones', 'Promedio'],
      [5, primero?.nombre.split(' ')[0]],
      [85, 'X', segundo?.control, 'Mejora'],
      [90, '', primero?.control],
      ['pendiente', '', tercero?.control],
    ]),
    'Parcial 2',
  );
  await page.getByRole('button', { name: 'Importar con IA (Excel / PDF)' }).click();
  const dialogo = page.getByRole('dialog', { name: 'Importar calificaciones' });
  const elegir = dialogo.getByLabel('Documento con las calificaciones');
  // A file without a table comes first, to show that the dialog reports it and still accepts
  // another one.
  await elegir.setInputFiles({ name: 'vacío.csv', mimeType: 'text/csv', buffer: Buffer.from('Lista de útiles') });
  await expect(dialogo.getByRole('alert')).toContainText('no tiene una tabla con alumnos');
  const archivo = write(libro, { type: 'buffer', bookType: 'xlsx' });
  // The type is left empty, so the workbook has to be recognised without it.
  await elegir.setInputFiles({ name: 'notas.xlsx', mimeType: '', buffer: archivo });
  await dialogo.getByRole('button', { name: 'Parcial 2' }).click();
  await expect(dialogo.getByRole('listitem')).toContainText(['9.0 / 10', '8.5 / 10', 'Sin calificación']);
  await expect(dialogo).toContainText('Calificaciones de la columna “2do parcial”');
  await comprobarAccesibilidad(page);
  await dialogo.getByRole('button', { name: 'Aplicar calificaciones' }).click();

  await expect(nota(page, 0)).toHaveValue('9.0');
  // The imported 9.0 replaces the 10 typed by hand. A grade that goes down is applied, but the
  // teacher is told whose it was and what it was before.
  await expect(page.locator('.tesmor-toast', { hasText: 'Hay calificaciones que bajan' })).toContainText(
    `Antes tenían más: ${primero?.nombre} (10.0).`,
  );
  await expect(nota(page, 1)).toHaveValue('8.5');
  await expect(observacion(page, 1)).toHaveValue('Mejora');
  await expect(nota(page, 2)).toHaveValue('');
  await expect(page.locator('#estado-publicacion')).toHaveText('Cambios pendientes de guardar');
  await verSabana(page);
  await expect(page.locator('.tabla-sabana .final').first()).toHaveText('--');
  // Applying fills the fields and nothing more: no capture request has reached the server, and the
  // official sheet still shows "--".
  expect(escuela.peticiones.filter(({ camino }) => camino.endsWith('/captura'))).toEqual([]);
});

test('the sheet leaves as a spreadsheet and on paper, and the cycle closes once all grades have arrived', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  await teclear(nota(page, 0), '85');
  await observacion(page, 0).fill('Participa mucho en clase, entrega a tiempo y ayuda a sus compañeros.');
  // Makes the save fail as a lost connection would, so the grade goes into the offline queue. The
  // closing of the cycle further down needs it there.
  await page.route('**/api/calificaciones/captura', (ruta) => ruta.abort());
  await guardar(page);
  await page.getByRole('dialog', { name: 'Guardado en cola offline' }).getByRole('button').click();
  const [{ nombre, control } = { nombre: '', control: '' }] = await leerAlumnos(page);
  await observacion(page, 1).fill('Exenta'); // without a grade it can't be saved, and holds nothing up

  await verSabana(page);
  await expect(page.locator('.tabla-sabana tbody tr').first()).toContainText('8.5');
  await comprobarAccesibilidad(page);
  const hoja = await recibirHoja(page, () => page.getByRole('button', { name: 'Excel' }).click());
  expect(hoja.nombre).toBe('Calificaciones_Matemáticas III_Tercer Semestre A_Segundo parcial.xlsx');
  expect(hoja.filas[2]).toEqual([expect.stringMatching(/^Segundo parcial, .* 2026, Tercer Semestre A$/)]);
  expect(hoja.filas[3]?.slice(0, 3)).toEqual(['#', 'Nombre del alumno', 'No. control']);
  // The grade must be a number in the spreadsheet, not text; 8.5 is the 85 typed above. Rows count
  // from 0, so this is the first one below the headings.
  expect(hoja.filas[4]).toEqual([1, nombre, control, expect.any(Number), expect.any(Number), 8.5, 'Muy bien']);

  await page.getByRole('button', { name: 'Imprimir' }).click();
  await page.emulateMedia({ media: 'print' });
  // `innerText` leaves out what the print styles hide. The text must therefore begin with the
  // title of the record and end with the row of student 28, with no buttons or menus around them.
  const papel = await page.locator('body').innerText();
  expect(papel.trim()).toMatch(/^Acta de evaluación oficial de calificaciones\s+Materia: Matemáticas III/);
  expect(papel.trim().split('\n').at(-1)).toMatch(/^28\s/);
  expect(await contarHojas(page)).toBe(1); // the long remark leaves the names on one line
  await page.emulateMedia({ media: 'screen' });

  // Asks for the closing, confirms it and waits for the dialog with the given title. Its text is
  // read before the button dismisses it, and returned for the caller to check.
  const cerrar = async (titulo: string) => {
    await page.getByRole('button', { name: 'Cierre de ciclo' }).click();
    await page.getByRole('button', { name: 'Sí, cerrar ciclo' }).click();
    const dialogo = page.getByRole('dialog', { name: titulo });
    await expect(dialogo).toBeVisible();
    const texto = await dialogo.innerText();
    await dialogo.getByRole('button').click();
    return texto;
  };
  // The queued grade hasn't reached the server yet, so confirming leads to this notice instead of
  // closing the cycle.
  await cerrar('Hay calificaciones por enviar');
  await page.unroute('**/api/calificaciones/captura');
  // The order matters: the abort is lifted, then the hold and the wait for the request are set up,
  // and after that the event fires. Set up later, they could miss the request.
  const llega = await retener(page, '**/api/calificaciones/captura');
  const sale = page.waitForRequest('**/api/calificaciones/captura');
  // The browser itself never went offline here, so it wouldn't announce a return. The event is
  // sent by hand to start the queue.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await sale;
  // Not awaited on purpose. The closing waits for the held request, which `llega` releases two
  // lines below; awaiting it here would block the test for good.
  const cerrado = cerrar('Ciclo escolar cerrado');
  await expect(page.getByRole('button', { name: 'Cerrando ciclo...' })).toBeVisible();
  await llega();
  expect(await cerrado).toContain('para 28 alumnos');
  const llegaron = escuela.peticiones.map(({ camino }) => camino.split('/').at(-1) ?? '');
  // One capture, then the closing. The aborted attempt never left the browser, so it isn't among
  // the requests.
  expect(llegaron.filter((que) => /^(captura|cerrar-ciclo)$/.test(que))).toEqual(['captura', 'cerrar-ciclo']);

  // Who closes it while a grade is being saved reads first how that went.
  await page.getByRole('tab', { name: 'Calificación rápida de parcial' }).click();
  await teclear(nota(page, 0), '90');
  const contesta = await retener(page, '**/api/calificaciones/captura');
  await guardar(page);
  await verSabana(page);
  await page.getByRole('button', { name: 'Cierre de ciclo' }).click();
  // The question about closing must not appear yet. After the release, the result of the save
  // comes first, and the question follows once that is dismissed.
  await expect(page.getByRole('button', { name: 'Guardando calificaciones...' })).toBeVisible();
  await contesta();
  await page.getByRole('dialog', { name: 'Calificaciones publicadas' }).getByRole('button').click();
  await page.getByRole('dialog', { name: '¿Cerrar ciclo escolar?' }).getByRole('button', { name: 'Cancelar' }).click();

  await page.getByRole('button', { name: 'Filtros manuales avanzados' }).click();
  await page.getByRole('button', { name: 'Actualizar alumnos' }).click();
  await expect(page.getByRole('dialog', { name: 'Hay cambios sin guardar' })).toBeVisible(); // the remark isn't dropped in silence
});

test('remarks are dictated to the student whose microphone was pressed', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  // The substitute for speech recognition is set up before the page opens, so it's there when the
  // page's scripts run. `decir` then plays the part of the spoken words.
  const { decir } = await oirConSustituto(page);
  await page.goto(PAGINA);
  const microfono = (lugar: number) => page.getByRole('button', { name: /^Dictar nota por voz/ }).nth(lugar);
  await observacion(page, 0).fill('Participa. ');
  await microfono(0).click();
  await expect(microfono(0)).toHaveAttribute('aria-pressed', 'true');
  await decir('Entrega a tiempo');
  // Dictation adds to what was typed, and the space already at the end isn't doubled.
  await expect(observacion(page, 0)).toHaveValue('Participa. Entrega a tiempo');
  await microfono(1).click();
  // Starting the second microphone releases the first, so the next words go to the second student.
  // Pressing an active microphone again stops it.
  await expect(microfono(0)).toHaveAttribute('aria-pressed', 'false');
  await decir('Llega tarde');
  await expect(observacion(page, 1)).toHaveValue('Llega tarde');
  await microfono(1).click();
  await expect(microfono(1)).toHaveAttribute('aria-pressed', 'false');
});

test('the course opens by itself where the teacher wants it, and leads to the choice of a class', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  // Opened and steered with Enter, to show that the keyboard is enough. From step 4, one step back
  // gives 3 of 5.
  await page.getByRole('button', { name: 'Minicurso guiado' }).press('Enter');
  const curso = page.getByRole('dialog', { name: 'Minicurso guiado' });
  await curso.getByRole('button', { name: '4 Calificar' }).press('Enter');
  await curso.getByRole('button', { name: 'Anterior' }).click();
  await expect(curso).toContainText('Paso 3 de 5');
  await curso.getByLabel('Abrir este minicurso cada vez que entre a la página').check();
  await page.reload();
  // The choice outlives the reload and the course opens without a click, but at step 1, not at
  // step 3 where it was left.
  await expect(curso).toContainText('Paso 1 de 5');
  await comprobarAccesibilidad(page);
  await curso.getByRole('button', { name: 'Ir a filtros de clase' }).click();
  // Focus lands on the field the teacher needs next, so keyboard users can go straight on to
  // choosing a class.
  await expect(page.getByLabel('Materia asignada')).toBeFocused();
});
