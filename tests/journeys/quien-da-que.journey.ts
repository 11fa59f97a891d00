/*
 * Changes which teacher gives which subject to which class, and checks what becomes of the
 * timetable. Each test takes a lesson from the school's store, edits its assignment through the
 * page, and compares the page's list or the store's hours with what was there before. In the first
 * test the page asks whether the old class is given up, and the answer decides between adding an
 * assignment and moving one. In the second a whole group is promoted first, and the assignment
 * then follows it.
 */
import type { Locator, Page } from '@playwright/test';
import { programar } from '../../local-server/tienda/horarios/horario';
import { mismaClase } from '../../local-server/tienda/tienda';
import { alumnoEnClase } from './comun/aula';
import { expect, test } from './journey';

const PAGINA = '/admin/asignaciones.html';

const dialogo = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });

/**
 * With no class given, the pattern matches every class in which the teacher has the subject; with
 * one, the label must name it just before the teacher.
 */
const lapices = (page: Page, docente: string, materia: string, clase = '') =>
  page.getByRole('button', { name: new RegExp(`^Editar: ${materia}, .*${clase}, de ${docente}`) });

/** Opens the pencil of what a teacher gives a class. */
async function editar(page: Page, ...cual: [docente: string, materia: string, clase: string]): Promise<Locator> {
  await page.goto(PAGINA);
  await lapices(page, ...cual).click();
  return dialogo(page, /^Editar asignación/);
}

async function responder(page: Page, pregunta: string, respuesta: string, resulta: string) {
  const abierta = dialogo(page, pregunta);
  // The button itself says what its answer will do, so that is checked before it is pressed.
  await expect(abierta.getByRole('button', { name: respuesta })).toContainText(resulta);
  await abierta.getByRole('button', { name: respuesta }).click();
  await expect(page.locator('.tesmor-toast', { hasText: 'Asignación actualizada' })).toBeVisible();
}

test('who is to teach the evening, too, keeps the morning; a wrong group is put right with its hours', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const { Id_Profesor, Id_Materia } = tienda.asignacionDe(leccion);
  const docente = tienda.profesores.get(Id_Profesor)?.Nombre_Completo ?? '';
  const materia = tienda.materiaDe(Id_Materia);
  // Taken before any edit, to show later that the morning hours were left as they were.
  const deManana = tienda.horariosDe(Id_Profesor);
  const page = await entrarComo('control');
  /** Lists the classes in which he gives the subject, or has given it. */
  const clases = async () => {
    const nombres = await lapices(page, docente, materia).evaluateAll((todos) => todos.map((uno) => uno.ariaLabel));
    // Keeps group and shift: a label with "Tercer Semestre A Matutino, de" gives "A Matutino".
    // Labels of other semesters do not match and drop out.
    return nombres.flatMap((nombre) => /Tercer Semestre (.*), de/.exec(nombre ?? '')?.[1] ?? []);
  };

  let editor = await editar(page, docente, materia, 'Tercer Semestre A Matutino');
  await editor.getByLabel('Turno principal *').selectOption('VES');
  await editor.getByRole('button', { name: 'Guardar cambios' }).click();
  await responder(
    page,
    `¿${docente} deja de dar ${materia} en Tercer Semestre A Matutino?`,
    'No, da las dos',
    'Tercer Semestre A Vespertino se agrega, aún sin horario',
  );
  // Answering that he gives both adds the evening class and keeps the two morning ones.
  expect(await clases()).toEqual(['A Matutino', 'B Matutino', 'A Vespertino']);
  expect(tienda.horariosDe(Id_Profesor)).toEqual(deManana);

  await test.step('it was C, where the lesson goes along', async () => {
    // A Map keeps the order of insertion, so the last assignment is the one just added.
    const carga = [...tienda.asignaciones.values()].at(-1);
    if (!carga) throw new Error('nothing was added');
    const lugar = { Dia_Semana: 'Sábado', Hora_Inicio: '16:00', Hora_Fin: '16:50', Aula: '' } as const;
    // Gives the new assignment one lesson, as there must be hours for the move to C to take along.
    programar(tienda, [{ carga, lugar, nombre: 'Sábado' }], carga.Periodo_Escolar);
    editor = await editar(page, docente, materia, 'Tercer Semestre A Vespertino');
    await editor.getByLabel('3° A').uncheck();
    await editor.getByLabel('3° C').check();
    await editor.getByRole('button', { name: 'Guardar cambios' }).click();
    await responder(
      page,
      `¿${docente} deja de dar ${materia} en Tercer Semestre A Vespertino?`,
      'Sí, deja de darla',
      'su horario pasa a Tercer Semestre C Vespertino',
    );
    expect(await clases()).toEqual(['A Matutino', 'B Matutino', 'C Vespertino']);
    // Exactly one lesson of the subject in C means that the Saturday hour moved there and was not
    // doubled.
    const enC = tienda.semanaDe({ Id_Grado: '3', Id_Grupo: 'C', Id_Turno: 'VES' });
    expect(enC.filter((una) => tienda.asignacionDe(una).Id_Materia === Id_Materia)).toHaveLength(1);
  });
});

test('in February groups go up in the middle of the cycle: nobody has an empty class, and the next subject takes the week along', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, persona, leccion } = alumnoEnClase(escuela);
  const { Id_Profesor, Id_Materia } = tienda.asignacionDe(leccion);
  const docente = tienda.profesores.get(Id_Profesor)?.Nombre_Completo ?? '';
  const materia = tienda.materias.get(Id_Materia);
  if (!materia) throw new Error('nobody teaches then');
  // The next semester's subject is a copy of the present one with its own id, grade and name, so
  // the editor has something to switch to.
  tienda.materias.set('M-IV', { ...materia, Id_Materia: 'M-IV', Id_Grado: '4', Nombre_Materia: 'Matemáticas IV' });
  // A function, because persona changes class on promotion: called later, it gives the week of the
  // new class.
  const semana = () => tienda.semanaDe(persona).map((una) => `${una.Dia_Semana} ${una.Hora_Inicio}`);
  // Worked out now, while the student is still in the old class, and only for the lessons of this
  // one assignment.
  const horas = tienda
    .semanaDe(persona)
    .flatMap((una) => (una.Id_Asignacion === leccion.Id_Asignacion ? `${una.Dia_Semana} ${una.Hora_Inicio}` : []));
  const page = await entrarComo('control');
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Gestión por lotes' }).click();
  const lotes = dialogo(page, 'Gestión por lotes de alumnos');
  for (const [campo, opcion] of Object.entries({
    'Grado actual': '3',
    'Grupo actual': 'A',
    'Turno actual': 'MAT',
    'Grado destino': '4',
    'Grupo destino': 'A',
  }))
    await lotes.getByLabel(campo).selectOption(opcion);
  await lotes.getByRole('button', { name: 'Promover alumnos' }).click();
  await page.getByRole('button', { name: 'Sí, promover grupo' }).click();
  await expect(page.getByText(/alumnos promovidos/)).toBeVisible();

  escuela.reloj.poner('2026-10-20T10:20:00');
  const profesor = await entrarComo('docente');
  await profesor.goto('/profesor/horario.html');
  // Waiting for the group that stays proves the timetable has loaded; otherwise the count of zero
  // below would also hold for an empty page.
  await expect(profesor.getByText('3 B').first()).toBeVisible();
  await expect(profesor.getByText('3 A')).toHaveCount(0);

  const otroDia = await entrarComo('control');
  // The assignment still bears the old class, although its students have moved up.
  const editor = await editar(otroDia, docente, materia.Nombre_Materia, 'Tercer Semestre A Matutino');
  await editor.getByLabel('Semestre / Grado *').selectOption('4');
  await editor.getByLabel('Materia *').selectOption('M-IV');
  await editor.getByRole('button', { name: 'Guardar cambios' }).click();
  // The toast follows the save directly; no question about giving up the old class is answered
  // here.
  await expect(otroDia.locator('.tesmor-toast', { hasText: 'Asignación actualizada' })).toBeVisible();
  expect(mismaClase(persona, { Id_Grado: '4', Id_Grupo: 'A', Id_Turno: 'MAT' })).toBe(true);
  // The new class has exactly the hours that the old assignment had, no more and in the same
  // order.
  expect(semana()).toEqual(horas);
  const alumno = await entrarComo('alumno');
  await alumno.goto('/alumnos/dashboard.html');
  await expect(alumno.getByText('Matemáticas IV').first()).toBeVisible();
});
