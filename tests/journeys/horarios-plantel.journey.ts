/*
 * Browser journeys through the admin page for class hours: a week is added, one day is edited and
 * deleted, today's start is shifted, and hours are loaded from spreadsheets. They act on the page
 * as a user would and judge mostly by its rows, toasts and dialogs. The lateness journey also
 * works on the school's store directly, to compare what the kiosk records with the hours on
 * screen. Each test signs in with entrarComo and goes through abrir before it touches a row. A
 * lost request or answer is arranged with escuela.fallar ahead of the click that sends it.
 */
import { utils, write } from '@e965/xlsx';
import type { Page } from '@playwright/test';
import { accesoDe } from '../../local-server/tienda/asistencia/asistencia';
import { borrarAcceso } from '../../local-server/tienda/asistencia/correcciones';
import { mostrarCredencial } from './comun/aula';
import { recibirHoja } from './comun/hoja';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

/**
 * A locator is looked up afresh at each use. Where an earlier toast may still be standing, callers
 * take last(), because an assertion on one element fails when two match.
 */
const aviso = (page: Page) => page.locator('.tesmor-toast');
const filas = (page: Page) => page.locator('#horarios tbody tr');

/**
 * Waits for a first row, so that later counts and filters do not run against a table still
 * loading. The school must therefore have hours already.
 */
async function abrir(page: Page) {
  await page.goto('/admin/horarios-plantel.html');
  await expect(filas(page).first()).toBeVisible();
}

test('a group gets its hours for the whole week, one day is corrected and one goes', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('control');
  await abrir(page);
  // The list is narrowed to 2 B before anything is created. The count of five after saving then
  // covers that class alone and shows that the filters outlive the save.
  await page.locator('#filtros [name="idGrupo"]').selectOption('B');
  await page.locator('#filtros [name="idGrado"]').selectOption('2');
  await page.getByRole('button', { name: 'Registrar Horario' }).click();
  const editor = page.getByRole('dialog', { name: 'Agregar nuevo Horario' });
  await editor.getByLabel('Grado').selectOption('2');
  await editor.getByLabel('Grupo').selectOption('B');
  await editor.getByLabel('Turno').selectOption('MAT');
  const limite = editor.getByLabel('Hora límite (opcional)');
  // Four bare digits have to become 07:15. The Escape that follows may neither undo the value nor
  // close the editor, which is still in use below.
  await teclear(limite, '0715');
  await page.keyboard.press('Escape');
  await expect(limite).toHaveValue('07:15');
  await comprobarAccesibilidad(page);
  // The tolerance stands at 07:15 too, as the edit dialog shows later. Equal times are refused, so
  // 07:16 is the earliest limit that passes.
  await editor.getByRole('button', { name: 'Guardar' }).click();
  await expect(editor).toContainText('La hora límite debe ser posterior a la tolerancia');
  await teclear(limite, '07:16');
  await editor.getByRole('button', { name: 'Todos' }).click();
  await editor.getByRole('button', { name: 'Todos' }).click();
  await editor.getByRole('button', { name: 'Guardar' }).click();
  await expect(editor).toContainText('Debe seleccionar al menos un día aplicable');
  await editor.getByRole('button', { name: 'Lun-Vie' }).click();
  await editor.getByRole('button', { name: 'Guardar' }).click();
  await expect(aviso(page)).toContainText('Horarios creados: 5');
  await expect(filas(page)).toHaveCount(5); // under the filters that were set

  // This locator follows the row by its text, so it still finds Friday after the table is redrawn
  // by the edit, and again for the deletion.
  const viernes = filas(page).filter({ hasText: 'Viernes' });
  await viernes.getByRole('button', { name: /^Ver detalles/ }).click();
  const detalle = page.getByRole('dialog', { name: 'Detalles del horario del plantel' });
  // Label and value stand in neighbouring elements, and their text is joined without a space.
  await expect(detalle).toContainText('Hora límite de ingreso07:16');
  await comprobarAccesibilidad(page);
  await detalle.getByRole('button', { name: 'Editar horario' }).click();
  const edicion = page.getByRole('dialog', { name: 'Editar horario' });
  await expect(edicion.getByLabel('Tolerancia')).toHaveValue('07:15');
  await teclear(edicion.getByLabel('Tolerancia'), '25:10');
  await edicion.getByRole('button', { name: 'Guardar' }).click();
  await expect(edicion).toContainText('“25:10” no es una hora');
  await teclear(edicion.getByLabel('Tolerancia'), '07:10');
  // Read literally, 1:00 would come before the 07:00 entry. The row has to show 13:00 once it is
  // saved.
  await teclear(edicion.getByLabel('Hora salida *'), '1:00');
  // The request itself is lost, so the first save ends in a connection error. The second click
  // retypes nothing: the dialog must have kept both corrected times, and the failure is used up by
  // then.
  escuela.fallar({ metodo: 'PUT', ruta: '/api/horarios/:id', perder: 'peticion' });
  await edicion.getByRole('button', { name: 'Guardar' }).click();
  await expect(edicion).toContainText('Error: No hay conexión con el servidor');
  await edicion.getByRole('button', { name: 'Guardar' }).click();
  await expect(viernes).toContainText('13:00');

  await viernes.getByRole('button', { name: /^Eliminar/ }).click();
  await expect(page.getByRole('dialog', { name: /^¿Eliminar/ })).toContainText('Viernes, de 07:00 a 13:00');
  await page.getByRole('button', { name: 'Sí, eliminar' }).click();
  await expect(filas(page)).toHaveCount(4);
});

test('a tolerance of an hour or more is asked about while it is new, and a lone 5 is no time', async ({
  entrarComo,
}) => {
  const page = await entrarComo('control');
  await abrir(page);
  // Class and day together single out one row; either filter alone could match several, and a
  // click needs exactly one.
  const martes = filas(page).filter({ hasText: 'Primer Semestre A' }).filter({ hasText: 'Martes' });
  const edicion = page.getByRole('dialog', { name: 'Editar horario' });
  const tolerancia = edicion.getByLabel('Tolerancia');
  const guardar = edicion.getByRole('button', { name: 'Guardar' });
  await martes.getByRole('button', { name: /^Editar/ }).click();
  // A bare 10 counts as 10:00, three hours after the 07:00 entry. The limit moves to 11:00 because
  // it must be later than the tolerance; otherwise that rule could stop the save before the
  // question is asked.
  await teclear(tolerancia, '10');
  await teclear(edicion.getByLabel('Hora límite'), '11:00');
  await guardar.click();
  await expect(page.getByRole('dialog', { name: '¿Tolerancia hasta las 10:00?' })).toBeVisible();
  await page.keyboard.press('Enter'); // in haste
  // Enter must pick the cautious answer and bring the focus back to the field. The keys typed next
  // go to whatever has the focus, and they have to replace the 10, not follow it. 8:00 is exactly
  // one hour after entry, the smallest tolerance that still raises the question.
  await expect(tolerancia).toBeFocused();
  await page.keyboard.type('8:00');
  await guardar.click();
  await page.getByRole('button', { name: 'Sí, hasta las 08:00' }).click();
  await expect(edicion).toBeHidden();

  // The tolerance of 08:00 is now stored. Saving below changes only the leaving time, and no
  // question may come up again.
  await martes.getByRole('button', { name: /^Editar/ }).click();
  await expect(tolerancia).toHaveValue('08:00');
  const salida = edicion.getByLabel('Hora salida *');
  // Clicking has to select the whole time, so that a single Backspace empties the field and the 5
  // stands alone.
  await salida.click();
  await page.keyboard.press('Backspace');
  await page.keyboard.type('5');
  await guardar.click();
  await edicion.getByText('“5” no es una hora. Escríbela como 07:30.').click({ trial: true }); // nothing covers it
  // There is no click before typing: the refused save must have put the focus back with the 5
  // selected. If it were kept, the field would hold 51435 instead of 14:35.
  await page.keyboard.type('1435');
  await guardar.click();
  await expect(martes).toContainText('07:00 – 14:35');
});

test.describe('before seven thirty', () => {
  // The day is a Tuesday, to match the Martes rows. 07:20 lies after the usual tolerance of 07:10
  // but before the shifted start of 07:30, so the same arrival time gives two different results.
  test.use({ ahora: '2026-10-13T07:20:00' });

  test('half an hour later today: who comes at 07:20 is on time, and the next one, once that is undone, is late', async ({
    entrarComo,
    escuela,
  }) => {
    const { tienda } = escuela.escuelas.cuenta('control');
    const hoy = tienda.reloj.hoy();
    // First grade, group A, morning: the class whose Tuesday row is shifted below. Two students
    // are needed because each one enters once.
    const [puntual, tarde] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
    if (!puntual || !tarde) throw new Error('the class is empty');
    // Both students are still on their way to school.
    for (const alumno of [puntual, tarde]) borrarAcceso(tienda, alumno, hoy);
    const page = await entrarComo('control');
    await abrir(page);
    const deHoy = filas(page).filter({ hasText: 'Primer Semestre A' }).filter({ hasText: 'Martes' });
    await deHoy.getByRole('button', { name: /^Ajuste temporal/ }).click();
    await page.getByLabel('Ajuste entrada:').fill('30');
    await expect(page.getByText('Cambios: Entrada atrasada 30 min')).toBeVisible();
    await page.getByRole('button', { name: 'Aplicar' }).click();
    await expect(deHoy).toContainText('07:30');

    await deHoy.getByRole('button', { name: /^Editar/ }).click();
    const edicion = page.getByRole('dialog', { name: 'Editar horario' });
    // The editor shows the stored 07:00 and 07:10, not today's shifted start. Saving from here
    // must change the weekly hours without writing the shift into them or ending it.
    await expect(edicion.getByLabel('Hora entrada *')).toHaveValue('07:00');
    await expect(edicion.getByLabel('Tolerancia')).toHaveValue('07:10');
    await teclear(edicion.getByLabel('Hora salida *'), '13:30');
    await edicion.getByRole('button', { name: 'Guardar' }).click();
    await expect(deHoy).toContainText('07:30 – 13:30'); // today's later start still holds

    // The kiosk gets a page of its own, so the timetable stays open for undoing the shift between
    // the two entries.
    const kiosco = await entrarComo('prefectura');
    await kiosco.goto('/admin/kiosco-acceso.html');
    // Types the credential and Enter as a reader would. The heading with the name must appear
    // before the store is read, or the entry might not have been recorded yet.
    const entrar = async (alumno: typeof puntual) => {
      await kiosco.keyboard.type(mostrarCredencial(escuela, alumno));
      await kiosco.keyboard.press('Enter');
      await expect(kiosco.getByRole('heading', { name: alumno.Nombre_Completo })).toBeVisible();
      return accesoDe(tienda, alumno, hoy)?.Edo_de_asistencia;
    };
    expect(await entrar(puntual)).toBe('ASISTENCIA');
    await page.getByRole('button', { name: 'Restaurar' }).click();
    await expect(deHoy).toContainText('07:00');
    await expect(page.getByRole('button', { name: 'Restaurar' })).toBeDisabled();
    // Moves the kiosk page's clock on by 2.8 seconds, without a real wait, before the next
    // credential is typed.
    await kiosco.clock.runFor(2800);
    // With the shift gone, tolerance ends at 07:10 again, so an arrival at about 07:20 is late.
    expect(await entrar(tarde)).toBe('RETARDO');
  });
});

test('hours from a file whose answer got lost stand in the list at once, and are corrected by the same file', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('control');
  await abrir(page);
  await page.getByRole('button', { name: 'Digitalizar con IA' }).first().click();
  const dialogo = page.getByRole('dialog', { name: /Digitalización/ });
  const titulos = ['Grupo', 'Turno', 'Día', 'Hora Entrada', 'Tolerancia', 'Hora Límite', 'Hora Salida'];
  const hoja = utils.aoa_to_sheet([titulos, ['2°B', 'Matutino', 'Martes', '07:00', '', '', '14:00']]);
  const buffer = write(utils.book_new(hoja), { type: 'buffer', bookType: 'xlsx' });
  await dialogo.locator('input[type="file"]').setInputFiles({ name: 'jornadas.xlsx', mimeType: '', buffer });
  await dialogo.getByRole('button', { name: 'Analizar con IA' }).click();
  // Here the answer is lost, not the request: the server has already stored the hours when the
  // page reports an error. The row in the list below proves it.
  escuela.fallar({ metodo: 'POST', ruta: '/api/horarios/ia-implementar', perder: 'respuesta' });
  const autorizar = async () => {
    await dialogo.getByRole('button', { name: 'Autorizar e implementar en lote' }).click();
    await page.getByRole('button', { name: 'Sí, autorizar e implementar' }).click();
  };
  await autorizar();
  await expect(aviso(page).last()).toContainText('Error al implementar en base de datos');
  await expect(filas(page).filter({ hasText: 'Segundo Semestre B' })).toHaveCount(1);
  // The draft survives the error and can be corrected. A tolerance of 10:00 is not refused; the
  // confirmation mentions it, and Revisar más leads back to the draft.
  await teclear(dialogo.getByLabel('Salida'), '1:00');
  await teclear(dialogo.getByLabel('Tolerancia'), '10');
  await dialogo.getByRole('button', { name: 'Autorizar e implementar en lote' }).click();
  await expect(page.getByRole('dialog', { name: '¿Autorizar' })).toContainText('Hay tolerancia hasta las 10:00');
  await page.getByRole('button', { name: 'Revisar más' }).click();
  await teclear(dialogo.getByLabel('Tolerancia'), '07:10');
  await autorizar();
  await expect(page.getByRole('dialog', { name: '¡Jornadas implementadas!' })).toBeVisible();
  // An array of one pattern also demands exactly one row, so sending the file again must have
  // changed the stored day and not added a second.
  await expect(filas(page).filter({ hasText: 'Segundo Semestre B' })).toHaveText([/07:00 – 13:00/]);
});

test('the template comes back filled in; what nobody knows is left to choose, and a refusal keeps the draft', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('control');
  await abrir(page);
  await page.getByRole('button', { name: 'Digitalizar con IA' }).first().click();
  const dialogo = page.getByRole('dialog', { name: /Digitalización/ });
  const plantilla = await recibirHoja(page, () =>
    dialogo.getByRole('button', { name: /^Descargar plantilla/ }).click(),
  );
  expect(plantilla.nombre).toBe('Plantilla_Jornadas_Plantel_Tesmor.xlsx');
  // Six rows are the headings and five days of hours. Moved from 3°A to 2°B and joined by the
  // extra row, they make the 6 that are detected.
  const semana = plantilla.filas.slice(0, 6).map((fila) => fila.map((dato) => (dato === '3°A' ? '2°B' : dato)));
  // 9°Z matches no class, so that row arrives without a group, while MARTES in capitals is still
  // recognised as Martes.
  const libro = utils.book_new(utils.aoa_to_sheet([...semana, ['9°Z', 'Matutino', 'MARTES', '7:00', '', '', '14:00']]));
  await dialogo.locator('input[type="file"]').setInputFiles({
    name: 'jornadas.xlsx',
    mimeType: '',
    buffer: write(libro, { type: 'buffer', bookType: 'xlsx' }),
  });
  await dialogo.getByRole('button', { name: 'Analizar con IA' }).click();
  await expect(dialogo).toContainText('6 detectados');
  await comprobarAccesibilidad(page);

  const autorizar = dialogo.getByRole('button', { name: 'Autorizar e implementar en lote' });
  await autorizar.click();
  await expect(aviso(page)).toContainText('Hay 1 fila(s) sin grupo asignado');
  const ultima = dialogo.locator('tbody tr').last();
  await expect(ultima.getByLabel('Día')).toHaveValue('Martes');
  // 2° B already has a Tuesday among the five rows from the template, so this choice sets up the
  // refusal below.
  await ultima.getByLabel('Grupo y turno').selectOption({ label: '2° B Matutino' });
  // Escape on a draft in progress has to ask first; going on with it keeps all six rows.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Seguir escribiendo' }).click();
  const aceptar = async () => {
    await autorizar.click();
    await page.getByRole('button', { name: 'Sí, autorizar e implementar' }).click();
  };
  await aceptar();
  await expect(aviso(page).last()).toContainText('El grupo 2 B ya tiene horario el martes.');
  // The refusal leaves the draft open. Without the clashing row, the remaining five go through.
  await ultima.getByRole('button', { name: /^Descartar/ }).click();
  await aceptar();
  await expect(page.getByRole('dialog', { name: '¡Jornadas implementadas!' })).toContainText('5 jornadas');
  await expect(filas(page).filter({ hasText: 'Segundo Semestre B' })).toHaveCount(5);
});
