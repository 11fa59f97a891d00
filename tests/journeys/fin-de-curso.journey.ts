/*
 * Takes a school across the end of its year, through the pages of office, teachers, pupils and
 * families. The helpers each do one errand, such as grading, writing, promoting or planning the
 * next cycle, and the tests string them together while they move the server's clock. Order carries
 * the meaning: leerCurso reads the old year before the pupils move up and again after, and both
 * readings must agree. The second journey starts when classes have ended and adds the new cycle
 * partway, to see the pages go over to it.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Alumno } from '../../local-server/modelo/tipos';
import { asignar } from '../../local-server/tienda/personas/plantilla';
import { alumnoEnClase } from './comun/aula';
import { abrirClase, activar, cifras, listaParaSinRed, TELEFONO, tarjeta } from './comun/pase-lista';
import { retener } from './comun/retener';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';
import { ocultar } from './persona';

// Goes over a year's end: from the last grades, in July, to the first roll, in August.

// The demo school's year ends thirteen weeks after it was laid out.
test.use({ ahora: '2027-04-20T10:20:00' });

/**
 * Both fall on a Tuesday at 10:20, like the start of the run, 13 and 18 weeks after it. So the
 * same hour of the weekly timetable is on each time.
 */
const [JULIO, AGOSTO] = ['2027-07-20T10:20:00', '2027-08-24T10:20:00'];
const NUEVO = 'Ciclo 2027-2028';
const TERCERO_A = { Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' };

const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });
const notas = (page: Page) => page.getByRole('textbox', { name: /^Calificación de/ });
const burbujas = (page: Page) => page.locator('.burbuja');

type Entrar = (usuario: string, aparato?: object) => Promise<Page>;

/** Finds the people whom the year concerns, and the addresses under which two of them write to each other. */
function gente(escuela: ServidorLocal) {
  // The teacher is taken from the very lesson the pupil sits in, so the two addresses lead to one
  // conversation from its two ends.
  const { tienda, persona: alumno, leccion } = alumnoEnClase(escuela);
  const { Id_Profesor } = tienda.asignacionDe(leccion);
  const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
  return {
    tienda,
    alumno,
    paraTutor: `/tutor/mensajes.html?idProfesor=${Id_Profesor}&idAlumnado=${alumno.Id_Alumnado}`,
    paraDocente: `/profesor/mensajes.html?tutorId=${tutor?.Id}&alumnoId=${alumno.Id_Alumnado}`,
  };
}

/** Gives the school its next year. The one that ends stays active, as offices leave it. */
function planearCiclo({ ciclos }: ServidorLocal['escuelas']['principal']) {
  const viejo = ciclos.at(-1);
  if (!viejo) throw new Error('there is no school year');
  const fechas = { Fecha_Inicio: '2027-08-23', Fecha_Fin: '2028-07-14' };
  // The new year keeps whatever the last one has, except for id, name and dates. It goes at the
  // end of the store's own list, so at(-1) finds it from then on.
  ciclos.push({ ...viejo, Id_Ciclo: 'C-NUEVO', Nombre_Ciclo: NUEVO, ...fechas });
}

/** Has the office end the second period, and begin the third. */
async function abrirTercerParcial(page: Page) {
  await page.goto('/admin/calificaciones.html');
  for (const [periodo, estado] of [
    ['Segundo parcial', 'CERRADO'],
    ['Tercer parcial', 'ACTIVO'],
  ] as const) {
    // Listens before choosing, so that a quick answer is not missed, and waits for it before the
    // next change. Any PUT would count, hence one change at a time.
    const cambio = page.waitForResponse((respuesta) => respuesta.request().method() === 'PUT');
    await page.getByLabel(`Estado de ${periodo}`).selectOption(estado);
    await cambio;
  }
}

async function calificar(page: Page, { Nombre_Completo }: Alumno, nota: string) {
  await page.goto('/profesor/captura-calificaciones.html');
  await expect(notas(page)).toHaveCount(28);
  await page.getByRole('textbox', { name: `Calificación de ${Nombre_Completo}` }).fill(nota);
  await page.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
  await dialogo(page, 'Calificaciones publicadas').getByRole('button', { name: 'Aceptar' }).click();
}

async function escribir(page: Page, direccion: string, texto: string) {
  await page.goto(direccion);
  const caja = page.getByRole('textbox', { name: 'Mensaje', exact: true });
  await caja.fill(texto);
  await caja.press('Enter');
  await expect(burbujas(page).last()).toContainText(texto);
}

/** Has the office let the oldest go, and promote the others. */
async function promover(page: Page) {
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Gestión por lotes' }).click();
  const lotes = dialogo(page, 'Gestión por lotes de alumnos');
  await lotes.getByRole('tab', { name: 'Baja por bloque' }).click();
  // The highest grade is emptied first, then 3 moves to 5, and 1 to 3 comes last. The other way
  // round, pupils who had just come from 1 to 3 would be taken on to 5 with the rest.
  await lotes.getByLabel('Grado a afectar').selectOption('5');
  await lotes.getByLabel('Tipo de baja').selectOption('inactivar');
  await lotes.getByRole('button', { name: 'Confirmar baja de bloque' }).click();
  // Classes still run at this date, so the page warns and wants a second yes. The locator is
  // looked up anew at each use and serves for the promotions too.
  const hayClases = page.getByText('Hay clases hasta el 24 de julio de 2027');
  await expect(hayClases).toBeVisible();
  await page.getByRole('button', { name: /^Sí, confirmar baja/ }).click();
  await expect(page.getByText(/alumnos inactivados/)).toBeVisible();
  for (const [de, a] of [
    ['3', '5'],
    ['1', '3'],
  ] as const) {
    // A fresh page for each promotion: a message left over from the one before would satisfy the
    // check that ends the round.
    await page.reload();
    await page.getByRole('button', { name: 'Gestión por lotes' }).click();
    for (const [campo, opcion] of Object.entries({
      'Grado actual': de,
      'Grupo actual': 'A',
      'Turno actual': 'MAT',
      'Grado destino': a,
      'Grupo destino': 'A',
    }))
      await lotes.getByLabel(campo).selectOption(opcion);
    await lotes.getByRole('button', { name: 'Promover alumnos' }).click();
    await expect(hayClases).toBeVisible();
    await page.getByRole('button', { name: 'Sí, promover grupo' }).click();
    await expect(page.getByText(/alumnos promovidos/)).toBeVisible();
  }
}

/** Reads what each person's pages say of the year that ends. */
async function leerCurso(entrar: Entrar, { paraTutor, paraDocente }: ReturnType<typeof gente>) {
  // Each person gets a page of their own, whose context is closed at the end, so the second
  // reading starts with nothing kept from the first.
  const [alumno, familia, docente, direccion] = await Promise.all(
    ['alumno', 'tutor', 'docente', 'direccion'].map((quien) => entrar(quien)),
  );
  if (!alumno || !familia || !docente || !direccion) throw new Error('nobody there');
  await alumno.goto('/alumnos/dashboard.html');
  const boleta = alumno.locator('#calificaciones-container');
  await expect(boleta).toContainText('Tercer parcial');
  await familia.goto(paraTutor);
  await expect(burbujas(familia)).toHaveCount(2);
  await docente.goto(paraDocente);
  await expect(burbujas(docente)).toHaveCount(2);
  const cartas = await Promise.all(
    [familia, docente].map((page) => burbujas(page).locator('.whitespace-pre-line').allInnerTexts()),
  );
  await docente.goto('/profesor/captura-calificaciones.html');
  await expect(notas(docente)).toHaveCount(28);
  await direccion.goto('/admin/calificaciones.html');
  const periodos = direccion.locator('#periodos tbody tr');
  await expect(periodos.first()).toContainText('calificaciones');
  // Holds plain texts and values, so that two readings can be compared whole. Grades come from the
  // values of the inputs, which innerText does not give. Of the periods, the first three rows that
  // name a "parcial" are kept.
  const leido = {
    boleta: await boleta.innerText(),
    promedio: await alumno.locator('#promedio-general-valor').innerText(),
    cartas,
    alumnos: await docente.locator('.tabla-notas td.name').allInnerTexts(),
    notas: await notas(docente).evaluateAll((casillas) => casillas.map((una) => (una as HTMLInputElement).value)),
    periodos: (await periodos.allInnerTexts()).filter((una) => una.includes('parcial')).slice(0, 3),
  };
  await Promise.all([alumno, familia, docente, direccion].map((page) => page.context().close()));
  return leido;
}

test('from the last grades to the first roll: the old year reads as it was, and the new one begins with its own pupils', async ({
  entrarComo,
  escuela,
}) => {
  test.slow(); // many people, and a summer between them
  const personas = gente(escuela);
  const { tienda, paraTutor, paraDocente } = personas;
  escuela.reloj.poner(JULIO);
  const control = await entrarComo('control');
  await abrirTercerParcial(control);
  const telefono = await entrarComo('docente', { ...TELEFONO, serviceWorkers: 'allow' });
  await calificar(telefono, personas.alumno, '8.7');
  await escribir(await entrarComo('tutor', TELEFONO), paraTutor, '¿Cómo terminó el año?');
  await escribir(telefono, paraDocente, 'Muy bien. Felices vacaciones.');
  await abrirClase(telefono);
  // Leaves a roll of July on the phone. Without it the step with no network would find nothing
  // saved in any case and prove little.
  await listaParaSinRed(telefono);
  const antes = await leerCurso(entrarComo, personas);
  // The third period has just been opened, so one box of the 28 is filled, with the grade given
  // above.
  expect(antes.notas.filter(Boolean)).toEqual(['8.7']);

  await promover(control);
  planearCiclo(tienda);

  await test.step('without a network nobody gets the roll of last year', async () => {
    // The network goes before the clocks move, so the phone can fetch nothing of August. Server
    // and phone have separate clocks, and both must be set.
    await telefono.context().setOffline(true);
    escuela.reloj.poner(AGOSTO);
    await telefono.context().clock.setSystemTime(AGOSTO);
    await telefono.goto('/profesor/pase-lista.html');
    await expect(telefono.getByText('No hay clases guardadas para este día.')).toBeVisible();
    await expect(telefono.locator('.alumno-row')).toHaveCount(0);
    await telefono.context().close();
  });

  // By now pupils have moved up, a new cycle exists and it is August, yet the old year must read
  // the same. This has to come before the late grade, which changes one of the boxes compared.
  expect(await leerCurso(entrarComo, personas)).toEqual(antes);
  const docente = await entrarComo('docente', TELEFONO);
  await test.step('what was written is there, and new letters are for the new teachers', async () => {
    await docente.goto(paraDocente);
    await expect(docente.getByText('Este alumno ya no está en tus grupos.')).toBeVisible();
    const familia = await entrarComo('tutor', TELEFONO);
    await familia.goto(paraTutor);
    await expect(familia.getByText('Este profesor ya no le da clases a tu hijo(a).')).toBeVisible();
  });

  await test.step('a late grade of the old year is taken', async () => {
    await docente.goto('/profesor/captura-calificaciones.html');
    await expect(docente.getByText('Tercer parcial, terminó el 24 de julio de 2027')).toBeVisible();
    await notas(docente).first().fill('9.9');
    await docente.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
    await dialogo(docente, 'Calificaciones publicadas').getByRole('button', { name: 'Aceptar' }).click();
    await docente.reload();
    await expect(notas(docente).first()).toHaveValue('9.9');
  });

  await test.step('the first roll has the new pupils', async () => {
    await docente.goto('/profesor/pase-lista.html');
    await tarjeta(docente, '10:20').click();
    // The expected names come from the store after the promotion, when those of 1 A make up 3 A.
    // The check below compares number and order as well as names.
    const nuevos = tienda.alumnosDe(TERCERO_A).map(({ Nombre_Completo }) => Nombre_Completo);
    await expect(docente.locator('.alumno-row .alumno-nombre')).toHaveText(nuevos);
    await activar(docente);
    await docente.getByRole('button', { name: 'Todos presentes' }).click();
    await expect.poll(() => cifras(docente)).toEqual([String(nuevos.length), '0', '0', '0']);
  });
});

test('in summer the office counts, charges and plans in the year that comes, though the old one is still active', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const antigua = tienda.asignacionDe(leccion);
  // Two days after classes end and four weeks before the new ones begin, so the day lies in
  // neither year.
  escuela.reloj.poner('2027-07-26T10:20:00');
  const page = await entrarComo('admin', { viewport: { width: 1366, height: 768 } });
  await test.step('until that year is there, each page says what is missing', async () => {
    const faltaElCiclo = page.getByRole('link', { name: 'Crear o activar el siguiente' });
    await page.goto('/admin/asistencia-clases.html');
    await expect(faltaElCiclo).toBeVisible();
    await page.goto('/admin/horarios-clases.html');
    await page.getByRole('button', { name: 'Programar clase' }).click();
    await expect(faltaElCiclo).toBeVisible();
    await page.goto('/admin/asignaciones.html');
    await page.getByRole('button', { name: 'Nueva asignación' }).click();
    await expect(faltaElCiclo).toBeVisible();
    // The cycle enters the store while the dialog is open. When the page comes back into view it
    // has to ask again, and the dialog must then show the new year as chosen.
    planearCiclo(tienda);
    await ocultar(page, false);
    await expect(page.getByLabel('Ciclo escolar *').locator('option:checked')).toHaveText(`${NUEVO} (Actual)`);
  });

  await page.goto('/admin/asignaciones.html');
  await expect(page.locator('#stat-cobertura-pro')).toHaveText('0%');
  const { Id_Profesor, Id_Materia, Horas_Semana } = antigua;
  const enTercero = { Id_Materia, Id_Grado: '3', Id_Turno: 'MAT' };
  const nueva = { ...enTercero, Id_Profesor, Horas_Semana, Periodo_Escolar: 'C-NUEVO', Activo: true };
  // Written straight to the store, so the page is loaded again before it can count this one. The
  // assignments of the old year must stay out of the figure.
  asignar(tienda, nueva, ['A']);
  await page.reload();
  await expect(page.locator('#cifras')).toContainText(/1\s*Asignaciones totales/);

  await page.goto('/admin/cobranza/cargos-lote.html');
  await expect(page.getByRole('option', { name: `${NUEVO} (Activo)` })).toHaveCount(1);
  // The new cycle is offered but not chosen beforehand; whoever charges has to pick it.
  await expect(page.getByLabel('Ciclo escolar *')).toHaveValue('');

  await page.goto('/admin/calificaciones.html');
  await page.getByRole('button', { name: 'Nuevo período' }).click();
  await expect(dialogo(page, 'Nuevo período')).toContainText(`Ciclo escolar: ${NUEVO}`);

  await page.goto('/admin/horarios-clases.html');
  const editor = dialogo(page, 'Programar horario de clase');
  const deAntes = editor.getByText('Matemáticas III deja su horario del ciclo anterior');
  // Fills the editor and stops at the notice that the old timetable will give way, so that each
  // step can answer it in its own way. The days are Tuesday and Thursday, which makes two lessons
  // each time.
  async function validar(grupo: string, inicio: string, fin: string) {
    await page.getByRole('button', { name: 'Programar clase' }).click();
    for (const [campo, opcion] of Object.entries({ Grado: '3', Grupo: grupo, Turno: 'MAT', Materia: Id_Materia }))
      await editor.getByLabel(`${campo} *`).selectOption(opcion);
    const docentes = editor.getByLabel('Docente Asignado *').getByRole('option', { name: /Matemáticas III/ });
    // A single match means that the teachers for the choices above have arrived. Index 1 is the
    // second option, as counting starts at 0.
    await expect(docentes).toHaveCount(1);
    await editor.getByLabel('Docente Asignado *').selectOption({ index: 1 });
    await editor.getByRole('button', { name: 'Mar-Jue' }).click();
    await teclear(editor.getByLabel('Hora Inicio'), inicio);
    await teclear(editor.getByLabel('Hora Fin'), fin);
    await editor.getByRole('button', { name: 'Validar Horario' }).click();
    await expect(deAntes).toBeVisible();
  }
  async function guardar() {
    await editor.getByRole('button', { name: 'Confirmar y Guardar' }).click();
    await expect(editor).toBeHidden();
  }
  /** Lists the years of what the teacher gives to a group. */
  const ciclosEn = (grupo: string) =>
    tienda
      .horariosDe(Id_Profesor)
      .map((una) => tienda.asignacionDe(una))
      .filter(({ Id_Grupo }) => Id_Grupo === grupo)
      .map(({ Periodo_Escolar }) => Periodo_Escolar);

  await test.step('the first hours of a new timetable take the place of the old one', async () => {
    // Asks for the same hours as the old lesson, which must not stand in the way of the new one.
    await validar('A', leccion.Hora_Inicio, leccion.Hora_Fin);
    await guardar();
    // One entry for each of the two days; an old lesson left behind would show as a third.
    expect(ciclosEn('A')).toEqual(['C-NUEVO', 'C-NUEVO']);
  });

  await test.step('who adds hours to the old one keeps it', async () => {
    const antes = ciclosEn('B');
    expect(antes.length).toBeGreaterThan(1);
    asignar(tienda, nueva, ['B']);
    await page.reload();
    await validar('B', '20:00', '20:50');
    // Holds back an answer about a single lesson, so that the old timetable is still being carried
    // over when the save button is pressed. The notice must go once the answers arrive, and the
    // real saving follows.
    const contestar = await retener(page, /\/horarios-clases\/\d+$/, 1);
    await editor.getByRole('button', { name: 'Conservarlo' }).click();
    await editor.getByRole('button', { name: 'Confirmar y Guardar' }).click(); // too early
    await contestar();
    await expect(deAntes).toBeHidden();
    await guardar();
    // The array serves for its length: 3 old lessons and the two added ones give 'C-NUEVO' five
    // times. Keeping the old hours thus means moving them to the new year.
    expect(ciclosEn('B')).toEqual([...antes, '', ''].fill('C-NUEVO'));
  });
});
