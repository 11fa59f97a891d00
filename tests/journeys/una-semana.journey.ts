/*
 * Plays school days from Monday to Friday against a local server, with several accounts signed in
 * side by side. The tests open a page per account with entrarComo, act on one page and expect the
 * result on the others; where no screen is involved they seed, ask or inspect the server through
 * escuela. The steps of a test build on each other: they hand on open dialogs, figures read
 * earlier and the position of the clock, so they cannot be reordered or run alone. Figures are
 * mostly compared before and after, or between two screens, instead of being written out.
 */
import { readFile } from 'node:fs/promises';
import { utils, write } from '@e965/xlsx';
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { guardarMarcas } from '../../local-server/tienda/asistencia/clases';
import { corregirAcceso } from '../../local-server/tienda/asistencia/correcciones';
import { claveCalificacion } from '../../local-server/tienda/calificaciones';
import { mismaClase } from '../../local-server/tienda/tienda';
import { alumnoEnClase, pedirComo } from './comun/aula';
import { leerCifra } from './comun/cifras';
import { recibirHoja } from './comun/hoja';
import { abrirClase, activar, cifras, TELEFONO, tarjeta } from './comun/pase-lista';
import { ponerTablero, TABLERO } from './comun/tablero';
import { leerConUsb, teclear, teclearDia } from './comun/teclas';
import { expect, test } from './journey';

// Follows a week in which staff and teachers work together: what one does, the others see, with the same figures.

const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });
const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });

/**
 * Takes the name from the server's own data, so the tests follow whatever the account holds. The
 * personas differ by portal and not all have Nombre_Completo; the check narrows the type and stops
 * the test here, before a locator could search for undefined.
 */
function nombreDe({ escuelas }: ServidorLocal, usuario: string): string {
  const { persona } = escuelas.cuenta(usuario).cuenta;
  if (!('Nombre_Completo' in persona)) throw new Error(`${usuario} has no full name`);
  return persona.Nombre_Completo;
}

test.describe('Monday', () => {
  // This date is a Monday, so the Lunes hour programmed further down belongs to today and shows up
  // among the teacher's classes of the day.
  test.use({ ahora: '2026-10-12T10:20:00' });

  // The header is row 1 of the sheet, so 00269003 stands in row 4. Its CURP is cut short and
  // 00269004 has none, and both are shown as conflicts. Three of the four are then offered for
  // import, one of them with discrepancies; two get in and row 4 is named as the one that did not.
  const LISTA = [
    ['Matrícula', 'Apellido paterno', 'Apellido materno', 'Nombre(s)', 'CURP', 'Sexo'],
    ['00269001', 'PEÑA', 'LUNA', 'ANA', 'PELA110514MDFXNNA1', 'M'],
    ['00269002', 'SOTO', 'GIL', 'LUIS', 'SOGL110630HDFTLSA7', 'H'],
    ['00269003', 'DÍAZ', 'PAZ', 'IVÁN', 'DIPI1101', 'H'],
    ['00269004', 'RÍOS', 'VEGA', 'MARTA', '', 'M'],
  ];

  test('a new group gets its students, subject, teacher and hours, and he finds the class on his home', async ({
    entrarComo,
    escuela,
  }) => {
    const oficina = await entrarComo('control');
    const docente = await entrarComo('docente');
    await docente.goto('/profesor/dashboard.html');
    await expect(docente.locator('#clases-hoy article')).toHaveCount(3);

    await test.step('the good rows of a spreadsheet are enrolled, the faulty ones named', async () => {
      await oficina.goto('/admin/alumnos.html');
      await oficina.getByRole('button', { name: 'Importar Excel' }).click();
      const panel = dialogo(oficina, 'Importar alumnos');
      await expect(panel).toBeVisible();
      // The workbook is built in memory and handed to the file input as a buffer, so no fixture
      // file has to be kept in step with LISTA.
      const buffer = write(utils.book_new(utils.aoa_to_sheet(LISTA)), { type: 'buffer', bookType: 'xlsx' });
      await oficina.locator('#import-file-input').setInputFiles({ name: 'nuevos.xlsx', mimeType: '', buffer });
      // The rows carry no group of their own; this choice puts them in 2 B, MAT. The gate hours
      // and the assignment below must name the same group, or the teacher's roll would not list
      // these students.
      await panel.getByLabel('Grado...').selectOption('2');
      await panel.getByLabel('Grupo...').selectOption('B');
      await panel.getByLabel('Turno...').selectOption('MAT');
      await expect(panel.getByRole('row').filter({ hasText: 'Conflicto' })).toContainText(['DÍAZ PAZ', 'RÍOS VEGA']);
      await panel.getByRole('button', { name: 'Importar 3 alumnos' }).click();
      await oficina.getByRole('button', { name: 'Sí, todos juntos' }).click();
      await expect(oficina.getByText('los 3 alumnos restantes, 1 con discrepancias')).toBeVisible();
      await oficina.getByRole('button', { name: 'Sí, importar 3 alumnos' }).click();
      await expect(panel).toContainText('2 alumnos importados');
      await expect(panel).toContainText('Fila 4 (00269003)');
    });

    await test.step('the group has its hours at the gate', async () => {
      await oficina.goto('/admin/horarios-plantel.html');
      await oficina.getByRole('button', { name: 'Agregar horario' }).click();
      const editor = dialogo(oficina, 'Agregar nuevo Horario');
      await editor.getByLabel('Grado').selectOption('2');
      await editor.getByLabel('Grupo').selectOption('B');
      await editor.getByLabel('Turno').selectOption('MAT');
      // One press picks the five days from Monday to Friday, which is why a single save reports
      // five schedules.
      await editor.getByRole('button', { name: 'Lun-Vie' }).click();
      await editor.getByRole('button', { name: 'Guardar' }).click();
      await expect(aviso(oficina, 'Horarios creados: 5')).toBeVisible();
    });

    await test.step('a new subject is given to the teacher', async () => {
      await oficina.goto('/admin/asignaciones.html');
      await oficina.getByRole('button', { name: 'Nueva materia' }).click();
      const materia = dialogo(oficina, 'Registrar nueva materia');
      await materia.getByLabel('Nombre de la materia *').fill('Robótica');
      await materia.getByLabel('Clave de materia *').fill('ROB-201');
      await materia.getByLabel('Grado / Semestre *').selectOption('2');
      await materia.getByRole('button', { name: 'Guardar y seleccionar' }).click();
      await expect(aviso(oficina, 'Materia registrada')).toBeVisible();
      await oficina.getByRole('button', { name: 'Nueva asignación' }).click();
      const editor = dialogo(oficina, 'Nueva asignación multi-grupo');
      await editor.getByLabel('Profesor *').selectOption({ label: nombreDe(escuela, 'docente') });
      await editor.getByLabel('Semestre / Grado *').selectOption('2');
      await editor.getByLabel('Materia *').selectOption({ label: 'Robótica (ROB-201)' });
      await editor.getByLabel('Turno principal *').selectOption('MAT');
      await editor.getByLabel('2° B').check();
      await editor.getByRole('button', { name: 'Guardar asignación' }).click();
      await expect(aviso(oficina, 'Asignación procesada')).toBeVisible();
      // Leaves the scheduling dialog open for the next step, which starts by filling it in.
      await oficina.getByRole('button', { name: 'Programar horario: Robótica' }).click();
    });

    await test.step('its hour must be free for him', async () => {
      const editor = dialogo(oficina, 'Programar horario de clase');
      await editor.getByLabel('Lunes').check();
      // The first try, 12:00 to 12:50, is refused with an alert that names the day. The second
      // starts at 12:50, the very minute the refused one ends, and is accepted: hours that only
      // touch do not collide.
      await teclear(editor.getByLabel('Hora Inicio'), '12:00');
      await teclear(editor.getByLabel('Hora Fin'), '12:50');
      await editor.getByRole('button', { name: 'Validar Horario' }).click();
      await expect(editor.getByRole('alert')).toContainText('Lunes');
      await teclear(editor.getByLabel('Hora Inicio'), '12:50');
      await teclear(editor.getByLabel('Hora Fin'), '13:40');
      await editor.getByRole('button', { name: 'Validar Horario' }).click();
      await editor.getByRole('button', { name: 'Confirmar y Guardar' }).click();
      await expect(aviso(oficina, 'Clases programadas: 5')).toBeVisible();
      await expect(oficina.locator('#stat-colisiones-count')).toHaveText('0');
    });

    await test.step('the teacher sees the class and its students', async () => {
      // The teacher's home was loaded before the office began and has not been loaded since. The
      // fourth article, one more than the three counted at the start, must therefore reach the
      // open page by itself.
      const clase = docente.locator('#clases-hoy article').filter({ hasText: 'Robótica' });
      await expect(clase).toContainText('12:50');
      await expect(docente.locator('#clases-hoy article')).toHaveCount(4);
      await docente.goto('/profesor/pase-lista.html');
      await tarjeta(docente, '12:50').click();
      // Given a list, toContainText looks for rows with these texts in this order and tolerates
      // others between them. The sheet had capitals with the surnames apart; the roll shows the
      // given name first, in ordinary case.
      await expect(docente.locator('.alumno-row')).toContainText(['Ana Peña Luna', 'Luis Soto Gil']);
      await docente.goto('/profesor/horario.html');
      await expect(docente.locator('[data-dia="Lunes"][data-hora="12"]', { hasText: 'Robótica' })).toBeVisible();
    });
  });
});

// No ahora is set for this day, so the clock is the one the journey fixture starts with. The 10:20
// lesson and the kiosk's 10:2x time below depend on it.
test.describe('Tuesday', () => {
  /** Finds the next lesson of the student's class, and its teacher. */
  function siguienteClase(escuela: ServidorLocal) {
    const { tienda, persona, leccion } = alumnoEnClase(escuela);
    // The next lesson is the one that starts on the same weekday at the very minute the current
    // one ends, for the student's own class. A gap between the two lessons would match nothing,
    // and the check below then throws.
    const horario = [...tienda.horariosClase.values()].find(
      (una) =>
        una.Dia_Semana === leccion.Dia_Semana &&
        una.Hora_Inicio === leccion.Hora_Fin &&
        mismaClase(persona, tienda.asignacionDe(una)),
    );
    if (!horario) throw new Error('it was the last lesson of the day');
    const { Id_Profesor, Id_Materia } = tienda.asignacionDe(horario);
    // Goes from the timetable entry through its assignment to the teacher's id, and from there
    // back to the login, because entrarComo needs a user name and not an id.
    const cuenta = tienda.cuentas.find((una) => una.portal === 'profesor' && una.persona.Id_Profesor === Id_Profesor);
    return {
      hora: horario.Hora_Inicio,
      materia: tienda.materias.get(Id_Materia)?.Nombre_Materia ?? '',
      docente: cuenta?.usuario ?? '',
    };
  }

  test('a student comes late, goes out and is late again: gate, desk and both teachers follow him', async ({
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const { persona } = alumnoEnClase(escuela);
    const siguiente = siguienteClase(escuela);
    const nombre = persona.Nombre_Completo;
    const [docente, mesa, kiosco, puerta] = await Promise.all([
      entrarComo('docente'),
      entrarComo('direccion'),
      entrarComo('prefectura'),
      entrarComo('control'),
    ]);
    // All four pages are open before anything happens. The teacher's roll, the desk and the kiosk
    // are not loaded again during the test, so what they show later has to arrive while they stand
    // open; the gate page is refreshed with its own button.
    await Promise.all([
      mesa.goto('/admin/asistencia-clases.html'),
      kiosco.goto('/admin/kiosco-acceso.html'),
      puerta.goto('/admin/asistencia-plantel.html'),
      abrirClase(docente),
    ]);
    // Takes the page as an argument because the rolls of two different teachers are searched for
    // the same student.
    const suya = (lista: Page) => lista.locator('.alumno-row', { hasText: nombre });
    // Subject, start and room together single out one card. The hyphen after the hour ties it to
    // the beginning of a time range, so a lesson that merely ends at that hour does not match.
    const enMesa = (materia: string, hora: string) =>
      mesa
        .getByRole('article')
        .filter({ hasText: materia })
        .filter({ hasText: `${hora} -` })
        .filter({ hasText: 'A-301' });
    const incidencia = mesa.locator('#incidencias-list').getByText(nombre);
    const salidas = mesa.getByRole('region', { name: 'Salidas temporales' });

    /** Expects the desk to show the roll's figures. A student out on a pass, without a mark, counts as late there. */
    async function mesaDiceLoMismo(lista: Page, materia: string, hora: string) {
      // The roll gives present, absent, late and unmarked; the desk shows present, late and
      // absent, hence the new order. While he is out, a roll of 27, 0, 0, 1 becomes 27, 1, 0 at
      // the desk. Being a list, the expectation also fixes the number of figures on the card at
      // three.
      const [presentes = 0, ausentes = 0, retardos = 0, sinMarca = 0] = (await cifras(lista)).map(Number);
      const esperadas = [presentes, retardos + sinMarca, ausentes].map(String);
      await expect(enMesa(materia, hora).locator('.cuentas dd')).toHaveText(esperadas);
    }

    await test.step('he is missing when the roll is taken', async () => {
      await activar(docente);
      // Everybody is marked present first and he is then changed to absent, which turns a roll of
      // 28 into 27 present and 1 absent with nobody left unmarked.
      await docente.getByRole('button', { name: 'Todos presentes' }).click();
      await suya(docente).getByRole('button', { name: 'Falta', exact: true }).click();
      await expect.poll(() => cifras(docente)).toEqual(['27', '1', '0', '0']);
      // The argument is in minutes, so 2 / 60 moves the clock two seconds on, after which the desk
      // is expected to have the marks.
      await pasarMinutos(2 / 60);
      await mesaDiceLoMismo(docente, 'Matemáticas III', '10:20');
      // An absence in class is no incident as long as the gate has not seen him. Once the kiosk
      // lets him in, the same mark makes him someone who is at school but not in his lesson, and
      // he appears here; a late mark takes him off again.
      await expect(incidencia).toHaveCount(0);
    });

    await test.step('the kiosk lets him in, and everybody knows', async () => {
      const [presentes, retardos] = [puerta.locator('#presentes'), puerta.locator('#retardos')];
      // The gate already counts other students, so its figures are read before he enters and
      // afterwards each is expected to be one higher: he counts both as present and as late.
      const antes = [await leerCifra(presentes), await leerCifra(retardos)] as const;
      await pasarMinutos(5);
      await leerConUsb(kiosco, persona.Nro_de_Control);
      await expect(kiosco.locator('.figure')).toHaveText(['1', '0', '1', /^10:2\d$/]);
      // The entry time is taken as the kiosk displays it and then looked for in the teacher's
      // roll. Both must agree to the minute, without the test having to work out which minute it
      // was.
      const hora = await kiosco.locator('.figure').last().textContent();
      await expect(incidencia).toBeVisible();
      await expect(suya(docente)).toContainText(`Entró al plantel (${hora}) (retardo)`);
      await puerta.getByRole('button', { name: 'Actualizar' }).click();
      await expect(presentes).toHaveText(String(antes[0] + 1));
      await expect(retardos).toHaveText(String(antes[1] + 1));
    });

    await test.step('he is marked late, goes out on a pass and comes back', async () => {
      await suya(docente).getByRole('button', { name: 'Retardo', exact: true }).click();
      await pasarMinutos(2 / 60);
      await expect(incidencia).toHaveCount(0);
      await suya(docente).getByRole('button', { name: 'Salida temporal al baño' }).click();
      await docente.getByRole('button', { name: 'Sanitario' }).click();
      await expect(salidas).toContainText(nombre);
      await mesaDiceLoMismo(docente, 'Matemáticas III', '10:20');
      await suya(docente).getByRole('button', { name: 'Marcar reingreso del aula' }).click();
      await expect(salidas).toBeHidden();
      // The late mark he had before the pass is back after his return: 27, 0, 1, 0. Coming back
      // neither turns him into present nor leaves him unmarked.
      await expect.poll(() => cifras(docente)).toEqual(['27', '0', '1', '0']);
      await mesaDiceLoMismo(docente, 'Matemáticas III', '10:20');
    });

    await test.step('he is late in the next class too, which another teacher gives', async () => {
      // Together with the five minutes spent before the kiosk, this carries the clock beyond the
      // end of the 10:20 lesson and into the next one, so the first card is later found among the
      // finished lessons.
      await pasarMinutos(50);
      const otra = await entrarComo(siguiente.docente);
      await abrirClase(otra, siguiente.hora);
      await suya(otra).getByRole('button', { name: 'Falta', exact: true }).click();
      await pasarMinutos(2 / 60);
      await expect(incidencia).toBeVisible();
      await suya(otra).getByRole('button', { name: 'Retardo', exact: true }).click();
      await pasarMinutos(2 / 60);
      await expect(incidencia).toHaveCount(0);
      await mesaDiceLoMismo(otra, siguiente.materia, siguiente.hora);
      await mesa.getByRole('button', { name: /^Finalizadas/ }).click();
      await expect(enMesa('Matemáticas III', '10:20')).toContainText('Sesión concluida');
      // The number of active lessons is read from the page and compared with the label of the tab,
      // so the check holds however many lessons are running.
      const activas = await mesa.locator('#total-clases-activas').textContent();
      await expect(mesa.getByRole('button', { name: `En curso (${activas})` })).toBeVisible();
    });
  });
});

test.describe('Wednesday', () => {
  test.use({ ahora: '2026-10-14T10:20:00' });

  /** Reads today's figures of the gate and of the lessons in the head's reports. */
  async function leerReportes(page: Page) {
    // parseFloat reads the number at the start of the text and ignores what follows, so a figure
    // with a unit such as 12% gives 12.
    const numero = async (id: string) => Number.parseFloat((await page.locator(`#${id}`).textContent()) ?? '');
    await page.getByRole('button', { name: 'Actualizar datos' }).click();
    // The overlay has to be gone before a figure is read. textContent waits for the element but
    // not for fresh data, and would happily return the number from the previous load; the same
    // wait follows the change of tab.
    await expect(page.locator('#loading-overlay')).toBeHidden();
    const enPuerta = await numero('kpi-plantel-faltas');
    await page.getByRole('tab', { name: 'Clases y materias' }).click();
    await expect(page.locator('#loading-overlay')).toBeHidden();
    await expect(page.locator('#kpi-clases-faltas')).toHaveText(/\d/);
    const [enClase, justificadas] = [await numero('kpi-clases-faltas'), await numero('kpi-clases-justificados')];
    // Goes back to the first tab so that the function can be called a second time from the same
    // starting point.
    await page.getByRole('tab', { name: 'Plantel escolar' }).click();
    return { enPuerta, enClase, justificadas };
  }

  test('an absence is explained by the teacher and approved by the office: every screen and sheet says so', async ({
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    const nombre = nombreDe(escuela, 'alumno');
    const docente = await entrarComo('docente');
    const oficina = await entrarComo('control');
    const direccion = await entrarComo('direccion');
    // A locator is looked up anew at each use, so this one still works after the teacher has left
    // the roll and opened it again.
    const suya = docente.locator('.alumno-row', { hasText: nombre });

    await test.step('he is missing in class', async () => {
      await abrirClase(docente);
      await activar(docente);
      await docente.getByRole('button', { name: 'Todos presentes' }).click();
      await suya.getByRole('button', { name: 'Falta', exact: true }).click();
      await pasarMinutos(2 / 60);
      await expect(docente.getByText('Guardado', { exact: true })).toBeVisible();
      expect(await cifras(docente)).toEqual(['27', '1', '0', '0']);
    });
    await direccion.goto('/admin/reportes-estadisticas.html');
    // The reports are narrowed to today, and the one-day figure confirms that this has taken
    // effect. The reading that follows must come after the absence is saved and before it is
    // explained, since it is the base for the comparison below.
    await direccion.getByRole('button', { name: 'Hoy' }).click();
    await expect(direccion.locator('#kpi-plantel-dias')).toHaveText('1');
    const antes = await leerReportes(direccion);

    await test.step('the teacher explains it, the office approves', async () => {
      await docente.goto('/profesor/alumnos.html');
      await docente.getByRole('button', { name: 'Tercer Semestre - A' }).click();
      await docente.getByRole('button', { name: nombre, exact: true }).click();
      await docente.getByRole('button', { name: 'Justificar falta' }).click();
      await docente.getByLabel('Motivo principal').selectOption('Cita médica');
      await teclearDia(docente.getByLabel('Fecha a justificar'), '2026-10-14');
      await docente.getByRole('button', { name: 'Guardar justificación' }).click();
      await expect(aviso(docente, 'Justificación registrada')).toBeVisible();
      await oficina.goto('/admin/justificaciones.html');
      const solicitud = oficina.locator('#justificaciones tbody tr').filter({ hasText: nombre }).first();
      await solicitud.getByRole('button', { name: 'Aprobar' }).click();
      // The first press only opens a dialog; the request is approved by the button of the same
      // name inside it.
      await oficina.getByRole('dialog').getByRole('button', { name: 'Aprobar' }).click();
      await expect(solicitud).toContainText('Aprobada');
    });

    await test.step('the reports count it as justified, at the gate and in class', async () => {
      const despues = await leerReportes(direccion);
      expect(despues.enPuerta).toBe(antes.enPuerta - 1);
      // In class the absence moves from one count to the other, so their sum stays the same: 4 and
      // 2 before could become 3 and 3 after. The last expectation is needed too, because an
      // unchanged pair would also keep the sum.
      expect(despues.enClase + despues.justificadas).toBe(antes.enClase + antes.justificadas);
      expect(despues.enClase).toBeLessThan(antes.enClase);
    });

    await test.step("the day's records say the same", async () => {
      await oficina.goto('/admin/gestionar-asistencia.html');
      await oficina.getByLabel('Búsqueda').fill(nombre);
      // The word is cut short so that it matches both Justificada and Justificado.
      await expect(oficina.getByRole('row', { name: nombre })).toContainText('Justificad');
    });

    await test.step("so do the teacher's roll, report and spreadsheet", async () => {
      await abrirClase(docente);
      await expect(suya).toContainText('Justificad');
      await docente.goto('/profesor/reporte-asistencia.html');
      await docente.getByLabel('Clase', { exact: true }).selectOption('Matemáticas III — 3 A, Miércoles 10:20');
      // The same day at both ends limits the report to a single lesson, whose 28 students can be
      // checked exactly.
      await teclearDia(docente.getByLabel('Del día'), '2026-10-14');
      await teclearDia(docente.getByLabel('Al día'), '2026-10-14');
      await docente.getByRole('button', { name: 'Generar reporte' }).click();
      await expect(docente.locator('#stat-ausentes')).toHaveText('0');
      // With 27 present and 1 justified the attendance is still 100%: a justified absence does not
      // lower it.
      await expect(docente.locator('#stat-porcentaje')).toHaveText('100%');
      const { filas } = await recibirHoja(docente, () => docente.getByRole('button', { name: 'Excel' }).click());
      // Rows count from zero, so this is the seventh row of the sheet. The counts must arrive as
      // numbers, not as text, with the justified student in the fourth cell.
      expect(filas[6]).toEqual([27, 0, 0, 1, '100%']);
    });
  });
});

test.describe('Thursday', () => {
  // The service worker has to be allowed here because the capture page is opened again while the
  // network is still off.
  test.use({ ahora: '2026-10-15T10:20:00', serviceWorkers: 'allow' });

  const CAPTURA = '/profesor/captura-calificaciones.html';

  /** Makes the student's report card and reads its PDF. */
  async function leerBoleta(oficina: Page, control: string) {
    await oficina.goto('/admin/centro-documentos.html');
    await oficina.getByRole('button', { name: /Boleta de calificaciones/ }).click();
    await oficina.getByLabel('Alumno').fill(control);
    await oficina.locator('#alumno-results').getByRole('button', { name: control }).click();
    // The wait for the download starts before the click; started afterwards, it could miss an
    // event that had already fired.
    const bajada = oficina.waitForEvent('download');
    await oficina.getByRole('button', { name: 'Generar PDF' }).click();
    // latin1 turns each byte into one character, so a binary file can be searched as a string.
    // Decoding it as UTF-8 would replace the bytes that are not valid there.
    return readFile(await (await bajada).path(), 'latin1');
  }

  test('grades from paper arrive once; those for a closed period wait until it is opened again', async ({
    entrarComo,
    escuela,
    comprobarAccesibilidad,
  }) => {
    const { persona } = alumnoEnClase(escuela);
    const oficina = await entrarComo('control');
    let docente = await entrarComo('docente', TELEFONO);
    // The network is switched on the browser context, which outlives the page. The teacher can
    // close her page and open another one with the same storage and still no signal.
    const red = docente.context();
    // These are functions and not fixed locators because docente is replaced by a new page halfway
    // through; a stored locator would stay bound to the closed one.
    const notas = () => docente.getByRole('textbox', { name: /^Calificación de/ });
    const suya = () => docente.getByRole('textbox', { name: `Calificación de ${persona.Nombre_Completo}` });
    const estado = () => docente.locator('#estado-publicacion');
    const guardarSinRed = async () => {
      await docente.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
      await dialogo(docente, 'Guardado en modo offline').getByRole('button', { name: 'Entendido' }).click();
    };
    /** Lists the requests that reached the school: the number of grades in each, or that they were published. */
    const llegadas = () =>
      escuela.peticiones
        .filter(({ metodo, camino }) => metodo === 'POST' && camino.startsWith('/api/calificaciones/'))
        .map(({ cuerpo }) => (cuerpo as { calificaciones?: unknown[] }).calificaciones?.length ?? 'publicar');

    await test.step('a whole group is typed without a network, and the page closed', async () => {
      await docente.goto(CAPTURA);
      await expect(notas()).toHaveCount(28);
      // Waits for an active service worker before the network goes, or there would be nothing to
      // serve the page when it is opened offline.
      await docente.evaluate(() => navigator.serviceWorker.ready);
      await red.setOffline(true);
      await notas().first().click();
      // Only the first field is clicked; Enter has to lead to the next one, as when copying from
      // paper. The grades typed run from 60 to 87, and the student's own is then replaced by 3.1,
      // which is easy to recognise later on.
      for (let lugar = 0; lugar < 28; lugar++) {
        await docente.keyboard.type(String(60 + lugar));
        await docente.keyboard.press('Enter');
      }
      await suya().fill('3.1');
      await guardarSinRed();
      await docente.close();
    });

    await test.step('they are there when she comes back, and arrive once with the signal', async () => {
      docente = await red.newPage();
      await docente.goto(CAPTURA);
      // The network is still off at this point, so the grade can only come from what the browser
      // kept.
      await expect(suya()).toHaveValue('3.1');
      await expect(estado()).toHaveText('Borrador / pendiente de publicar');
      await red.setOffline(false);
      await expect(estado()).toHaveText('Publicado en boletas (28/28)');
      // Comparing the whole list proves that the grades arrived once: a single request with all
      // 28, followed by a single publication. A repeated delivery would add entries.
      expect(llegadas()).toEqual([28, 'publicar']);
    });

    // The average is kept from the teacher's screen and expected at the office twice, now and
    // after the refused correction.
    const promedio = (await docente.locator('#kpi-promedio').textContent()) ?? '';
    await test.step('the office sees the same figures, and the report card has the grade', async () => {
      // A PDF writes its literal text in parentheses, so the search includes them and does not hit
      // the same digits inside some other number.
      expect(await leerBoleta(oficina, persona.Nro_de_Control)).toContain('(3.1)');
      await oficina.goto('/admin/calificaciones.html');
      await expect(oficina.locator('#titular')).toHaveText(`${promedio} Prom`);
      await expect(oficina.getByRole('row', { name: 'Segundo parcial' })).toContainText('28 calificaciones');
    });

    await test.step('the office closes the period before a correction arrives: it is refused, not lost', async () => {
      await red.setOffline(true);
      await suya().fill('10');
      await guardarSinRed();
      // The order matters: the correction is saved without a signal while the period is open, the
      // office closes it, and only then does the network return. The grade therefore reaches a
      // period that no longer takes it.
      await oficina.getByLabel('Estado de Segundo parcial').selectOption('CERRADO');
      await expect(aviso(oficina, 'Estado de Segundo parcial actualizado')).toBeVisible();
      await red.setOffline(false);
      const espera = dialogo(docente, 'Registros en espera');
      await expect(espera).toContainText('El periodo Segundo parcial ya está cerrado.');
      await expect(espera).toContainText(`${persona.Nombre_Completo}: 10`);
      await comprobarAccesibilidad(docente);
      // Keeping the records is what the next step relies on, as it sends this same correction
      // again without typing it.
      await espera.getByRole('button', { name: 'Conservarlos' }).click();
      await oficina.reload();
      // The office page is loaded afresh, and the unchanged average shows that the 10 has not been
      // counted.
      await expect(oficina.locator('#titular')).toHaveText(`${promedio} Prom`);
    });

    await test.step('it arrives once the period is open again', async () => {
      await oficina.getByLabel('Estado de Segundo parcial').selectOption('EN_CAPTURA');
      await expect(aviso(oficina, 'Estado de Segundo parcial actualizado')).toBeVisible();
      await docente.getByRole('button', { name: 'Forzar sincronización ahora' }).click();
      await expect(estado()).toHaveText('Publicado en boletas (28/28)');
      // Two publications in all, the first delivery and this one: the refused attempt never got as
      // far as publishing.
      expect(llegadas().filter((una) => una === 'publicar')).toHaveLength(2);
    });
  });
});

test.describe('Friday', () => {
  test.use({ ahora: '2026-10-16T10:20:00' });

  /** Has the student miss school since Monday and fail in all subjects. */
  function sembrarMalaSemana(escuela: ServidorLocal) {
    const { tienda, cuenta } = escuela.escuelas.cuenta('alumno');
    if (cuenta.portal !== 'alumno') throw new Error('alumno is no student');
    const { persona: alumno } = cuenta;
    const clases = [...tienda.horariosClase.values()].filter((una) => mismaClase(alumno, tienda.asignacionDe(una)));
    // Monday to Thursday only; Friday is the day on which the test runs and is left as it is.
    for (const fecha of ['2026-10-12', '2026-10-13', '2026-10-14', '2026-10-15']) {
      if (!tienda.plantelDelDia(alumno, fecha)) continue;
      // Each day is marked absent at the gate and in the lessons held on that date, so the screens
      // that draw on either source tell the same story. Days for which plantelDelDia gives nothing
      // are skipped.
      corregirAcceso(tienda, alumno, fecha, 'FALTA');
      for (const clase of clases.filter((una) => tienda.esLectivo(una, fecha)))
        guardarMarcas(tienda, clase, fecha, [{ alumno, estado: 'AUSENTE' }]);
    }
    // A subject with several hours a week may turn up more than once, but writing under the same
    // key replaces the grade, so it ends up with just one.
    for (const { Id_Materia } of new Set(clases.map((una) => tienda.asignacionDe(una)))) {
      const nota = { Id_Alumnado: alumno.Id_Alumnado, Id_Materia, Id_Periodo: tienda.periodoActivo()?.Id_Periodo ?? 0 };
      // Every subject gets the same 5, so the average is 5.0 however many subjects he has; the
      // dashboard check at the end counts on that.
      const publicada = { Calificacion_Final: 5, Observaciones: '', criterios: null, consolidada: true };
      tienda.calificaciones.set(claveCalificacion(nota), { ...nota, ...publicada });
    }
    return alumno;
  }

  test('a student who is slipping away is found, his family is written to, and every figure of it agrees', async ({
    entrarComo,
    escuela,
  }) => {
    // The bad week is written straight into the store before anybody signs in, so the first pages
    // opened already contain it.
    const { Nombre_Completo: nombre, Id_Alumnado } = sembrarMalaSemana(escuela);
    const docente = await entrarComo('docente');
    const admin = await entrarComo('admin');
    const expediente = docente.locator('#panel-expediente');

    const puntos = await test.step('his teacher reads in his file that he is at risk', async () => {
      await docente.goto('/profesor/alumnos.html');
      await docente.getByRole('button', { name: 'Tercer Semestre - A' }).click();
      await docente.getByRole('button', { name: nombre, exact: true }).click();
      await expect(expediente).toContainText(/CRITICO \(\d+ pts\)/);
      // The points are returned from the step for the administrator's screen. If the text did not
      // match, the result would be undefined, become NaN there and fail the comparison.
      return /CRITICO \((\d+) pts\)/.exec(await expediente.innerText())?.[1];
    });

    const asistencia =
      await test.step('the administrator finds him among the urgent ones, with the same points, and acts', async () => {
        await admin.goto('/admin/Seguimiento_ABC/index.html');
        const urgentes = admin.locator('#kpi-urgentes');
        const antes = await leerCifra(urgentes);
        await admin.getByRole('link', { name: 'Urgentes' }).click();
        await admin.getByRole('link', { name: `Ver: ${nombre}` }).click();
        // The gauge shows the same points divided by a hundred with two decimals: 85 pts reads
        // 0.85.
        await expect(admin.locator('#gauge-score')).toHaveText((Number(puntos) / 100).toFixed(2));
        const factores = await admin.getByRole('region', { name: 'Factores de riesgo' }).innerText();
        await admin.getByRole('button', { name: 'Nueva acción' }).click();
        await admin.getByLabel('Motivo').fill('Una semana sin venir');
        await admin.getByRole('button', { name: 'Guardar' }).click();
        await expect(admin.getByRole('region', { name: 'Intervenciones' })).toContainText('ABIERTA');
        await admin.goto('/admin/Seguimiento_ABC/index.html');
        // Opening an action takes him out of the urgent ones, so the count read before it must now
        // be one lower.
        await expect(urgentes).toHaveText(String(antes - 1));
        // Picks the first percentage with one decimal out of the risk factors, to be found again
        // on the dashboard. Without one, the word unknown is passed on and the check there fails.
        return /\d+\.\d%/.exec(factores)?.[0] ?? 'unknown';
      });

    await test.step('monitoring shows him to the whole management', async () => {
      await admin.goto('/admin/monitoreo.html');
      await admin.getByRole('tab', { name: 'Alumnos riesgo' }).click();
      await expect(admin.getByRole('row', { name: nombre })).toContainText('CRÍTICO');
    });

    await test.step('his teacher writes home, his mother reads it, and he reads her answer', async () => {
      // The teacher's page has stayed on the student's file since the first step, so the message
      // is written from there.
      await expediente.getByRole('button', { name: 'Contactar tutor' }).click();
      await docente.getByLabel('Asunto').fill('Ausencias');
      await docente.getByLabel('Mensaje').fill('No ha venido en toda la semana.');
      await docente.getByRole('button', { name: 'Enviar mensaje' }).click();
      await expect(aviso(docente, 'Mensaje enviado')).toBeVisible();
      const { cuenta } = escuela.escuelas.cuenta('docente');
      const idProfesor = cuenta.portal === 'profesor' && cuenta.persona.Id_Profesor;
      const conversacion = `/api/tutor/mensajes/conversacion/${idProfesor}?idAlumnado=${Id_Alumnado}`;
      // The mother has no page in this test: she reads and answers through requests made with the
      // tutor account, and only the teacher's side is seen on screen.
      expect(JSON.stringify(await pedirComo(escuela, 'tutor', conversacion))).toContain('No ha venido');
      const mensaje = 'Está en casa de su abuela: vuelve el lunes.';
      await pedirComo(escuela, 'tutor', '/api/tutor/mensajes', { idProfesor, idAlumnado: Id_Alumnado, mensaje });
      await docente.goto('/profesor/notificaciones.html');
      const respuesta = docente.getByRole('article').filter({ hasText: mensaje });
      await respuesta.getByRole('button', { name: /^Marcar leída/ }).click();
      await expect(respuesta).toContainText('Leída');
    });

    await test.step('the staff home sums up what happened at the gate and in the gradebooks', async () => {
      await admin.goto('/admin/asistencia-plantel.html');
      const vinieron = await leerCifra(admin.locator('#presentes'));
      const faltaron = await leerCifra(admin.locator('#inasistencias'));
      // Today's rate is worked out from the two gate figures, for example 270 present and 30
      // absent give 90.0%, and the dashboard's own chart has to agree with it.
      const deHoy = `${((100 * vinieron) / (vinieron + faltaron)).toFixed(1)}%`;

      // The widgets are chosen before the dashboard is opened, so that it loads with the three
      // that are checked below.
      ponerTablero(escuela, 'admin', ['asistencia_plantel', 'alumnos_riesgo', 'calificaciones']);
      await admin.goto(TABLERO);
      const tarjetaDe = (clave: string) => admin.locator(`[data-dash-widget="dash_${clave}"]`);
      const dona = tarjetaDe('asistencia_plantel').locator('.donas section', { hasText: 'Asistencia de hoy' });
      await expect(dona).toContainText(deHoy);
      await expect(tarjetaDe('alumnos_riesgo').getByRole('row', { name: nombre })).toContainText(asistencia);
      // The figures are his alone: nobody else has been graded in this period yet.
      await expect(tarjetaDe('calificaciones')).toContainText(/5\.0\s*Promedio general.*\b1\s*Reprobados/s);
    });
  });
});
