/*
 * Drives the office's changes to assignments and its promotions of classes through the API, and
 * checks where lessons, past records and teachers' views end up. abrirOficina gives each test a
 * fresh server with helpers that send changes and list a class's week as plain strings, so that
 * weeks can be compared before and after. The clock is part of the setup: what has been given by
 * the time of a change stays with the old class, teacher or subject, so tests move it before a
 * change, and often again before they read the result.
 */
import { expect, test } from 'vitest';
import type { Asignacion } from '../../modelo/horarios';
import type { Clase } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { laCalifica } from '../calificaciones';

/**
 * The shift defaults to MAT, so a class with the same grade and letter in the other shift has to
 * be asked for with VES.
 */
const en = (Id_Grado: string, Id_Grupo: string, Id_Turno = 'MAT'): Clase => ({ Id_Grado, Id_Grupo, Id_Turno });

/** Opens the office, and what it does with the pencil of an assignment. */
async function abrirOficina() {
  const servidor = await abrirPrueba();
  const { tienda } = servidor.como('control', 'personal');
  const pedir = (metodo: 'GET' | 'POST' | 'PUT', direccion: string, cuerpo?: object) =>
    servidor.como('control', 'personal').pedir(metodo, direccion, cuerpo);
  // Puts an assignment into the fields that the API takes. No grade goes along: an assignment
  // moves to another grade by getting a subject of that grade, as M-2 does below.
  const datosDe = (una: Asignacion) => ({
    id_profesor: una.Id_Profesor,
    id_materia: una.Id_Materia,
    id_grupos: [una.Id_Grupo],
    id_turno: una.Id_Turno,
    periodo_escolar: una.Periodo_Escolar,
    horas_semana: 5,
  });
  // Sends the whole record with the changes laid over it, so that { id_grupos: ['A'] } alters the
  // letter and repeats the teacher, subject, shift and period as they are.
  const cambiar = (una: Asignacion, cambios: object): Promise<{ message: string }> =>
    pedir('PUT', `/api/asignaciones/${una.Id_Asignacion}`, { ...datosDe(una), ...cambios });
  /** Finds who gives a class a subject. */
  const asignacionDe = (clase: Clase, materia: string) =>
    tienda.asignacionesDelGrupo(clase).find((una) => tienda.materiaDe(una.Id_Materia) === materia) ?? expect.fail();
  /** Lists a class's lessons of a subject, with their teacher. */
  const semana = (clase: Clase, materia: string) =>
    tienda.semanaDe(clase).flatMap((una) => {
      // A lesson becomes a string such as "Miércoles 16:00" followed by the teacher's id. Tests
      // rely on that order: they split off day and start, or replace the id to say who should have
      // the hour now. Lessons of other subjects give an empty list, which flatMap drops.
      const { Id_Materia, Id_Profesor } = tienda.asignacionDe(una);
      return tienda.materiaDe(Id_Materia) === materia ? `${una.Dia_Semana} ${una.Hora_Inicio} ${Id_Profesor}` : [];
    });
  const crearMateria = async (Nombre_Materia: string, Id_Grado: string) =>
    (await pedir('POST', '/api/materias', { Nombre_Materia, Clave_Materia: Nombre_Materia, Id_Grado })).data.Id_Materia;
  return { ...servidor, tienda, pedir, datosDe, cambiar, asignacionDe, semana, crearMateria };
}

// The two cases differ only in when the letter is corrected. On 13 October the first Wednesday
// lesson is still to come, so the one assignment just becomes A's. By the evening of 21 October
// two Wednesdays have been given in C, so that assignment stays as inactive and A gets another.
test.each([
  ['before anything was given leaves nothing behind', '2026-10-13T10:30:00', ['A']],
  ['later leaves the rolls where they were', '2026-10-21T18:00:00', ['C Inactiva', 'A']],
])('a wrong letter that is corrected takes the hours along, and %s', async (_, cuando, quedan) => {
  const { reloj, tienda, pedir, datosDe, cambiar, semana, crearMateria } = await abrirOficina();
  const [otra = expect.fail()] = tienda.asignacionesDelGrupo(en('3', 'A'));
  const id_materia = await crearMateria('Ajedrez', '3');
  // Gives the new subject to the teacher of an existing assignment in 3 A, but with the letter C,
  // which is the mistake to correct.
  await pedir('POST', '/api/asignaciones', { ...datosDe(otra), id_materia, id_grupos: ['C'] });
  const suyas = () => [...tienda.asignaciones.values()].filter((una) => una.Id_Materia === id_materia);
  const [mal = expect.fail()] = suyas();
  const lugar = { Dias: ['Miércoles'], Hora_Inicio: '16:00', Hora_Fin: '16:50' };
  await pedir('POST', '/api/horarios-clases', { Id_Asignacion: mal.Id_Asignacion, ...lugar });
  reloj.poner(cuando);
  await cambiar(mal, { id_grupos: ['A'] });
  // Either way the week shows the hour in A, with the same teacher, and nothing in C.
  expect([en('3', 'A'), en('3', 'C')].map((clase) => semana(clase, 'Ajedrez'))).toEqual([
    [`Miércoles 16:00 ${otra.Id_Profesor}`],
    [],
  ]);
  expect(suyas().map(({ Id_Grupo, Activo }) => (Activo ? Id_Grupo : `${Id_Grupo} Inactiva`))).toEqual(quedan);
  const dadas = tienda.horariosDelDia(otra.Id_Profesor, '2026-10-14').map((una) => tienda.asignacionDe(una));
  // Looks up who had the lesson on Wednesday 14 October. Two assignments left means that it had
  // been given before the correction, so it must still count for C; otherwise it is A's.
  expect(dadas.find((una) => una.Id_Materia === id_materia)?.Id_Grupo).toBe(quedan.length > 1 ? 'C' : 'A');
});

test('two teachers swap their groups by the letters: each group keeps its hours, and none is without a teacher', async () => {
  const { reloj, tienda, cambiar, asignacionDe, semana } = await abrirOficina();
  const grupos = [en('5', 'A'), en('5', 'B')];
  const semanas = () => grupos.map((clase) => semana(clase, 'Literatura'));
  const otro = [...tienda.profesores.keys()].at(-1) ?? expect.fail();
  // Gives 5 B to another teacher first, so that the two groups have different ones to swap.
  await cambiar(asignacionDe(en('5', 'B'), 'Literatura'), { id_profesor: otro });
  reloj.poner('2026-10-21T18:00:00');
  const antes = semanas();
  const [deA, deB] = grupos.map((clase) => asignacionDe(clase, 'Literatura'));
  const { Id_Profesor } = deA ?? expect.fail();
  // At this point the hours of 5 B still belong to the other teacher, so the first half of the
  // swap reports that it finds no place. The second half must not: once it is made, both groups
  // have their teacher.
  expect((await cambiar(deA ?? expect.fail(), { id_grupos: ['B'] })).message).toContain('Sin lugar en el horario');
  expect((await cambiar(deB ?? expect.fail(), { id_grupos: ['A'] })).message).not.toContain('Sin lugar');
  reloj.poner('2026-10-22T07:00:00');
  // Days and times stay with the group and only the teacher's id changes, so the expected weeks
  // are the old ones with the ids exchanged.
  expect(semanas()).toEqual([
    antes[0]?.map((una) => una.replace(Id_Profesor, otro)),
    antes[1]?.map((una) => una.replace(otro, Id_Profesor)),
  ]);
});

test('a subject entered anew under its right name takes the week along; its teacher still has what he graded under the old one', async () => {
  const { tienda, cambiar, semana, crearMateria } = await abrirOficina();
  const [actividad = expect.fail()] = tienda.actividades.values();
  const periodo = tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === actividad.Id_Periodo) ?? expect.fail();
  // Puts the start eight days before the test's today, 13 October, so that the lessons of Monday
  // the 12th fall within the period and count as given.
  periodo.Fecha_Inicio = '2026-10-05'; // it has just begun
  const una =
    tienda.asignacionesDelGrupo(actividad).find(({ Id_Materia }) => Id_Materia === actividad.Id_Materia) ??
    expect.fail();
  const vieja = tienda.materiaDe(una.Id_Materia);
  const delLunes = () =>
    tienda.horariosDelDia(una.Id_Profesor, '2026-10-12').map((cada) => tienda.asignacionDe(cada).Id_Materia);
  // Both are read before the change, since the live week and the past are compared with them
  // afterwards.
  const [antes, deAyer] = [semana(actividad, vieja), delLunes()];
  await cambiar(una, { id_materia: await crearMateria('Matemáticas 3', '3') });
  // The strings hold no subject, so the lessons under both names can be joined and compared with
  // the old week: none may be lost or doubled. How they are shared out between the names is left
  // open, except that the new one must have some.
  expect([...semana(actividad, vieja), ...semana(actividad, 'Matemáticas 3')].sort()).toEqual(antes.sort());
  expect(semana(actividad, 'Matemáticas 3').length).toBeGreaterThan(0);
  // Yesterday's lessons still name the old subject.
  expect(delLunes()).toEqual(deAyer);
  // The right to grade must not hang on the current assignment alone: it names the new subject
  // now, while the activity keeps the old one. The colleague shows that the right is not simply
  // given to everyone.
  expect(laCalifica(tienda, una.Id_Profesor, actividad)).toBe(true);
  const colega = [...tienda.profesores.keys()].find((id) => id !== una.Id_Profesor) ?? expect.fail();
  expect(laCalifica(tienda, colega, actividad)).toBe(false);
});

test('who ends up with two classes of one letter has the hours that he had there; a colleague goes on with the others', async () => {
  const { reloj, tienda, pedir, datosDe, cambiar, asignacionDe, semana } = await abrirOficina();
  const una = asignacionDe(en('5', 'A'), 'Literatura');
  const otro = [...tienda.profesores.keys()].at(-1) ?? expect.fail();
  const semanas = () => [en('5', 'A'), en('5', 'A', 'VES')].map((clase) => semana(clase, 'Literatura'));
  const [deManana = [], deTarde] = semanas();
  // The colleague gets 5 A in the morning before its teacher leaves it, so there is somebody for
  // those hours to pass to.
  await pedir('POST', '/api/asignaciones', { ...datosDe(una), id_profesor: otro });
  await cambiar(una, { id_turno: 'VES' }); // where he gives it already
  reloj.poner('2026-10-14T07:00:00');
  // The morning week passes whole to the colleague. The afternoon one stays as it was, without the
  // morning hours added to it.
  expect(semanas()).toEqual([deManana.map((dicha) => dicha.replace(una.Id_Profesor, otro)), deTarde]);
});

test('a class that has gone up in the middle of a cycle is over: nobody finds it on his day, and its hours are free', async () => {
  const { reloj, como, tienda, pedir, cambiar, datosDe, semana } = await abrirOficina();
  const [primero, segundo] = [en('1', 'A'), en('2', 'A')];
  const suyas = tienda.asignacionesDelGrupo(primero).filter((una) => una.Horas_Semana && tienda.cicloDe(una));
  // Picks the assignment behind the first lesson of 1 A's week, which makes sure that it has hours
  // to follow.
  const una = suyas.find(({ Id_Asignacion }) => tienda.semanaDe(primero)[0]?.Id_Asignacion === Id_Asignacion);
  const { Id_Profesor, Id_Materia } = una ?? expect.fail();
  const docente = () => como(tienda.profesores.get(Id_Profesor)?.CURP ?? '', 'profesor');
  // Here Id_Grupo is grade, letter and shift in one string, unlike the bare letter in the store.
  const deSuClase = (clases: { Id_Grupo: string }[]) => clases.filter(({ Id_Grupo }) => Id_Grupo === '1-A-MAT').length;
  const leer = async (camino: string) =>
    deSuClase((await docente().pedir('GET', `/api/profesor-asistencia/horario-semanal${camino}`)).data);
  const horas = semana(primero, tienda.materiaDe(Id_Materia));
  reloj.poner('2026-10-14T14:00:00');
  // Taken before the class goes up: the lessons of the current week, and the list that includes
  // earlier ones.
  const [antes, reportadas] = [await leer(''), await leer('?anteriores=1')];
  expect(antes).toBeGreaterThan(0);
  const destino = { idGradoDestino: '2', idGrupoDestino: 'A' };
  const origen = { idGradoOrigen: '1', idGrupoOrigen: 'A', idTurnoOrigen: 'MAT' };
  expect(await pedir('POST', '/api/alumnos/lote/promover', { ...origen, ...destino })).toMatchObject({ success: true });

  reloj.poner('2026-10-15T06:30:00');
  // On the next morning the class is gone from the teacher's week, but the list with earlier
  // lessons is as long as before, so reports on them can still be reached.
  expect([await leer(''), await leer('?anteriores=1')]).toEqual([0, reportadas]);
  const { data: ofrecidas } = await pedir('GET', '/api/horarios-clases/asignaciones');
  expect(ofrecidas.filter((cada: Clase) => `${cada.Id_Grado}${cada.Id_Grupo}${cada.Id_Turno}` === '1AMAT')).toEqual([]);

  // Nobody has changed the assignments yet, and another class gets one of the hours.
  const [dia = '', Hora_Inicio = ''] = horas[0]?.split(' ') ?? [];
  // Replaces the last digit of the start, so that 08:40 gives an end of 08:49: a short lesson that
  // stays within its own hour.
  const leccion = { Dias: [dia], Hora_Inicio, Hora_Fin: Hora_Inicio.replace(/.$/, '9') };
  // The same teacher and subject for 1 C, so the lesson below falls on an hour that he had with 1
  // A. It is accepted only if that hour no longer counts as taken.
  const nueva = { ...datosDe(una ?? expect.fail()), id_grupos: ['C'] };
  await pedir('POST', '/api/asignaciones', nueva);
  // A Map keeps the order of insertion, so the last assignment is the one just made.
  const enC = [...tienda.asignaciones.values()].at(-1) ?? expect.fail();
  expect(await pedir('POST', '/api/horarios-clases', { Id_Asignacion: enC.Id_Asignacion, ...leccion })).toMatchObject({
    success: true,
  });
  // Saturday keeps this apart from the hour just given to 1 C: the refusal has to come from the
  // class having no pupils, as its message says.
  expect(
    await pedir('POST', '/api/horarios-clases', { Id_Asignacion: una?.Id_Asignacion, ...leccion, Dias: ['Sábado'] }),
  ).toMatchObject({ estado: 409, message: expect.stringContaining('El grupo 1 A ya no tiene alumnos') });

  // The next semester's subject takes the week along, but for the hour that its teacher has given away. The office reads so.
  const materia = tienda.materias.get(Id_Materia) ?? expect.fail();
  tienda.materias.set('M-2', { ...materia, Id_Materia: 'M-2', Id_Grado: '2', Nombre_Materia: 'La que sigue' });
  const { message } = await cambiar(una ?? expect.fail(), { id_materia: 'M-2' });
  // The first hour went to 1 C, so 2 A gets the others, and the message names the day and start of
  // the one left out.
  expect(semana(segundo, 'La que sigue')).toEqual(horas.slice(1));
  expect(message.match(/ya hay otra clase: el (.*) de (.*) a/)?.slice(1)).toEqual([dia.toLowerCase(), Hora_Inicio]);
});

test('a class that goes up before its period is over has ended, too: some schools have one for each semester', async () => {
  const { reloj, tienda, pedir } = await abrirOficina();
  const [periodo = expect.fail()] = tienda.periodos;
  // Replaces the periods within the same array by a single one that ends on 24 October, so the
  // class goes up while it is still running.
  tienda.periodos.splice(0, tienda.periodos.length, { ...periodo, Fecha_Fin: '2026-10-24' });
  const destino = { idGradoDestino: '2', idGrupoDestino: 'A' };
  await pedir('POST', '/api/alumnos/lote/promover', { idGradoOrigen: '1', idGrupoOrigen: 'A', ...destino });
  reloj.poner('2026-10-15T06:30:00');
  expect(tienda.asignacionesDelGrupo(en('1', 'A'))).toEqual([]);
});

test('a teacher whose classes have all gone up has none, and may leave at once; one that stays keeps him', async () => {
  const { como, pedir, asignacionDe } = await abrirOficina();
  const { Id_Profesor } = asignacionDe(en('5', 'A'), 'Literatura');
  const darDeBaja = () => como('control', 'personal').pedir('DELETE', `/api/profesores/${Id_Profesor}`);
  for (const { Id_Grupo, Id_Turno } of [en('5', 'A'), en('5', 'B'), en('5', 'A', 'VES')]) {
    // Asked before each promotion, so that any one of the three classes left is shown to be enough
    // to keep him.
    expect(await darDeBaja()).toMatchObject({ code: 'HAS_CLASSES' });
    const origen = { idGradoOrigen: '5', idGrupoOrigen: Id_Grupo, idTurnoOrigen: Id_Turno };
    await pedir('POST', '/api/alumnos/lote/promover', { ...origen, idGradoDestino: '6', idGrupoDestino: Id_Grupo });
  }
  const { data: todas }: { data: Asignacion[] } = await pedir('GET', '/api/asignaciones');
  expect(todas.filter((una) => una.Id_Profesor === Id_Profesor && una.Activo)).toEqual([]);
  // The clock has not moved since the last promotion, so he can leave on the same day.
  expect(await darDeBaja()).toMatchObject({ success: true });
});

test('who goes on with a class that has gone up finds it first in the gradebook, as soon as a period begins there', async () => {
  const { reloj, como, tienda, pedir, datosDe, asignacionDe, crearMateria } = await abrirOficina();
  const vieja = asignacionDe(en('5', 'A'), 'Literatura');
  const { CURP = '' } = tienda.profesores.get(vieja.Id_Profesor) ?? {};
  const clases = async () => {
    const { data } = await como(CURP, 'profesor').pedir('GET', '/api/profesor-dashboard/mis-asignaciones');
    const suyas: { NomMat: string; Id_Grupo: string }[] = data.asignaciones;
    // Tests subject and group joined, as in "Literatura5-A-MAT", which leaves out his other
    // letters and the other shift. The order of the answer is kept, as it is what this test is
    // about.
    return suyas.flatMap((una) => (/^Literatura.*-A-MAT$/.test(una.NomMat + una.Id_Grupo) ? una.Id_Grupo : []));
  };
  const origen = { idGradoOrigen: '5', idGrupoOrigen: 'A', idTurnoOrigen: 'MAT' };
  await pedir('POST', '/api/alumnos/lote/promover', { ...origen, idGradoDestino: '6', idGrupoDestino: 'A' });
  await pedir('POST', '/api/asignaciones', { ...datosDe(vieja), id_materia: await crearMateria('Literatura II', '6') });
  reloj.poner('2026-10-15T09:00:00');
  // Both classes are listed on either date and only the order turns: the old one leads in October,
  // the new one on 10 November.
  expect(await clases()).toEqual(['5-A-MAT', '6-A-MAT']);
  reloj.poner('2026-11-10T09:00:00');
  expect(await clases()).toEqual(['6-A-MAT', '5-A-MAT']);
});

test.each([
  ['a period for each semester', true],
  ['no periods yet', false],
])(
  'in a cycle for the whole year with %s, teachers find both semesters, however February was prepared',
  async (_, con) => {
    const { reloj, como, tienda, pedir, datosDe, cambiar, asignacionDe, semana, crearMateria } = await abrirOficina();
    const { Id_Ciclo } = tienda.cicloActivo() ?? expect.fail();
    Object.assign(tienda.cicloActivo() ?? {}, {
      Fecha_Inicio: '2026-08-17',
      Fecha_Fin: '2027-07-09',
      Cantidad_Periodos: 2,
    });
    // Empties the store's periods and keeps the first two at hand; they go back only in the case
    // with periods, so the other one runs with none at all.
    const [primero = expect.fail(), segundo = expect.fail()] = tienda.periodos.splice(0);
    Object.assign(primero, { Fecha_Inicio: '2026-08-17', Fecha_Fin: '2027-01-29', Estado: 'CERRADO' });
    Object.assign(segundo, { Fecha_Inicio: '2027-02-01', Fecha_Fin: '2027-07-09' });
    if (con) tienda.periodos.push(primero, segundo);
    const deAntes = ['Matemáticas III', 'Inglés III', 'Ecosistemas'].map((nombre) =>
      asignacionDe(en('3', 'A'), nombre),
    );
    const [mate = expect.fail(), ingles = expect.fail(), eco = expect.fail()] = deAntes;
    const nuevas = ['Matemáticas IV', 'Inglés IV', 'Reacciones'];
    // Promise.all answers in the order of the names, so the ids match them whichever request ends
    // first.
    const [mate4, ingles4, reacciones] = await Promise.all(nuevas.map((nombre) => crearMateria(nombre, '4')));
    const semanas = (clase: Clase, nombres: string[]) => nombres.map((nombre) => semana(clase, nombre));
    const viejas = deAntes.map(({ Id_Materia }) => tienda.materiaDe(Id_Materia));
    // Ordered by subject like nuevas, so that the weeks of the old and the new subjects can be
    // compared place by place at the end.
    const horas = semanas(en('3', 'A'), viejas);
    /** Gives what a teacher finds of a class: whether he grades it, and on how many days his reports tell of its lessons. */
    const deClase = async ({ Id_Profesor }: Asignacion, clase: string) => {
      const docente = como(tienda.profesores.get(Id_Profesor)?.CURP ?? '', 'profesor');
      const leer = async (camino: string) => (await docente.pedir('GET', camino)).data;
      const esSuya = ({ Id_Grupo }: { Id_Grupo: string }) => Id_Grupo === clase;
      const lecciones = (await leer('/api/profesor-asistencia/horario-semanal?anteriores=1')).filter(esSuya);
      const dias = { fecha_inicio: '2026-08-17', fecha_fin: '2027-07-09' };
      // Asks for a report on each lesson of the class over the whole year; the length of its
      // tendencia is the number of days reported.
      const reportes = lecciones.map(({ Id_Horario_Clase }: { Id_Horario_Clase: number }) =>
        leer(`/api/profesor-asistencia/reporte/${Id_Horario_Clase}?${new URLSearchParams(dias)}`),
      );
      return {
        califica: (await leer('/api/profesor-dashboard/mis-asignaciones')).asignaciones.some(esSuya),
        reportados: (await Promise.all(reportes)).map(({ tendencia }) => tendencia.length),
      };
    };

    reloj.poner('2027-01-27T11:00:00'); // too early
    // Prepares the second semester while the first is still running. The week of 3 A must not
    // change by it.
    await pedir('POST', '/api/asignaciones', { ...datosDe(ingles), id_materia: ingles4 });
    expect(semanas(en('3', 'A'), viejas)).toEqual(horas);

    reloj.poner('2027-01-30T18:00:00');
    // Read after the last school day of the semester and before anything is changed, as the
    // measure for what teachers must still find in February.
    const enOtono = await Promise.all(deAntes.map((una) => deClase(una, '3-A-MAT')));
    const [origen, destino] = [
      { idGradoOrigen: '3', idGrupoOrigen: 'A', idTurnoOrigen: 'MAT' },
      { idGradoDestino: '4', idGrupoDestino: 'A' },
    ];
    await pedir('POST', '/api/alumnos/lote/promover', { ...origen, ...destino });
    // The three subjects take different ways into February: this one is only renamed by the
    // pencil, English moves onto an assignment that was prepared in January, and the third is
    // switched off and replaced through an imported timetable.
    await cambiar(mate, { id_materia: mate4 });
    await cambiar(ingles, { id_materia: ingles4 });
    await cambiar(eco, { horas_semana: 4, activo: false }); // as the pencil sends what it shows as inactive
    // Rebuilds the lessons of the third subject from their strings, for the new subject and the
    // new class but with the same teacher, day and start.
    const horarios = horas[2]?.map((una) => {
      const [dia, horaInicio = ''] = una.split(' ');
      const lugar = { dia, horaInicio, horaFin: horaInicio.replace(/.$/, '9') };
      return { ...lugar, idMateria: reacciones, idProfesor: eco.Id_Profesor, idGrupo: '4-A-MAT' };
    });
    await pedir('POST', '/api/horarios-clases/ia-implementar', { horarios, idCiclo: Id_Ciclo, ceden: [] });

    reloj.poner('2027-02-02T07:00:00');
    // All three ways must lead to the same week as before, now in 4 A.
    expect(semanas(en('4', 'A'), nuevas)).toEqual(horas);
    // The autumn class reads just as it did on 30 January, both in the right to grade and in the
    // days reported for each lesson.
    expect(await Promise.all(deAntes.map((una) => deClase(una, '3-A-MAT')))).toEqual(enOtono);
    for (const una of deAntes) expect(await deClase(una, '4-A-MAT')).toMatchObject({ califica: true });
  },
);
