/*
 * Plays a teacher who types final grades on the capture page, in a browser against a local school
 * server, and checks what the page shows as well as which requests the server has recorded. The
 * helpers find fields, toasts and class cards, press the save button and answer dialogs. Tests
 * sign in through entrarComo and steer the school from the side: they change periods and grades in
 * its tienda, hold requests back with retener, or have them fail through fallar and estorbar. A
 * hold or a fault has to be in place before the click that sends the request.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Periodo } from '../../local-server/modelo/horarios';
import type { Alumno } from '../../local-server/modelo/tipos';
import { claveCalificacion } from '../../local-server/tienda/calificaciones';
import { trasladar } from '../../local-server/tienda/personas/padron';
import type { Tienda } from '../../local-server/tienda/tienda';
import { abrirClase } from './comun/pase-lista';
import { retener } from './comun/retener';
import { teclear } from './comun/teclas';
import { prepararEspacio } from './dias/estorbos';
import { expect, test } from './journey';
import { ocultar, terminarEnServidor } from './persona';

const PAGINA = '/profesor/captura-calificaciones.html';

const estado = (page: Page) => page.locator('#estado-publicacion');
/**
 * The anchor leaves out the fields for remarks, whose names begin with "Observaciones de". So
 * nth(1) is the second student's grade, and a count of 28 means a whole class is on the page. A
 * locator is looked up anew at each use, so it still holds after a reload.
 */
const notas = (page: Page) => page.getByRole('textbox', { name: /^Calificación de/ });
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
/**
 * Two filters, since the letter of a group alone is not enough: there is a group A in "Tercer" and
 * one in "Primer".
 */
const clase = (page: Page, grupo: string, grado = 'Tercer') =>
  page.locator('.clase-card', { hasText: `Grupo ${grupo}` }).filter({ hasText: grado });
/**
 * Resolves with the click, not with the publication. Whoever calls it has to wait for the dialog,
 * the toast or the recorded request that follows.
 */
const guardar = (page: Page) => page.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();

/**
 * Waits for the dialog and presses one of its buttons, which most often closes it; what it says
 * has to be checked before. A string name matches in part, so a title may be cut short.
 */
async function leer(page: Page, titulo: string, boton: string) {
  const dialogo = page.getByRole('dialog', { name: titulo });
  await expect(dialogo).toBeVisible();
  await dialogo.getByRole('button', { name: boton }).click();
}

/** Says of which period the grades are, where nobody else can know. */
const elegirPeriodo = (page: Page, periodo: string) => leer(page, '¿De qué periodo son estas calificaciones?', periodo);

/** Has the device send what waits, once it sends nothing: the school may have refused that a moment ago. */
async function enviarLoQueEspera(page: Page) {
  // Where TesmorOffline is not there yet, the comparison gives undefined === false, so the wait
  // goes on until the script has loaded and rests.
  await page.waitForFunction(() => window.TesmorOffline?.Sync.isSyncing === false);
  await page.evaluate(() => window.TesmorOffline?.sincronizar());
}

/**
 * Looks in the server's log, which keeps requests in the order they came, also those that estorbar
 * answers with an error. Hence [0] is the first one sent and at(-1) the latest.
 */
const enviadas = ({ peticiones }: ServidorLocal, que: string) =>
  peticiones.filter(({ metodo, camino }) => metodo === 'POST' && camino === `/api/calificaciones/${que}`);

/**
 * Hands out the tienda's own period objects, not copies: a test that sets segundo.Estado changes
 * what the school answers from then on.
 */
function periodosAbiertos({ escuelas }: ServidorLocal) {
  const { tienda } = escuelas.cuenta('docente', 'orvic318');
  // Goes by the order of the list: the first two periods that are not closed count as the second
  // and the third.
  const [segundo, tercero] = tienda.periodos.filter(({ Estado }) => Estado !== 'CERRADO');
  if (!segundo || !tercero) throw new Error('the year has no more periods');
  return { tienda, segundo, tercero };
}

/** Has a group's first students graded in a period, or all. */
function publicadas(tienda: Tienda, Id_Grupo: string, { Id_Periodo }: Periodo, cuantas?: number) {
  // Finds the subject and takes its id in one go: a subject with another name becomes an empty
  // list, which flatMap drops.
  const [Id_Materia = ''] = [...tienda.materias.values()].flatMap((una) =>
    una.Nombre_Materia === 'Matemáticas III' ? una.Id_Materia : [],
  );
  // Without cuantas the slice ends at undefined and takes the whole group; with 27 it leaves out
  // the students after the 27th.
  for (const { Id_Alumnado } of tienda.alumnosDe({ Id_Grado: '3', Id_Grupo, Id_Turno: 'MAT' }).slice(0, cuantas)) {
    const suya = { Id_Alumnado, Id_Materia, Id_Periodo };
    // Everyone gets the same 6, so that a test can tell a planted grade, shown as "6.0", from one
    // that was typed.
    const nota = { ...suya, Calificacion_Final: 6, Observaciones: '', criterios: null, consolidada: true };
    // Goes straight into the tienda, past the API: no POST is recorded, and the counts of enviadas
    // stay those of the page. The key is made of student, subject and period, so a second call
    // replaces grades instead of adding them.
    tienda.calificaciones.set(claveCalificacion(suya), nota);
  }
}

test.describe('final grades', () => {
  // One long way at phone size: typing by keys, leaving and coming back, two kinds of doubtful
  // input, publication, and at last the student's file on another page. Each part builds on the
  // values the one before has left in the fields.
  test('are typed one after the other, outlive the page, and reach the report cards', async ({
    entrarComo,
    escuela,
    comprobarAccesibilidad,
  }) => {
    const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
    await page.goto(PAGINA);
    await expect(page.getByText('Segundo parcial', { exact: true }).filter({ visible: true })).toBeVisible();
    await expect(clase(page, 'A')).toHaveAttribute('aria-pressed', 'true');
    // One click is enough for two students: Enter moves on to the next row, so 9 belongs to the
    // first and 8 to the second.
    await notas(page).first().click();
    await page.keyboard.type('9');
    await page.keyboard.press('Enter');
    await page.keyboard.type('8');
    await page.keyboard.press('Enter');
    await notas(page).nth(1).click();
    await notas(page).nth(1).click();
    await page.keyboard.press('Tab');
    // The 8 gives way to 85, a mark out of a hundred. It stands as typed while it is a draft,
    // travels as 85, and reads 8.5 once it is published.
    await teclear(notas(page).nth(1), '85');
    await page
      .getByRole('textbox', { name: /^Observaciones de/ })
      .first()
      .fill('Participa mucho');
    await expect(estado(page)).toHaveText('Cambios pendientes de guardar');
    await comprobarAccesibilidad(page);

    // Nothing has been saved so far. That 85 is there on return shows that the draft is kept
    // outside the page, with the text as it was typed.
    await page.goto('/profesor/dashboard.html');
    await page.goto(PAGINA);
    await expect(notas(page).nth(1)).toHaveValue('85');
    await expect(estado(page)).toHaveText('Cambios pendientes de guardar');
    // A word is no grade: the save stops with a toast. The next try stops for another reason,
    // numbers that are valid but doubtful.
    await teclear(notas(page).nth(2), 'ocho');
    await guardar(page);
    await expect(aviso(page, 'Revisa las calificaciones marcadas')).toBeVisible();
    await teclear(notas(page).nth(2), '10.5');
    await teclear(notas(page).nth(3), '1');
    await guardar(page);
    const duda = page.getByRole('dialog', { name: '¿Son correctas estas calificaciones?' });
    // Above ten a grade is read out of a hundred, so 10.5 becomes 1.05 and is shown as 1.1, while
    // 1 stays 1.0. The array asks for exactly these two entries in this order; 9 and 85 raise no
    // doubt.
    await expect(duda.getByRole('listitem')).toHaveText([/^[^:]+ [^:]+: 10\.5 sería 1\.1$/, /: 1 sería 1\.0$/]);
    await duda.getByRole('button', { name: 'Corregir' }).click();
    // Correcting leads to the first of the doubtful fields. The empty list below proves that
    // neither attempt has reached the school.
    await expect(notas(page).nth(2)).toBeFocused();
    expect(enviadas(escuela, 'captura')).toEqual([]);
    // With the third and fourth fields empty two grades are left, hence 2/28 after publication.
    for (const lugar of [2, 3]) await notas(page).nth(lugar).fill('');
    await guardar(page);
    await leer(page, 'Calificaciones publicadas', 'Aceptar');
    await expect(estado(page)).toHaveText('Publicado en boletas (2/28)');
    await expect(notas(page).nth(1)).toHaveValue('8.5');
    // Other keys of the body are ignored, but the list must have exactly two entries, so empty
    // rows are not sent. The first student's remark goes with the grade, and one that is missing
    // goes as null.
    expect(enviadas(escuela, 'captura')[0]?.cuerpo).toMatchObject({
      idGrupo: '3-A-MAT',
      calificaciones: [
        { calificacionFinal: 9, observaciones: 'Participa mucho' },
        { calificacionFinal: 85, observaciones: null },
      ],
    });

    // Picks the second student, the one with 8.5, and reads the name without initials and control.
    // Digits at its end are cut off before it is looked up in the roll.
    const nombre = await page.locator('.tabla-notas td.name span:not(.iniciales, .control)').nth(1).textContent();
    await page.goto('/profesor/pase-lista.html');
    await abrirClase(page);
    await page
      .locator('.alumno-row', { hasText: nombre?.replace(/\d+$/, '') ?? '' })
      .locator('.alumno-nombre')
      .click();
    const expediente = page.getByRole('dialog', { name: 'Expediente 360°' });
    await expediente.getByRole('tab', { name: 'Notas' }).click();
    await expect(expediente).toContainText('8.5');
  });

  // The refusal must lose nothing and leave nothing behind: the typed 10 stays in its field, and
  // no badge counts it among the grades that still wait to be sent.
  test('are refused for a closed period, and stay to be corrected', async ({ entrarComo }) => {
    const page = await entrarComo('docente');
    await page.goto(PAGINA);
    await page.getByRole('button', { name: 'Filtros manuales avanzados' }).click();
    await page.getByLabel('Periodo escolar').selectOption({ label: 'Primer parcial' });
    await expect(estado(page)).toHaveText('Publicado en boletas (28/28)');
    await teclear(notas(page).first(), '10');
    await guardar(page);
    const error = page.getByRole('dialog', { name: 'Error al publicar' });
    await expect(error).toContainText('El periodo Primer parcial ya está cerrado.');
    await error.getByRole('button').click();
    await expect(notas(page).first()).toHaveValue('10');
    await expect(page.locator('.tabbar-badge').filter({ visible: true })).toHaveCount(0);
  });

  test("wait for the period where none is running: the teacher sees where to choose it, and which is this year's", async ({
    entrarComo,
    escuela,
  }) => {
    const { tienda } = escuela.escuelas.cuenta('docente', 'orvic318');
    // Gives last year's periods the same names as this year's, with ids of their own and a start
    // in September 2025, so that just the date in the label tells them apart.
    const deAntes = tienda.periodos.map((uno) => ({
      ...uno,
      Id_Periodo: tienda.nuevoId(),
      Fecha_Inicio: '2025-09-01',
    }));
    // With no period ACTIVO the page can't choose one by itself. All this happens before the
    // teacher opens the page, which thus meets the school in that state.
    for (const periodo of tienda.periodos) if (periodo.Estado === 'ACTIVO') periodo.Estado = 'CERRADO';
    tienda.periodos.push(...deAntes.map((uno) => ({ ...uno, Estado: 'CERRADO' as const })));
    const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
    await page.goto(PAGINA);
    const periodos = page.getByLabel('Periodo escolar');
    // Two options bear the name, and their order counts: this year's comes first, the one from
    // 2025 after it.
    await expect(periodos.getByText('Segundo parcial')).toHaveText([/^Segundo parcial \(.+ 2026\)$/, /\(sep 2025\)$/]);
    await periodos.selectOption({ index: 2 });
    await expect(notas(page)).toHaveCount(28);
    // Empties the tienda's own list in place. After the reload there is nothing to choose from,
    // and the page has to say who can help.
    tienda.periodos.length = 0;
    await page.reload();
    await expect(page.getByText('pide a control escolar que cree el primero')).toBeVisible();
  });

  // Follows grades over the change of period: the page moves to the new one by itself, but asks
  // where the grades belong while the one before still takes them. Later the test closes and
  // reopens that period while the teacher works.
  test('typed on the first day of a new period reach the one before, which still takes them', async ({
    entrarComo,
    escuela,
  }) => {
    const { tienda, segundo, tercero } = periodosAbiertos(escuela);
    const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
    await page.goto(PAGINA);
    await teclear(notas(page).first(), '9');
    await guardar(page);
    await leer(page, 'Calificaciones publicadas', 'Aceptar');
    // From here on both periods take grades: the second ends today and is in capture, the third
    // starts today. The 9 that was just published remains in the second.
    Object.assign(segundo, { Estado: 'EN_CAPTURA', Fecha_Fin: tienda.reloj.hoy() });
    Object.assign(tercero, { Estado: 'ACTIVO', Fecha_Inicio: tienda.reloj.hoy() });
    const llega = await retener(page, '**/api/calificaciones/periodos'); // the phone remembers the period before
    await page.goto(PAGINA);
    // Another class is chosen before the list of periods has arrived. When it does, the period has
    // to change and the choice of class has to stay.
    await clase(page, 'B').click();
    await expect(page.locator('#parcial-en-captura')).toHaveText('Segundo parcial');
    await llega();
    await expect(page.locator('#parcial-en-captura')).toHaveText('Tercer parcial');
    await expect(clase(page, 'B')).toHaveAttribute('aria-pressed', 'true');

    await page.goto(PAGINA);
    // Of 28 students one has the 9 from before, so 27 are still without a grade in the second
    // period.
    await expect(page.getByText('todavía recibe calificaciones. Sin calificar: 27 alumnos.')).toBeVisible();
    await page.getByRole('button', { name: 'Asignar nota a todos...' }).click();
    await page.getByRole('dialog').getByRole('textbox').fill('8');
    await page.keyboard.press('Enter');
    // Leaves 27 grades of 8 and, in the last row, a remark without a grade. Both have to come
    // along when the period changes later on.
    await notas(page).last().fill('');
    await page
      .getByRole('textbox', { name: /^Observaciones de/ })
      .last()
      .fill('Exenta');
    // Saves by key, not by mouse, so that the keys pressed next go to wherever the dialog puts the
    // focus.
    await page.getByRole('button', { name: 'Guardar y publicar en boletas' }).focus();
    await page.keyboard.press('Enter');
    const pregunta = page.getByRole('dialog', { name: '¿De qué periodo son estas calificaciones?' });
    // The focus rests on a sentence, not on a button. Enter or the space bar, pressed out of
    // habit, would otherwise choose a period.
    await expect(pregunta.getByText('Se publican ahí en cuanto elijas.')).toBeFocused();
    for (const tecla of ['Enter', 'Space', 'Enter']) await page.keyboard.press(tecla); // whoever doesn't read decides nothing
    // The same 27 grades count differently for each period: in the second one student has a 9
    // already, which makes 26 new and 1 replaced, while the third has none, so all 27 are new.
    await expect(pregunta.getByRole('button')).toHaveText([
      /^\s*Segundo parcial26 nuevas, reemplaza 1 que ya había$/,
      /^\s*Tercer parcial27 nuevas$/,
      'Cancelar',
    ]);
    await page.keyboard.press('Escape');
    await expect(pregunta).toHaveCount(0);
    await expect(page.locator('#parcial-en-captura')).toHaveText('Tercer parcial');
    await expect(notas(page).nth(26)).toHaveValue('8.0');
    // Still the one publication from the start: cancelling has sent nothing, and the grades stay
    // under the third period.
    expect(enviadas(escuela, 'captura')).toHaveLength(1);
    // Holds back the activities of the period the page is about to turn to. They arrive after the
    // publication and must wipe out neither the grades nor the remark that could not be sent.
    const llegaElPeriodo = await retener(page, `**/api/calificaciones/actividades?*idPeriodo=${segundo.Id_Periodo}*`);
    await guardar(page);
    await elegirPeriodo(page, 'Segundo parcial');
    await leer(page, 'Calificaciones publicadas', 'Aceptar');
    await expect(page.locator('#parcial-en-captura')).toHaveText('Segundo parcial');
    await llegaElPeriodo();
    await expect(notas(page).nth(26)).toHaveValue('8.0');
    await expect(page.getByRole('textbox', { name: /^Observaciones de/ }).last()).toHaveValue('Exenta');

    await page.goto(PAGINA);
    // The one student left is the last, whose field was emptied above.
    await expect(page.getByText('todavía recibe calificaciones. Sin calificar: 1 alumno.')).toBeVisible();
    await expect(notas(page).first()).toHaveValue('');
    // Two single saves in the third period. The question comes with the first of them; the second
    // is published there without asking again.
    for (const [lugar, nota] of ['7', '8'].entries()) {
      await teclear(notas(page).nth(lugar), nota);
      await guardar(page);
      if (!lugar) await elegirPeriodo(page, 'Tercer parcial');
      await leer(page, 'Calificaciones publicadas', 'Aceptar');
    }
    const periodos = enviadas(escuela, 'captura').map(({ cuerpo }) => (cuerpo as { idPeriodo: number }).idPeriodo);
    // Four publications in all: the 9 and the 27 grades went to the second period, the 7 and the 8
    // to the third.
    expect(periodos).toEqual([segundo, segundo, tercero, tercero].map(({ Id_Periodo }) => Id_Periodo));
    await page.getByRole('button', { name: 'Ir a Segundo parcial' }).click();
    // The 8 given to all has replaced the first student's 9.
    await expect(notas(page).first()).toHaveValue('8.0');

    const sigueAbierto = page.getByText('Segundo parcial todavía recibe calificaciones');
    for (const [Estado, veces] of [
      ['EN_CAPTURA', 1],
      ['CERRADO', 0],
    ] as const) {
      segundo.Estado = Estado;
      await page.goto(PAGINA);
      // Wait for the 7.0 of the third period first: on a page that is still loading, a count of 0
      // would pass at once and prove nothing.
      await expect(notas(page).first()).toHaveValue('7.0');
      await expect(sigueAbierto).toHaveCount(veces);
    }

    // Where all were graded, a correction that is typed in the new period reaches the one before, too.
    publicadas(tienda, 'B', segundo);
    await clase(page, 'B').click();
    await expect(notas(page).first()).toHaveValue('');
    // The loop has left the second period closed, so the hint is away; the button that leads to
    // its grades remains.
    await expect(sigueAbierto).toHaveCount(0);
    await expect(page.getByRole('button', { name: 'Ir a Segundo parcial' })).toBeVisible(); // nobody takes those for lost
    await teclear(notas(page).first(), '10');
    // Changes the school under an open page. Without a reload the page has to learn while saving
    // that the second period takes grades again.
    segundo.Estado = 'EN_CAPTURA'; // she has called the office, and goes on where she was
    await guardar(page);
    await elegirPeriodo(page, 'Segundo parcial');
    await leer(page, 'Calificaciones publicadas', 'Aceptar');
    // The planted 6.0 of the second student is untouched: one grade was typed, and one is sent.
    await expect(notas(page).nth(1)).toHaveValue('6.0');
    await expect(notas(page).first()).toHaveValue('10.0');
    expect(enviadas(escuela, 'captura').at(-1)?.cuerpo).toMatchObject({
      idPeriodo: segundo.Id_Periodo,
      calificaciones: [{ calificacionFinal: 10 }],
    });
  });

  test('typed weeks into a period are its own, unless most of them lack in the one before', async ({
    entrarComo,
    escuela,
  }) => {
    const { tienda, segundo, tercero } = periodosAbiertos(escuela);
    segundo.Estado = 'EN_CAPTURA';
    Object.assign(tercero, { Estado: 'ACTIVO', Fecha_Inicio: '2026-09-07' });
    // In group A 27 of 28 have a grade in the second period, so the new ones go to the third
    // without a question. In group B 23 of 28 lack one, and there the page asks.
    publicadas(tienda, 'A', segundo, 27); // one has come later
    publicadas(tienda, 'B', segundo, 5);
    const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
    await page.goto(PAGINA);
    for (const [grupo, publicado] of [
      ['A', '28 calificaciones de Tercer parcial'],
      ['B', '23 calificaciones de Segundo parcial'],
    ] as const) {
      await clase(page, grupo).click();
      // Both waits are needed before typing: the card shows which class is chosen, the 28 fields
      // that a class is there to be filled.
      await expect(clase(page, grupo)).toHaveAttribute('aria-pressed', 'true');
      await expect(notas(page)).toHaveCount(28);
      await page.getByRole('button', { name: 'Asignar nota a todos...' }).click();
      await page.getByRole('dialog').getByRole('textbox').fill('8');
      await page.keyboard.press('Enter');
      // Spares the five students who have their grade in the second period already: 28 less 5
      // gives the 23 of the message.
      if (grupo === 'B') for (const lugar of [0, 1, 2, 3, 4]) await notas(page).nth(lugar).fill('');
      await guardar(page);
      if (grupo === 'B') await elegirPeriodo(page, 'Segundo parcial');
      await expect(page.getByRole('dialog', { name: 'Calificaciones publicadas' })).toContainText(publicado);
      await leer(page, 'Calificaciones publicadas', 'Aceptar');
    }
  });

  // Between two classes the table is taken away, so that nothing can be typed or saved under the
  // wrong name. The 7 typed for the first class stays a draft there.
  test('of one class never stand under the name of another', async ({ entrarComo, escuela }) => {
    const page = await entrarComo('docente');
    await page.goto(PAGINA);
    await teclear(notas(page).first(), '7');
    const message = 'Inténtalo más tarde.';
    escuela.fallar({ metodo: 'GET', ruta: '/api/calificaciones/grupo', estado: 500, cuerpo: { message } });
    // The hold keeps the request for group B on its way for a while, and once it is let go the
    // school answers with the 500 set up above. Both the waiting and the failure can thus be
    // looked at.
    const llega = await retener(page, '**/api/calificaciones/grupo?*idGrupo=3-B*');
    await clase(page, 'B').click();
    await expect(page.locator('.tabla-notas')).toHaveCount(0);
    // Saves while no class is loaded: the page asks for a selection, and the 7 of group A must not
    // go out in the meantime.
    await guardar(page);
    await expect(aviso(page, 'Selecciona periodo, materia y grupo')).toBeVisible();
    await llega();
    await expect(page.getByRole('alert').filter({ hasText: message }).first()).toBeVisible();
    await expect(page.locator('.tabla-notas')).toHaveCount(0);
    expect(enviadas(escuela, 'captura')).toEqual([]);

    // The group with the same letter in another grade starts empty; the 7 is found again just
    // where it was typed.
    await clase(page, 'A', 'Primer').click();
    await expect(notas(page).first()).toHaveValue('');
    await clase(page, 'A').click();
    await expect(notas(page).first()).toHaveValue('7');

    // With the session ended the class can't be fetched. It was opened a moment ago, so its copy
    // on the device is shown, and the toast says so.
    await terminarEnServidor(page, escuela);
    await clase(page, 'A', 'Primer').click();
    await expect(aviso(page, 'de caché local')).toBeVisible();
    await expect(notas(page).first()).toBeVisible();
  });
});

test.describe('without a network', () => {
  // Without the network the page itself has to come from a service worker, which these tests
  // therefore allow.
  test.use({ serviceWorkers: 'allow' });

  test('grades wait on the device, and publish themselves once', async ({ entrarComo, escuela }) => {
    const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
    await page.goto(PAGINA);
    await expect(notas(page)).toHaveCount(28);
    // Going offline before the worker is ready could leave the reload below with nothing to load.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await page.context().setOffline(true);
    await page.reload();
    await expect(aviso(page, 'Cargados 28 alumnos (modo offline)')).toBeVisible();
    // A decimal comma is taken, too: after the reload the field reads 8.5.
    await teclear(notas(page).first(), '8,5');
    await guardar(page);
    await leer(page, 'Guardado en modo offline', 'Entendido');
    await expect(estado(page)).toHaveText('Borrador / pendiente de publicar');
    await expect(page.getByRole('link', { name: /Calificar/ }).locator('.tabbar-badge')).toHaveText('1');
    await page.reload();
    await expect(notas(page).first()).toHaveValue('8.5');

    let falla = true;
    // Lets the grades in but refuses their publication, which is a request of its own. The handler
    // reads falla at each request, so setting it to false is enough to mend the school.
    escuela.estorbar(({ camino }) =>
      falla && camino.endsWith('consolidar-periodo') ? { estado: 500, cuerpo: { success: false } } : undefined,
    );
    await page.context().setOffline(false);
    // Asks for more than none, not for exactly one, since the page may try again by itself before
    // the test looks.
    await expect.poll(() => enviadas(escuela, 'consolidar-periodo').length).toBeGreaterThan(0);
    await expect(estado(page)).toHaveText('Borrador / pendiente de publicar');
    falla = false;
    const forzar = page.getByRole('button', { name: 'Forzar sincronización ahora' });
    await forzar.click({ timeout: 5000 }).catch(() => {}); // it is away while the page tries again by itself
    await expect(estado(page)).toHaveText('Publicado en boletas (1/28)');
    // The repeated attempts concern the publication; the grades themselves have been sent once.
    expect(enviadas(escuela, 'captura')).toHaveLength(1);
  });
});

// The same failure with the network up: the grades have arrived, the publication has not, and the
// dialog must not claim it. The next sync makes up for it without another press on the save
// button.
test('grades that could not be published say so, and follow by themselves', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  await teclear(notas(page).first(), '9');
  let falla = true;
  escuela.estorbar(({ camino }) =>
    falla && camino.endsWith('consolidar-periodo') ? { estado: 500, cuerpo: { success: false } } : undefined,
  );
  await guardar(page);
  await leer(page, 'Calificaciones guardadas, sin publicar', 'Entendido');
  await expect(estado(page)).toHaveText('Borrador / pendiente de publicar');
  falla = false;
  await enviarLoQueEspera(page);
  await expect(estado(page)).toHaveText('Publicado en boletas (1/28)');
});

// Two devices of one teacher, of which the computer stays open with old values. A save there may
// change what was written there and nothing else, and where both have written the same grade the
// teacher decides.
test('a page left open for hours sends only what was written in it, and shows what others have corrected', async ({
  entrarComo,
  escuela,
}) => {
  const computadora = await entrarComo('docente');
  await computadora.goto(PAGINA);
  await teclear(notas(computadora).first(), '6');
  await guardar(computadora);
  await leer(computadora, 'Calificaciones publicadas', 'Aceptar');

  const telefono = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await telefono.goto(PAGINA);
  await expect(notas(telefono).first()).toHaveValue('6.0');
  await teclear(notas(telefono).first(), '9');
  await guardar(telefono);
  await leer(telefono, 'Calificaciones publicadas', 'Aceptar');

  // The phone's 9 has not got here yet. The remark below is thus written next to a 6 that is out
  // of date.
  await expect(notas(computadora).first()).toHaveValue('6.0');
  const observaciones = computadora.getByRole('textbox', { name: /^Observaciones de/ });
  await observaciones.first().fill('Mejoró');
  await teclear(notas(computadora).nth(1), '7');
  await observaciones.nth(2).fill('Falta un trabajo');
  await guardar(computadora);
  const dicho = computadora.getByRole('dialog', { name: 'Calificaciones publicadas' });
  await expect(dicho).toContainText('Una observación se envía junto con la calificación, que aún les falta a:');
  await dicho.getByRole('button', { name: 'Aceptar' }).click();
  await expect(notas(computadora).first()).toHaveValue('9.0');
  // The first entry carries the phone's 9 along with the new remark, not the 6 the page was
  // showing. The third student is missing from the list, for a remark without a grade can't be
  // sent.
  expect(enviadas(escuela, 'captura').at(-1)?.cuerpo).toMatchObject({
    calificaciones: [
      { calificacionFinal: 9, observaciones: 'Mejoró' },
      { calificacionFinal: 7, observaciones: null },
    ],
  });

  await observaciones.nth(2).fill('');
  // An emptied field does not delete a published grade: the row says that it keeps 9.0, there is
  // nothing to save, and the 9.0 comes back.
  await notas(computadora).first().fill('');
  await expect(computadora.locator('.tabla-notas .nivel').first()).toHaveText('Conserva 9.0');
  await guardar(computadora);
  await leer(computadora, 'No hay notas para guardar', 'Aceptar');
  await expect(notas(computadora).first()).toHaveValue('9.0');

  // What was typed here and left unsaved does not undo in silence what the phone has saved since.
  await teclear(notas(computadora).first(), '5');
  await teclear(notas(telefono).first(), '10');
  await guardar(telefono);
  await leer(telefono, 'Calificaciones publicadas', 'Aceptar');
  await computadora.reload();
  await expect(notas(computadora).first()).toHaveValue('5');
  await guardar(computadora);
  const duda = computadora.getByRole('dialog', { name: 'Se guardaron otras calificaciones' });
  // The draft was begun over a 9, and the school has a 10 now. That difference brings up the
  // question, also after a reload.
  await expect(duda.getByRole('listitem')).toHaveText([/: guardada 10\.0, aquí 5\.0$/]);
  await duda.getByRole('button', { name: 'Conservar las guardadas' }).click();
  await leer(computadora, 'Calificaciones publicadas', 'Aceptar');
  await expect(notas(computadora).first()).toHaveValue('10.0');

  // Neither does it where the page was never left; and whoever comes back to it sees what the phone has saved.
  await teclear(notas(computadora).first(), '5');
  // Two ways in which an open page hears of the phone's grades: a save that is broken off to look
  // them over, and the return to the page. Each round uses another grade, so the second can't pass
  // on what the first has left.
  for (const [nota, seguir] of [
    ['8', () => guardar(computadora).then(() => duda.getByRole('button', { name: 'Revisarlas' }).click())],
    ['9', () => ocultar(computadora, false)],
  ] as const) {
    await teclear(notas(telefono).first(), nota);
    // The fourth student is the control: nothing was typed for that one here, so the phone's grade
    // has to appear, while the 5 in the first row is not given up.
    await teclear(notas(telefono).nth(3), nota);
    await guardar(telefono);
    await leer(telefono, 'Calificaciones publicadas', 'Aceptar');
    await seguir();
    await expect(notas(computadora).nth(3)).toHaveValue(`${nota}.0`);
  }
  await guardar(computadora);
  // The question names the latest of the phone's grades, 9.0 and not the 8.0 of the first round.
  await expect(duda.getByRole('listitem')).toHaveText([/: guardada 9\.0, aquí 5\.0$/]);
  await duda.getByRole('button', { name: 'Publicar las de aquí' }).click();
  await leer(computadora, 'Calificaciones publicadas', 'Aceptar');
  await expect(notas(computadora).first()).toHaveValue('5.0');
});

test('the grade of a student who has just left the group stays written, and its teacher reads so', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', { viewport: { width: 390, height: 740 } });
  await page.goto(PAGINA);
  await teclear(notas(page).first(), '9');
  await teclear(notas(page).nth(1), '8');
  const { tienda } = periodosAbiertos(escuela);
  const [seVa] = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' }) as [Alumno];
  // The student changes groups at the school while the page still lists him, with a grade typed
  // but not sent.
  trasladar(tienda, seVa, { Id_Grupo: 'C' });
  await guardar(page);
  const dicho = page.getByRole('dialog', { name: 'Calificaciones publicadas' });
  await expect(dicho).toContainText(
    `No se publicó la calificación de quien ya no está en el grupo: ${seVa.Nombre_Completo}.`,
  );
  await dicho.getByRole('button', { name: 'Aceptar' }).click();
  // He is gone from the table, so the second student's 8.0 has moved up into the first row.
  await expect(notas(page).first()).toHaveValue('8.0');
  trasladar(tienda, seVa, { Id_Grupo: 'A' });
  await page.reload();
  // Reads "9" and not "9.0": it is the draft as typed, which has waited for him and was not
  // published meanwhile.
  await expect(notas(page).first()).toHaveValue('9');
});

test('a phone that had no network shows what the computer has graded as soon as it is back', async ({
  entrarComo,
  escuela,
}) => {
  const telefono = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await telefono.goto(PAGINA);
  await expect(notas(telefono)).toHaveCount(28);
  // The request for the class gets lost, so the phone shows its own copy without the browser being
  // offline.
  escuela.fallar({ metodo: 'GET', ruta: '/api/calificaciones/grupo', perder: 'peticion' });
  await telefono.reload();
  await expect(aviso(telefono, 'de caché local')).toBeVisible();

  const computadora = await entrarComo('docente');
  await computadora.goto(PAGINA);
  await teclear(notas(computadora).first(), '9');
  await guardar(computadora);
  await leer(computadora, 'Calificaciones publicadas', 'Aceptar');
  // As the browser itself was not cut off, the event that tells of the network's return is sent by
  // hand.
  await telefono.evaluate(() => dispatchEvent(new Event('online')));
  await expect(notas(telefono).first()).toHaveValue('9.0');
});

test('on a full device a grade that was not saved yields to the one that another tab has saved since', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await prepararEspacio(page.context());
  await page.goto(PAGINA);
  await expect(notas(page).first()).toBeVisible();
  // The flag is set once the class is loaded, and on this window alone; the tab opened below has a
  // window of its own.
  await page.evaluate(() => void Reflect.set(window, 'lleno', true));
  await teclear(notas(page).first(), '7');
  await teclear(notas(page).nth(1), '8');
  const otra = await page.context().newPage();
  await otra.goto(PAGINA);
  await teclear(notas(otra).first(), '9');
  await guardar(otra);
  await leer(otra, 'Calificaciones publicadas', 'Aceptar');
  await guardar(page);
  await leer(page, 'Calificaciones publicadas', 'Aceptar');
  // The other tab saved first, with the 9. This page then sends the 8 alone: its 7 for the same
  // student was not saved and has to yield.
  const [primera, segunda] = enviadas(escuela, 'captura').map(({ cuerpo }) => cuerpo);
  expect(primera).toMatchObject({ calificaciones: [{ calificacionFinal: 9 }] });
  expect(segunda).toMatchObject({ calificaciones: [{ calificacionFinal: 8 }] });
});

test('grades whose page was closed before their publication are published by the next one', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  await teclear(notas(page).first(), '9');
  let caido = true;
  escuela.estorbar(({ camino }) =>
    caido && camino.endsWith('consolidar-periodo') ? { estado: 500, cuerpo: { success: false } } : undefined,
  );
  // A handler that neither answers nor passes the request on leaves it hanging, so the page is
  // closed in the middle of publishing. It holds for this page alone; the next one is refused by
  // the school until caido is false.
  await page.route('**/consolidar-periodo', () => {}); // the request never leaves the device
  await guardar(page);
  await expect.poll(() => enviadas(escuela, 'captura').length).toBe(1);
  await expect(estado(page)).toHaveText('Borrador / pendiente de publicar');
  // Keeps hold of the context, as the grades that wait are stored with it and not with the page
  // that is closed.
  const red = page.context();
  await page.close();

  const siguiente = await red.newPage();
  await siguiente.goto(PAGINA);
  await expect(notas(siguiente).first()).toHaveValue('9.0');
  await expect(estado(siguiente)).toHaveText('Borrador / pendiente de publicar');
  caido = false;
  await enviarLoQueEspera(siguiente);
  await expect(estado(siguiente)).toHaveText('Publicado en boletas (1/28)');
  // The next page has published what was already at the school and has not sent the grade again.
  expect(enviadas(escuela, 'captura')).toHaveLength(1);

  // Who saves on a slow line and goes on to the roll at once has saved, too.
  await teclear(notas(siguiente).nth(1), '8');
  // The save asks for the class first. Swallowing that one request stops it before the grades are
  // sent, and leaving the page then must not lose them.
  await siguiente.route('**/api/calificaciones/grupo?*', () => {}, { times: 1 });
  const enCamino = siguiente.waitForRequest('**/api/calificaciones/grupo?*'); // else the roll's request gets no answer
  await guardar(siguiente);
  await enCamino;
  await siguiente.goto('/profesor/pase-lista.html');
  // The second capture arrives while the roll is open, so the sending does not depend on the
  // grades page.
  await expect.poll(() => enviadas(escuela, 'captura').length).toBe(2);
  await siguiente.goto(PAGINA);
  await expect(estado(siguiente)).toHaveText('Publicado en boletas (2/28)');
  await expect(notas(siguiente).nth(1)).toHaveValue('8.0');
});

test('whoever writes on while grades are saved keeps the keys: each student gets the own grade', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  await teclear(notas(page).first(), '9');
  const llega = await retener(page, /calificaciones\/grupo/, 1); // is asked for before the grades are sent
  await guardar(page);
  // The save is under way when the 8 is typed, and it is finished before the 5 follows. The result
  // has to be 85 in one field, with the cursor where it was.
  await notas(page).nth(1).click();
  await page.keyboard.type('8');
  await llega();
  // A toast takes the place of the dialog here, since a dialog would catch the keys of whoever is
  // typing. Its button opens the details later.
  await expect(aviso(page, 'Calificaciones publicadas')).toContainText('Segundo parcial');
  await page.keyboard.type('5');
  await page.keyboard.press('Enter');
  await page.keyboard.type('7');
  await expect(notas(page).nth(1)).toHaveValue('85');
  await expect(notas(page).nth(2)).toHaveValue('7');
  await page.getByRole('button', { name: 'Ver detalle' }).click();
  await leer(page, 'Calificaciones publicadas', 'Aceptar');

  // The saved grade is "7.0": who is about to make it 7.5 goes on where he is.
  const llegaElSiete = await retener(page, '**/api/calificaciones/captura');
  await guardar(page);
  await notas(page).nth(2).click();
  await llegaElSiete();
  await expect(estado(page)).toHaveText('Publicado en boletas (3/28)');
  // Had the field been rewritten as "7.0" under the cursor, these keys would make "7.0.5" of it.
  await page.keyboard.press('End');
  await page.keyboard.type('.5');
  await expect(notas(page).nth(2)).toHaveValue('7.5');

  // Who goes on to the next class meanwhile doesn't take that one for published.
  const llegaLaPrimera = await retener(page, '**/api/calificaciones/captura');
  await guardar(page);
  await clase(page, 'B').click();
  await llegaLaPrimera();
  // The class on the screen is B by now, so the title has to name the one whose grades were
  // published.
  await leer(page, 'Calificaciones publicadas: Matemáticas III, Tercer Semestre A', 'Aceptar');
});

test('whoever writes on while the school is asked about the period before finishes first', async ({
  entrarComo,
  escuela,
}) => {
  const { segundo, tercero } = periodosAbiertos(escuela);
  Object.assign(segundo, { Estado: 'CERRADO', Fecha_Fin: '2026-10-12' });
  Object.assign(tercero, { Estado: 'ACTIVO', Fecha_Inicio: '2026-10-13' });
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  await teclear(notas(page).first(), '9');
  const llega = await retener(page, '**/api/calificaciones/periodos');
  await guardar(page);
  // The answer about the periods comes between the 1 and the 0 of a 10. If the page asked at once,
  // the 0 would be lost in a dialog and a 1 would be published.
  await notas(page).nth(1).click();
  await page.keyboard.type('1');
  await llega();
  await page.keyboard.type('0');
  await page.keyboard.press('Enter');
  await page.keyboard.type('1');
  // Moves the page's clock on by six seconds without a key, instead of having the test wait. After
  // that pause the questions may come.
  await page.clock.fastForward(6000);
  await elegirPeriodo(page, 'Tercer parcial');
  // The doubt is about the third student's 1. The second has a complete 10 by now, which makes
  // three grades with the 9.
  await leer(page, '¿Son correctas estas calificaciones?', 'Sí, publicar');
  await leer(page, 'Calificaciones publicadas', 'Aceptar');
  await expect(estado(page)).toHaveText('Publicado en boletas (3/28)');
  await expect(notas(page).nth(1)).toHaveValue('10.0');
});

test('a grade that a slow line brings after a newer one does not take its place', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  await page.goto(PAGINA);
  let llegar = () => {};
  // A promise runs its function at once, so llegar is the real one before anything below can call
  // it.
  const hasta = new Promise<void>((listo) => {
    llegar = listo;
  });
  escuela.fallar({ metodo: 'POST', ruta: '/api/calificaciones/captura', hasta });
  await teclear(notas(page).first(), '6');
  await guardar(page);
  await expect.poll(() => enviadas(escuela, 'captura').length).toBe(1);
  // After twelve seconds of the page's clock it stops waiting and keeps the 6 on the device,
  // though the school has received that request and holds it.
  await page.clock.fastForward(12_000);
  await leer(page, 'Guardado en cola offline', 'Entendido');
  await teclear(notas(page).first(), '9');
  await guardar(page);
  await leer(page, 'Calificaciones publicadas', 'Aceptar');
  // Lets the old request go on after the 9 has been published: the 6 arrives last and still must
  // not win.
  llegar();
  await page.reload();
  await expect(notas(page).first()).toHaveValue('9.0');
  await expect(estado(page)).toHaveText('Publicado en boletas (1/28)');
});
