/*
 * Checks what becomes of lessons, rolls, grades and notices when a class passes from one school
 * year to the next, or an assignment is changed within a year. A helper opens a school with the
 * old year's timetable and one planned assignment in the new year. The tests then act through the
 * routes as office, teacher or student, move the clock, and compare what the routes and the store
 * say. Two more helpers set up changes within one cycle and pairs of teachers whose weeks overlap
 * by a given number of lessons.
 */
import { expect, test } from 'vitest';
import { agrupar } from '../../../src/runtime/agrupar';
import type { EstadoMarca } from '../../modelo/asistencia';
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import { type Alumno, claveDeClase, type Profesor } from '../../modelo/tipos';
import { sumarDias } from '../../reloj';
import { abrirPrueba } from '../../servidor-de-prueba';
import { guardarMarcas } from '../asistencia/clases';
import { alumnosPorCalificar, esDeLaCarga, laCalifica } from '../calificaciones';
import { asignar } from '../personas/plantilla';
import { mismaClase } from '../tienda';
import { coinciden, leccionesDe } from './choques';

const TERCERO_A = { Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' };
const DE_3A = 'grado=3&grupo=A&turno=MAT';
const NUEVO = 'C-NUEVO';

/** Opens a school in its second August, or before it: last year's lessons are there, and the next year is planned. */
async function abrirEnAgosto(momento: string) {
  // The school opens in April, while the old year is on, and the clock goes to the wanted moment
  // after the new cycle has been added. What is seeded at the opening is therefore last year's as
  // seen from August.
  const servidor = await abrirPrueba('2027-04-20T10:20:00');
  const control = () => servidor.como('control', 'personal');
  const { tienda } = control();
  // Read before the push below, after which the last cycle is the new one. The new one copies what
  // isn't overridden, such as whether it is active.
  const viejo = tienda.ciclos.at(-1) ?? expect.fail();
  const fechas = { Fecha_Inicio: '2027-08-23', Fecha_Fin: '2028-07-14' };
  tienda.ciclos.push({ ...viejo, Id_Ciclo: NUEVO, Nombre_Ciclo: 'Ciclo 2027-2028', ...fechas });
  servidor.reloj.poner(momento);
  // The last teacher in the store gets the new assignment. Several tests rely on his being another
  // one than who had the subject in 3 A last year.
  const [profesor] = [...tienda.profesores.keys()].slice(-1);
  const materia = [...tienda.materias.values()].find(({ Id_Grado }) => Id_Grado === '3') ?? expect.fail();
  const carga = { Id_Profesor: profesor ?? '', Id_Materia: materia.Id_Materia, Id_Grado: '3', Id_Turno: 'MAT' };
  // Goes straight to the store and gives the class a subject without any lessons. Whatever the new
  // year has in its timetable comes from the requests of the tests.
  asignar(tienda, { ...carga, Periodo_Escolar: NUEVO, Horas_Semana: 5, Activo: true }, ['A']);
  const asignacion = [...tienda.asignaciones.values()].find((una) => una.Periodo_Escolar === NUEVO) ?? expect.fail();

  /** Plans the lessons of these days at an hour that the old year doesn't have. */
  const planear = (...Dias: string[]) =>
    control().pedir('POST', '/api/horarios-clases', {
      Id_Asignacion: asignacion.Id_Asignacion,
      Dias,
      Hora_Inicio: '16:00',
      Hora_Fin: '16:50',
    });
  const alumno = () => {
    const [uno] = tienda.alumnosDe(TERCERO_A);
    return servidor.como(uno?.CURP ?? '', 'alumno');
  };
  // Goes by subject and class and leaves the year out, so it finds lessons of both years; the
  // readers below tell them apart.
  const esSuya = (una: HorarioClase) => {
    const { Id_Materia, Id_Grado, Id_Grupo } = tienda.asignacionDe(una);
    return Id_Materia === materia.Id_Materia && `${Id_Grado}${Id_Grupo}` === '3A';
  };
  /** Tells of which year the subject's lessons are that the office, the class and last year's teacher read. */
  async function leer() {
    const { data: semana } = await control().pedir('GET', `/api/horarios-clases/parrilla?${DE_3A}`);
    const { clases: suyas } = await alumno().pedir('GET', '/api/asistencia-movil/mi-horario');
    const docente = await servidor.como('docente', 'profesor').pedir('GET', '/api/profesor-asistencia/horario-semanal');
    // Reduces the lessons that were read to the years they belong to, in the order in which they
    // first turn up. An empty list means that the reader sees no lesson of the subject, and an id
    // that the store doesn't know fails the test.
    const anios = (ids: { Id_Horario_Clase: number }[]) => [
      ...new Set(
        ids
          .map(({ Id_Horario_Clase }) => tienda.horariosClase.get(Id_Horario_Clase) ?? expect.fail())
          .filter(esSuya)
          .map((horario) => (tienda.asignacionDe(horario).Periodo_Escolar === NUEVO ? 'nuevo' : 'viejo')),
      ),
    ];
    // In the teacher's rows Id_Grupo holds the key of the whole class, such as 3-A-MAT, and not
    // its letter. This looks for any lesson in that class, whatever its subject.
    const en3A = docente.data.filter(({ Id_Grupo }: typeof TERCERO_A) => Id_Grupo === claveDeClase(TERCERO_A));
    return { oficina: anios(semana.clases), alumno: anios(suyas), docente: en3A.length > 0 };
  }
  return { ...servidor, tienda, control, alumno, planear, esSuya, leer };
}

/**
 * Readings before and after the change. The teacher who is asked had the class last year, so for
 * him the new year means that it is gone.
 */
const VIEJO = { oficina: ['viejo'], alumno: ['viejo'], docente: true };
const SOLO_NUEVO = { oficina: ['nuevo'], alumno: ['nuevo'], docente: false };

// The three moments lie before the new year, in its first week after the last school day, and a
// minute before seven on its first day. The outcome has to be the same: one planned lesson puts
// off the old ones of this subject at once, whatever their hours.
test.each([
  ['in the holidays', '2027-08-10T10:20:00'],
  ['on a Saturday', '2027-08-28T06:20:00'],
  ['on the first school day, at seven', '2027-08-23T06:59:00'],
])(
  'once a class has a subject in the new year, it has none of last year’s lessons of it, but the others: %s',
  async (_, momento) => {
    const { planear, leer, esSuya, control, tienda } = await abrirEnAgosto(momento);
    // Gathered before anything is planned. The check further down also asks for a length, because
    // `every` is true of an empty list.
    const demas = [...tienda.horariosClase.values()].filter((una) => !esSuya(una));
    expect(await leer()).toEqual(VIEJO);
    expect(await planear('Martes')).toMatchObject({ success: true });
    expect(await leer()).toEqual(SOLO_NUEVO);
    expect(demas.length > 0 && demas.every(tienda.seDa)).toBe(true);
    expect(await planear('Jueves')).toMatchObject({ success: true });
    expect(await leer()).toEqual(SOLO_NUEVO);

    // It was the wrong class.
    for (const { lugar } of [...tienda.horariosClase.values()].flatMap((lugar) =>
      tienda.asignacionDe(lugar).Periodo_Escolar === NUEVO ? { lugar } : [],
    ))
      await control().pedir('DELETE', `/api/horarios-clases/${lugar.Id_Horario_Clase}`);
    // With the new lessons deleted so early, last year's come back. Once they have been in force
    // for weeks this is different, as a later test shows.
    expect(await leer()).toEqual(VIEJO);
  },
);

test('what a class has in the new year takes the place of last year’s lesson at that hour; with the last one its teacher goes', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-28T10:20:00');
  // This assignment supplies the lessons that push out the others. Its own subject is left out of
  // the search below, because all of last year's lessons of it would go with the first new one and
  // not one by one.
  const nueva = [...tienda.asignaciones.values()].find((una) => una.Periodo_Escolar === NUEVO) ?? expect.fail();
  // The sort puts the subject with the fewest weekly hours first, and the loop below runs once for
  // each of its lessons.
  const [corta = expect.fail()] = [...tienda.asignaciones.values()]
    .filter((una) => una.Id_Grado === '3' && una.Id_Grupo === 'A' && una.Id_Materia !== nueva.Id_Materia)
    .sort((una, otra) => una.Horas_Semana - otra.Horas_Semana);
  const suyas = () =>
    [...tienda.horariosClase.values()].filter((una) => una.Id_Asignacion === corta.Id_Asignacion && tienda.seDa(una));
  // With a single lesson the loop would end before it could show that the subject is still taught
  // after losing one.
  expect(suyas().length).toBeGreaterThan(1);
  // Puts a new lesson at the hour of the first one left, then expects exactly that one to be gone
  // and the others to stay in their order. The list is read again after each turn, so the loop
  // ends when the last has been displaced; until then its assignment has to count as taught.
  for (let quedan = suyas(); quedan.length; quedan = suyas()) {
    expect(tienda.seImparte(corta)).toBe(true);
    const [{ Dia_Semana, Hora_Inicio, Hora_Fin } = expect.fail()] = quedan;
    const lugar = { Id_Asignacion: nueva.Id_Asignacion, Dias: [Dia_Semana], Hora_Inicio, Hora_Fin };
    expect(await control().pedir('POST', '/api/horarios-clases', lugar)).toMatchObject({ success: true });
    expect(suyas()).toEqual(quedan.slice(1));
  }
  expect(tienda.seImparte(corta)).toBe(false);
});

// The second value is part of the route and also decides which record is deleted: the assignment
// itself or its one lesson.
test.each([
  ['loses its teacher', 'asignaciones'],
  ['is planned anew', 'horarios-clases'],
])('a subject that %s in the new year doesn’t bring back last year’s lessons', async (_, registro) => {
  const { planear, leer, control, tienda, reloj } = await abrirEnAgosto('2027-08-21T10:20:00');
  await planear('Martes');
  // By October the new lesson has been in force for weeks. That is the difference from the first
  // test, where a deletion in August brings last year's lessons back.
  reloj.poner('2027-10-13T10:20:00');
  expect(await leer()).toEqual(SOLO_NUEVO);
  // A Map keeps the order of insertion, so the last lesson is the one that was just planned.
  const nueva = [...tienda.horariosClase.values()].at(-1) ?? expect.fail();
  const id = registro === 'asignaciones' ? nueva.Id_Asignacion : nueva.Id_Horario_Clase;
  expect(await control().pedir('DELETE', `/api/${registro}/${id}`)).toMatchObject({ success: true });
  // Read on the day after the deletion. Empty lists are expected and not 'viejo': the subject has
  // no lessons at all now.
  reloj.poner('2027-10-14T10:20:00');
  expect(await leer()).toEqual({ oficina: [], alumno: [], docente: false });
});

test('a lesson that came along from last year, and is taken off on the same day, stays off', async () => {
  const { control, tienda, reloj } = await abrirEnAgosto('2027-08-10T10:20:00');
  const [vieja = expect.fail()] = tienda.asignacionesDelGrupo(TERCERO_A);
  const { Id_Asignacion, Id_Profesor, Id_Materia } = vieja;
  const carga = { id_profesor: Id_Profesor, id_materia: Id_Materia, id_grupos: ['A'], id_turno: 'MAT' };
  const datos = { ...carga, periodo_escolar: NUEVO, horas_semana: 1 };
  // Saves last year's assignment under the new cycle. The request names no lessons, yet the class
  // must have some of the subject afterwards.
  await control().pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, datos);
  const suyas = () => tienda.semanaDe(TERCERO_A).filter((una) => tienda.asignacionDe(una).Id_Materia === Id_Materia);
  expect(suyas().length).toBeGreaterThan(0);
  // Takes off what the class has of the subject now. The list is made before the first deletion,
  // so the loop doesn't skip any.
  for (const una of suyas()) await control().pedir('DELETE', `/api/horarios-clases/${una.Id_Horario_Clase}`);
  // Unlike lessons planned from nothing, whose deletion in August brings the old ones back, those
  // taken over leave a gap. It is checked on the same day and again a week into the new year.
  expect(suyas()).toEqual([]);
  reloj.poner('2027-08-30T10:20:00');
  expect(suyas()).toEqual([]);
});

test('what is planned in June begins with its year, and until then the old one goes on, also switched off', async () => {
  const { planear, leer, reloj, control, como, tienda } = await abrirEnAgosto('2027-06-15T10:20:00');
  expect(await planear('Martes', 'Jueves')).toMatchObject({ success: true });
  // In June both weeks exist at once. The office sees the old lessons and the planned ones, while
  // student and teacher go by the old week until its year is over.
  expect(await leer()).toEqual({ ...VIEJO, oficina: ['viejo', 'nuevo'] });
  // The cycle that holds this June day is the old one. Switching it off must not change who reads
  // what, nor the first day of the cycle that the teacher's rows give.
  const { Id_Ciclo, Fecha_Inicio } = tienda.ciclosEn('2027-06-15')[0] ?? expect.fail();
  await control().pedir('PUT', `/api/ciclos-escolares/${Id_Ciclo}/desactivar`);
  expect(await leer()).toEqual({ ...VIEJO, oficina: ['viejo', 'nuevo'] });
  const { data: semana } = await como('docente', 'profesor').pedir('GET', '/api/profesor-asistencia/horario-semanal');
  expect(semana[0].Inicio_Ciclo).toBe(Fecha_Inicio);
  // The second day of the new year. Nothing has been sent since June except the deactivation, so
  // the change of weeks comes from the date.
  reloj.poner('2027-08-24T06:00:00');
  expect(await leer()).toEqual(SOLO_NUEVO);
});

test('a teacher has the students of the groups that he gives now, not last year’s nor next year’s', async () => {
  const { planear, tienda, reloj, como } = await abrirEnAgosto('2027-06-15T10:20:00');
  await planear('Martes', 'Jueves');
  tienda.tutorias.clear(); // a group's tutor has its students, too
  // The last assignment in the store is the one that abrirEnAgosto made for the new year.
  const [{ Id_Materia, Id_Profesor: delNuevo } = expect.fail()] = [...tienda.asignaciones.values()].slice(-1);
  // Takes the first match in the order of insertion. Last year's assignment of the same class and
  // subject was there before the new one, so it is found first.
  const { Id_Profesor: delViejo } =
    [...tienda.asignaciones.values()].find((una) => mismaClase(una, TERCERO_A) && una.Id_Materia === Id_Materia) ??
    expect.fail();
  const [alumno] = tienda.alumnosDe(TERCERO_A);
  // Asks both teachers for their groups and for the details of one student, and expects the two
  // routes to agree: who has the group may open the student, and who hasn't may not.
  const quienesLosTienen = async () => {
    const suyos: string[] = [];
    for (const id of [delViejo, delNuevo]) {
      const { pedir } = como(tienda.profesores.get(id)?.CURP ?? '', 'profesor');
      const { data: grupos } = await pedir('GET', '/api/profesor-asistencia/grupos');
      const esta = grupos.some(({ Id_Grupo }: Asignacion) => Id_Grupo === claveDeClase(TERCERO_A));
      const { success } = await pedir('GET', `/api/profesor-asistencia/alumno-detalle/${alumno?.Id_Alumnado}`);
      expect(success).toBe(esta);
      if (esta) suyos.push(id);
    }
    return suyos;
  };
  // The new lessons are planned already, but the old year is still on. After the clock has moved
  // to the end of August, the answer is the other teacher alone.
  expect(await quienesLosTienen()).toEqual([delViejo]);
  reloj.poner('2027-08-30T10:20:00');
  expect(await quienesLosTienen()).toEqual([delNuevo]);
});

test('past days keep last year’s lessons, and so does a morning on which the new week is entered', async () => {
  const { planear, esSuya, tienda, reloj } = await abrirEnAgosto('2027-08-24T10:30:00');
  // Asks for the lessons of one date, where other tests ask which are given at present. Thus a
  // past day can be read again after the timetable has changed.
  const lecciones = (fecha: string) =>
    [...tienda.horariosClase.values()].filter(
      (una) => mismaClase(tienda.asignacionDe(una), TERCERO_A) && tienda.esLectivo(una, fecha),
    );
  const del = (fecha: string) => lecciones(fecha).length;
  // A Tuesday in the old year, and the Monday on which the new one began. Both are over when the
  // new lessons are entered on Tuesday the 24th at half past ten.
  const dias = ['2027-06-15', '2027-08-23'];
  const antes = dias.map(del);
  await planear('Martes', 'Miércoles');
  expect(dias.map(del)).toEqual(antes);
  // On the next day the new week holds for this subject: the one lesson planned for Wednesday is
  // there, and none of last year's.
  expect(lecciones('2027-08-25').filter(esSuya)).toHaveLength(1);
  const hoy = del('2027-08-24');
  expect(hoy).toBeGreaterThan(1);
  reloj.poner('2027-08-26T10:30:00');
  // Read two days later, the Tuesday of the change still has as many lessons as right after the
  // planning, and the days before it as many as before.
  expect([del('2027-08-24'), ...dias.map(del)]).toEqual([hoy, ...antes]);
});

test('last year’s assignment, changed to the new one, stays with its year and its teacher, too', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  // Gives a filter for the old year's lessons of one group, for use with A and B.
  const deTercero = (grupo: string) => (una: HorarioClase) => {
    const { Id_Grado, Id_Grupo, Periodo_Escolar } = tienda.asignacionDe(una);
    return `${Id_Grado}${Id_Grupo}` === `3${grupo}` && Periodo_Escolar !== NUEVO;
  };
  const lecciones = [...tienda.horariosClase.values()];
  const [enA = expect.fail()] = lecciones.filter(deTercero('A'));
  // Looks for a lesson of B at the very hour of one of A. The teacher of B is therefore busy at
  // that hour when A is given to him, which makes the third step below the hard one.
  const aLaVez = lecciones
    .filter(deTercero('B'))
    .find((una) => una.Dia_Semana === enA.Dia_Semana && una.Hora_Inicio === enA.Hora_Inicio);
  if (!aLaVez) throw new Error('no two classes at once');
  // Copies, because the comparisons below need the teachers as they were before the changes,
  // whatever happens to the stored records.
  const [deA, deB] = [tienda.asignacionDe(enA), tienda.asignacionDe(aLaVez)].map((una) => ({ ...una }));
  if (!deA || !deB) return expect.fail();
  const nueva = { Nombre_Completo: 'Rosa Núñez Ávila', Nro_Empleado: 'E777', Telefono: '5512345678' };
  const { Id_Profesor: deNuevoIngreso } = (await control().pedir('POST', '/api/profesores', nueva)).data;

  // Writes out six days from a Monday on as weekday, hour and teacher. Lessons are found by date,
  // so the same function reads a week of June in the old year and the first week of the new one.
  const semana = ({ Id_Materia, Id_Grupo }: Asignacion, lunes: string) =>
    Array.from({ length: 6 }, (_, lugar) => sumarDias(lunes, lugar)).flatMap((dia) =>
      [...tienda.horariosClase.values()].flatMap((una) => {
        const carga = tienda.asignacionDe(una);
        const esSuya = carga.Id_Materia === Id_Materia && carga.Id_Grupo === Id_Grupo && tienda.esLectivo(una, dia);
        return esSuya ? `${una.Dia_Semana} ${una.Hora_Inicio} ${carga.Id_Profesor}` : [];
      }),
    );
  const periodo = tienda.periodos.at(-1) ?? expect.fail();
  // Says whether somebody has students to grade in the old year's last period. It tells if the
  // past still belongs to its teacher.
  const califica = (quien: string, { Id_Materia: idMateria, Id_Grupo: idGrupo }: Asignacion) =>
    alumnosPorCalificar(tienda, quien, periodo, { idMateria, idGrado: '3', idGrupo }).length > 0;
  const [tarea = expect.fail()] = tienda.actividades.values();
  // Any activity serves as a pattern; subject, grade and group are replaced by those in question.
  const tieneSuTarea = (quien: string, { Id_Materia, Id_Grado, Id_Grupo }: Asignacion) =>
    laCalifica(tienda, quien, { ...tarea, Id_Materia, Id_Grado, Id_Grupo });

  // A, which goes on with its teacher at first, is the one of B's in the end, and B somebody new's. Who saves twice
  // changes nothing more.
  for (const [una, id_profesor] of [
    [deA, deA.Id_Profesor],
    [deA, deNuevoIngreso],
    [deA, deB.Id_Profesor],
    [deA, deB.Id_Profesor],
    [deB, deNuevoIngreso],
  ] as const) {
    // The June week is read before the change and has to come out the same afterwards. A class
    // without lessons would let the comparison pass for nothing, hence the check of its length.
    const antes = semana(una, '2027-06-14');
    expect(antes.length).toBeGreaterThan(0);
    const cambio = { id_materia: una.Id_Materia, id_grupos: [una.Id_Grupo], id_turno: una.Id_Turno, horas_semana: 5 };
    const datos = { ...cambio, id_profesor, periodo_escolar: NUEVO };
    // The same message is expected at all five steps, also when the record was already carried
    // over and when the same request comes twice.
    expect(await control().pedir('PUT', `/api/asignaciones/${una.Id_Asignacion}`, datos)).toMatchObject({
      message: 'Ya está en el nuevo ciclo. La del anterior se conserva, con sus listas y calificaciones',
    });
    expect(semana(una, '2027-06-14')).toEqual(antes);
    // The new week has last year's hours with the teacher's id replaced. At the third step that
    // includes the hour at which he also had B last year, so B's old lesson must not stand in the
    // way.
    expect(semana(una, '2027-08-23')).toEqual(antes.map((dicha) => dicha.replace(una.Id_Profesor, id_profesor)));
    expect(califica(una.Id_Profesor, una)).toBe(true);
    // Grades and tasks of the old year stay with who had the class. The teacher named for the new
    // year may touch them if he is the same person, and not otherwise.
    expect(califica(id_profesor, una)).toBe(id_profesor === una.Id_Profesor);
    expect(tieneSuTarea(una.Id_Profesor, una)).toBe(true);
    expect(tieneSuTarea(id_profesor, una)).toBe(id_profesor === una.Id_Profesor);
  }
});

// The flag says whether the old cycle stays active. The new one is switched off in the three
// cases, although its dates are known.
test.each([
  ['the old cycle is still on', '2027-08-17', true],
  ['no cycle is on', '2027-08-17', false],
  ['classes have begun', '2027-08-24', true],
])(
  'a timetable that comes before the office switches the new cycle on takes the old one’s place: %s',
  async (_, dia, sigueElViejo) => {
    const { control, tienda, reloj, alumno } = await abrirEnAgosto(`${dia}T06:00:00`);
    // `&&=` assigns just where a cycle is active, so one that was off stays off. The new cycle
    // fails the second condition, and the old one stays on if the case wants it.
    for (const ciclo of tienda.ciclos) ciclo.Es_Activo &&= sigueElViejo && ciclo.Id_Ciclo !== NUEVO;
    const deAntes = [...tienda.horariosClase.values()].filter((una) => mismaClase(tienda.asignacionDe(una), TERCERO_A));
    const horarios = deAntes.map((una) => {
      const { Id_Materia: idMateria, Id_Profesor: idProfesor } = tienda.asignacionDe(una);
      // Shifts start and end by five minutes where they end in 0: 07:00 becomes 07:05. A new
      // lesson thus overlaps the old one it comes from, and yet can be told from it by its hour.
      const [horaInicio, horaFin] = [una.Hora_Inicio, una.Hora_Fin].map((hora) => hora.replace(/0$/, '5'));
      return { idGrupo: '3-A-MAT', idMateria, idProfesor, dia: una.Dia_Semana, horaInicio, horaFin, aula: '' };
    });
    expect(await control().pedir('POST', '/api/horarios-clases/ia-implementar', { horarios })).toMatchObject({
      creados: { length: horarios.length },
    });
    reloj.poner('2027-08-25T06:00:00');
    const { clases } = await alumno().pedir('GET', '/api/asistencia-movil/mi-horario');
    // Exactly the shifted hours are expected. An old lesson that was left would show up as one too
    // many, with its unshifted start.
    expect(clases.map(({ HoraInicio }: { HoraInicio: string }) => HoraInicio).sort()).toEqual(
      horarios.map(({ horaInicio }) => horaInicio).sort(),
    );
  },
);

test('a timetable that comes as a file takes the place of what the office has taken over from last year', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  // The whole third grade of the morning is carried over, not just A, since its teachers have
  // hours in the other groups as well.
  const deTercero = [...tienda.asignaciones.values()].filter(
    (una) => una.Periodo_Escolar !== NUEVO && una.Activo && `${una.Id_Grado}${una.Id_Turno}` === '3MAT',
  );
  for (const una of deTercero) {
    const carga = {
      id_profesor: una.Id_Profesor,
      id_materia: una.Id_Materia,
      id_turno: 'MAT',
      id_grupos: [una.Id_Grupo],
    };
    // Teacher, subject, group and hours stay the same; only the cycle is another one. The weeks
    // come along, which the count of more than 20 lessons further down confirms for A.
    await control().pedir('PUT', `/api/asignaciones/${una.Id_Asignacion}`, {
      ...carga,
      periodo_escolar: NUEVO,
      horas_semana: una.Horas_Semana,
    });
  }
  const semana = () =>
    [...tienda.horariosClase.values()].flatMap((una) => {
      const carga = tienda.asignacionDe(una);
      const esSuya = carga.Periodo_Escolar === NUEVO && tienda.seDa(una) && mismaClase(carga, TERCERO_A);
      return esSuya ? `${una.Dia_Semana} ${una.Hora_Inicio} ${carga.Id_Materia} ${carga.Id_Profesor}` : [];
    });
  const deAntes = semana();
  expect(deAntes.length).toBeGreaterThan(20);

  const horas = deAntes.map((una) => una.split(' ').slice(0, 2));
  // Makes a new timetable from the old one by turning the hours round: the first lesson gets the
  // hour of the last, the second that of the last but one. The class uses the same hours as
  // before, but with other subjects in them.
  const horarios = deAntes.map((una, lugar) => {
    const [, , idMateria, idProfesor] = una.split(' ');
    const [dia = '', horaInicio = ''] = horas.at(-1 - lugar) ?? [];
    // Adds 40 to the minutes and stops at 59, so the hour needs no carry: 07:00 ends at 07:40, and
    // 07:50 at 07:59. The sum has two digits in either case.
    const horaFin = horaInicio.replace(/..$/, (minutos) => String(Math.min(59, Number(minutos) + 40)));
    return { idGrupo: '3-A-MAT', idMateria, idProfesor, dia, horaInicio, horaFin, aula: '' };
  });
  // The second argument lists the lessons that may give way to the new ones. Left out, it is empty
  // and nothing has to yield.
  const implementar = (filas: typeof horarios, ceden: number[] = []) =>
    control().pedir('POST', '/api/horarios-clases/ia-implementar', { horarios: filas, ceden });
  const enSemana = ({ dia, horaInicio, idMateria, idProfesor }: (typeof horarios)[number]) =>
    `${dia} ${horaInicio} ${idMateria} ${idProfesor}`;

  // Tutoring in the afternoon comes on top of the week, and takes nobody's hour.
  const [primera = expect.fail()] = horarios;
  const asesoria = { ...primera, dia: 'Martes', horaInicio: '16:00', horaFin: '16:50' };
  // Without a lesson that may yield the row is refused, because its hour is taken in the new year
  // already. The tutoring that follows lies in a free hour and needs nobody to yield.
  expect(await implementar([primera])).toMatchObject({ success: false });
  expect(await implementar([asesoria])).toMatchObject({ success: true });
  expect(semana().sort()).toEqual([...deAntes, enSemana(asesoria)].sort());

  // All lessons of the new year may yield, the tutoring just added among them. That is why the
  // final week is the file's alone, without the tutoring.
  const ceden = [...tienda.horariosClase.values()].flatMap((una) =>
    tienda.asignacionDe(una).Periodo_Escolar === NUEVO ? una.Id_Horario_Clase : [],
  );
  expect(await implementar(horarios, ceden)).toMatchObject({ creados: { length: horarios.length } });
  expect(semana().sort()).toEqual(horarios.map(enSemana).sort());
  // The weeks of the other groups were offered up as well, so the audit covers what is left of the
  // whole school and not just of A.
  expect(await control().pedir('GET', '/api/horarios-clases/auditoria-colisiones')).toMatchObject({
    totalColisiones: 0,
  });
});

test.each([
  ['ia-implementar', {}],
  ['inyeccion-asistida', { periodoEscolar: 'Ciclo 2026-2027' }],
])('without a school year to come nothing is planned by %s, and the office reads why', async (como, datos) => {
  const { control, tienda } = await abrirEnAgosto('2027-08-17T10:20:00');
  // Takes away the cycle that abrirEnAgosto has added, so that there is no year for which a lesson
  // could be planned.
  tienda.ciclos.pop();
  const [una = expect.fail()] = tienda.horariosClase.values();
  const { Id_Materia: idMateria, Id_Profesor: idProfesor, ...clase } = tienda.asignacionDe(una);
  const { Id_Grado: idGrado, Id_Grupo: idGrupo, Id_Turno: idTurno } = clase;
  const lugar = { horaInicio: '19:00', horaFin: '19:50', aula: '' };
  const leccion = { ...lugar, idMateria, idProfesor, idGrupo: `${idGrado}-${idGrupo}-${idTurno}`, dia: 'Lunes' };
  const modulos = [{ ...lugar, diaSemana: 'Lunes' }];
  // One body for both routes: the lesson stands in it once as a row of `horarios` and once as an
  // entry of `modulos`, with the class written out beside it.
  const pedido = { ...datos, idProfesor, idMateria, idGrado, idGrupo, idTurno, modulos, horarios: [leccion] };
  expect(await control().pedir('POST', `/api/horarios-clases/${como}`, pedido)).toMatchObject({
    estado: 409,
    message: expect.stringContaining('Aún no hay ciclo escolar'),
  });
});

test('in June the next year takes the hours of this one, which goes on as it is', async () => {
  const { control, tienda, reloj } = await abrirEnAgosto('2027-06-15T07:00:00');
  // A Wednesday in the old year. The list serves three times: to choose the lessons, to show that
  // the day is unchanged afterwards, and to foretell the Wednesday in August.
  const suyas = [...tienda.horariosClase.values()].filter((una) => tienda.esLectivo(una, '2027-06-16'));
  const [pasa = expect.fail()] = suyas;
  const { Id_Asignacion, Id_Profesor, Id_Materia, Id_Grupo, Id_Turno } = tienda.asignacionDe(pasa);
  const carga = { id_profesor: Id_Profesor, id_materia: Id_Materia, id_grupos: [Id_Grupo], id_turno: Id_Turno };
  const datos = { ...carga, periodo_escolar: NUEVO, horas_semana: 5 };
  expect(await control().pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, datos)).toMatchObject({
    message: 'Ya está en el nuevo ciclo. La del anterior se conserva, con sus listas y calificaciones',
  });
  const [nueva = expect.fail()] = tienda.asignacionesDe(Id_Profesor).filter((una) => una.Periodo_Escolar === NUEVO);
  // A lesson of the same class on the same day, but of another assignment. Its hour is the one
  // that the new year is going to take.
  const deOtra = suyas.find(
    (una) => una.Id_Asignacion !== Id_Asignacion && mismaClase(tienda.asignacionDe(una), nueva),
  );
  const { Dia_Semana, Hora_Inicio, Hora_Fin } = deOtra ?? expect.fail();
  const lugar = { Id_Asignacion: nueva.Id_Asignacion, Dias: [Dia_Semana], Hora_Inicio, Hora_Fin };
  // Accepted in June although the old lesson is still given at that hour, because the two belong
  // to years that don't meet.
  expect(await control().pedir('POST', '/api/horarios-clases', lugar)).toMatchObject({ success: true });

  expect([...tienda.horariosClase.values()].filter((una) => tienda.esLectivo(una, '2027-06-16'))).toEqual(suyas);
  expect(await control().pedir('GET', '/api/horarios-clases/auditoria-colisiones')).toMatchObject({
    totalColisiones: 0,
  });
  const { data: semana } = await control().pedir('GET', '/api/horarios-clases');
  // The office's list names the cycle for lessons of the coming year alone. For those of the
  // present one the field is missing.
  for (const una of semana)
    expect(una.Nombre_Ciclo).toBe(una.Id_Asignacion === nueva.Id_Asignacion ? 'Ciclo 2027-2028' : undefined);
  reloj.poner('2027-08-25T07:00:00');
  const enAgosto = [...tienda.horariosClase.values()].filter(
    (una) => una.Id_Asignacion === nueva.Id_Asignacion && tienda.esLectivo(una, '2027-08-25'),
  );
  // On the August Wednesday the new assignment has the hours that it had in June and the one it
  // took over. The starts are compared and not the ids, since lessons that are carried over may be
  // new records.
  const horas = suyas.filter((una) => una.Id_Asignacion === Id_Asignacion || una === deOtra);
  expect(enAgosto.map((una) => una.Hora_Inicio).sort()).toEqual(horas.map((una) => una.Hora_Inicio).sort());
});

// The last value says whether the teacher's hours can come along. In grade 1 the group of that
// letter has lessons at these hours already; the grade 4 made below and the afternoon leave room.
test.each([
  ['semester', { id_materia: 'M-4' }, true],
  ['shift', { id_turno: 'VES' }, true],
  ['semester, whose hours are taken,', { id_materia: 'M-1' }, false],
])(
  'an assignment that goes on in another %s leaves the class its rolls, and takes along what fits of its week',
  async (_, cambio, cabe) => {
    const { como } = await abrirPrueba();
    const { tienda, cuenta, pedir } = como('alumno', 'alumno');
    const [una = expect.fail()] = tienda.semanaDe(cuenta.persona as Alumno);
    const { Id_Asignacion, Id_Profesor, Id_Materia, Id_Grupo, Id_Turno } = tienda.asignacionDe(una);
    const materia = tienda.materias.get(Id_Materia) ?? expect.fail();
    // Copies of the subject for two other grades, with the same name. The name matters: the
    // student's attendance is looked up by it, so it is found wherever the assignment has gone.
    for (const Id_Grado of ['1', '4']) {
      const suya = { ...materia, Id_Materia: `M-${Id_Grado}`, Id_Grado };
      tienda.materias.set(suya.Id_Materia, suya);
    }
    // Counts the classes held so far in the subject, as the student reads them. The office may
    // change the assignment, but this number must not move.
    const tenidas = async () => {
      const { data } = await pedir('GET', '/api/alumno/dashboard/asistencia-detallada');
      return data.find(({ Materia }: Record<string, string>) => Materia === materia.Nombre_Materia)
        .TotalClasesRegistradas;
    };
    const semana = () => tienda.horariosDe(Id_Profesor).map((suya) => `${suya.Dia_Semana} ${suya.Hora_Inicio}`);
    const [antes, horas] = [await tenidas(), semana()];
    expect(antes).toBeGreaterThan(0);
    const carga = { id_profesor: Id_Profesor, id_materia: Id_Materia, id_grupos: [Id_Grupo], id_turno: Id_Turno };
    const datos = { ...carga, periodo_escolar: tienda.cicloActivo()?.Id_Ciclo, horas_semana: 5 };
    // Without changes this sends the assignment as it was at first, which the second call uses to
    // undo the first.
    const cambiar = (id = '', cambios = {}) =>
      como('control', 'personal').pedir('PUT', `/api/asignaciones/${id}`, { ...datos, ...cambios });
    await cambiar(Id_Asignacion, cambio);
    // The rolls are untouched in the three cases. Every one of the teacher's hours is found again
    // where they fit, and at least one is missing where they are taken.
    expect([await tenidas(), horas.every((una) => semana().includes(una))]).toEqual([antes, cabe]);
    // Undone through the teacher's last assignment and not through the first id, since the change
    // may have made a new record. Afterwards the week is whole again, also where hours had been
    // left out.
    await cambiar(tienda.asignacionesDe(Id_Profesor).at(-1)?.Id_Asignacion); // it was a mistake
    expect([await tenidas(), semana().sort()]).toEqual([antes, horas.sort()]);
  },
);

/** Opens the office, and what it sends to change assignments of this cycle. */
async function abrirOficina() {
  const { tienda, pedir } = (await abrirPrueba()).como('control', 'personal');
  // Compares the record itself and not its fields, so lessons that were moved to a similar
  // assignment of the same teacher don't count.
  const suyas = (una: Asignacion) =>
    tienda.horariosDe(una.Id_Profesor).filter((otra) => tienda.asignacionDe(otra) === una);
  // Turns a stored assignment into the body that the office sends, with the group as a list of
  // one. The changes of a test are spread over it.
  const datosDe = ({ Id_Profesor, Id_Materia, Id_Grupo, Id_Turno, Periodo_Escolar }: Asignacion) => ({
    ...{ id_profesor: Id_Profesor, id_materia: Id_Materia, id_grupos: [Id_Grupo], id_turno: Id_Turno },
    ...{ periodo_escolar: Periodo_Escolar, horas_semana: 5 },
  });
  const cambiar = (una: Asignacion, cambios: object): Promise<{ message: string }> =>
    pedir('PUT', `/api/asignaciones/${una.Id_Asignacion}`, { ...datosDe(una), ...cambios });
  return { tienda, pedir, suyas, datosDe, cambiar };
}

test.each([
  ['new to it', false],
  ['down for it already', true],
])(
  'a class keeps its hours in the next semester though its teacher, %s, has others then until they change, too',
  async (_, yaLaTiene) => {
    const { tienda, pedir, suyas, datosDe, cambiar } = await abrirOficina();
    const todas = [...tienda.asignaciones.values()];
    const una = todas.find((cada) => mismaClase(cada, TERCERO_A)) ?? expect.fail();
    // Seeks an assignment of somebody else with a lesson that overlaps one of this class. Giving
    // him the class makes him needed in two places at once.
    const ocupado = todas.find(
      (otra) =>
        otra.Id_Profesor !== una.Id_Profesor &&
        suyas(otra).some((suya) => suyas(una).some((leccion) => coinciden(suya, leccion))),
    );
    const materia = tienda.materias.get(una.Id_Materia) ?? expect.fail();
    tienda.materias.set('M-4', { ...materia, Id_Materia: 'M-4', Id_Grado: '4' });
    const cambios = { id_materia: 'M-4', id_profesor: ocupado?.Id_Profesor };
    const horas = suyas(una).map(({ Id_Horario_Clase }) => Id_Horario_Clase);
    // In this case he has an assignment for grade 4 before the change, so the request meets an
    // existing record instead of having to make one.
    if (yaLaTiene) await pedir('POST', '/api/asignaciones', { ...datosDe(una), ...cambios });
    await cambiar(una, cambios);
    const enCuarto = tienda.semanaDe({ ...TERCERO_A, Id_Grado: '4' });
    // The ids are compared, so the lessons themselves have moved to grade 4. None was dropped on
    // account of his other class, and none was made anew.
    expect(enCuarto.map(({ Id_Horario_Clase }) => Id_Horario_Clase).sort()).toEqual(horas.sort());
  },
);

test('who gives the class of this letter in both shifts has both weeks back after one was put into the other’s shift', async () => {
  const { tienda, suyas, cambiar } = await abrirOficina();
  const todas = [...tienda.asignaciones.values()];
  // Finds the afternoon's counterpart: the same teacher, subject and group letter, in another
  // shift. Nothing but the shift tells the two apart.
  const enLaTarde = (una: Asignacion) =>
    todas.find(
      (otra) =>
        otra.Id_Turno === 'VES' &&
        (['Id_Profesor', 'Id_Materia', 'Id_Grupo'] as const).every((campo) => una[campo] === otra[campo]),
    );
  const una = todas.find((cada) => cada.Id_Turno === 'MAT' && enLaTarde(cada)) ?? expect.fail();
  const otra = enLaTarde(una) ?? expect.fail();
  const semanas = () => [una, otra].map((cada) => suyas(cada).length);
  const antes = semanas();
  // Both weeks must have lessons; otherwise the zero expected below would prove nothing.
  expect(Math.min(...antes)).toBeGreaterThan(0);
  expect((await cambiar(una, { id_turno: 'VES' })).message).toContain('Sin lugar en el horario');
  // The afternoon already has its week, so the morning's lessons find no place there and aren't
  // added to it.
  expect(semanas()).toEqual([0, antes[1]]);
  // The same two records are counted again, so the lessons have to return to the assignment that
  // lost them, as many as before.
  await cambiar(una, { id_turno: 'MAT' });
  expect(semanas()).toEqual(antes);
});

test('whoever reads the wrong class in his roll has the right one in it as soon as the office has put that right', async () => {
  const { como, reloj } = await abrirPrueba();
  const { tienda, cuenta } = como('docente', 'profesor');
  tienda.empezoVacia = true; // else the demo makes up who came
  const { Id_Profesor } = cuenta.persona as Profesor;
  const [leccion = expect.fail()] = tienda.horariosDelDia(Id_Profesor, '2026-10-14');
  const { Id_Materia, Id_Grupo, Id_Turno, Periodo_Escolar } = tienda.asignacionDe(leccion);
  const carga = { id_profesor: Id_Profesor, id_materia: Id_Materia, id_grupos: [Id_Grupo], horas_semana: 5 };
  const enTurno = (id_turno: string) => {
    // The assignment is looked up through the lesson at each call, because the change before may
    // have put the lesson under another one.
    const { Id_Asignacion } = tienda.horariosClase.get(leccion.Id_Horario_Clase) ?? expect.fail();
    const datos = { ...carga, id_turno, periodo_escolar: Periodo_Escolar };
    return como('control', 'personal').pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, datos);
  };
  const lista = async () => {
    const camino = `/api/profesor-asistencia/alumnos/${leccion.Id_Horario_Clase}`;
    return (await como('docente', 'profesor').pedir('GET', camino)).data.alumnos.length;
  };
  // The mistake: the class is entered for the afternoon before its lesson begins. Five minutes
  // into the lesson the teacher opens the roll, and it has no students.
  await enTurno('VES');
  reloj.poner(`2026-10-14T${leccion.Hora_Inicio}:00`);
  reloj.avanzar(5 * 60_000);
  const { Id_Horario_Clase: idHorarioClase } = leccion;
  await como('docente', 'profesor').pedir('POST', '/api/profesor-clases/activar', { idHorarioClase });
  expect(await lista()).toBe(0);
  await enTurno(Id_Turno);
  // The roll fills without being opened a second time, so it goes by the class that the lesson has
  // now and not by the one it had when it was opened.
  expect(await lista()).toBeGreaterThan(0);
});

test('who takes a class over into a year that begins before this one has ended reads why its week doesn’t come along', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-06-15T07:00:00');
  const [viejo = expect.fail(), nuevo = expect.fail()] = tienda.ciclos.slice(-2);
  // Makes the new year begin on the last day of the old one. Both dates belong to their cycles, so
  // one shared day is enough for the two weeks to be in each other's way.
  nuevo.Fecha_Inicio = viejo.Fecha_Fin;
  const [suya = expect.fail()] = tienda.horariosClase.values();
  const { Id_Asignacion, Id_Profesor, Id_Materia, Id_Grupo, Id_Turno } = tienda.asignacionDe(suya);
  const carga = { id_profesor: Id_Profesor, id_materia: Id_Materia, id_grupos: [Id_Grupo], id_turno: Id_Turno };
  const datos = { ...carga, periodo_escolar: NUEVO, horas_semana: 5 };
  const { message } = await control().pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, datos);
  expect(message).toMatch(/Sin lugar en el horario.*\. Dos ciclos comparten días: /);
});

test('last year’s lessons that go on are in each other’s way: none goes off because another one is moved to its hour', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-17T10:20:00');
  const seDan = () => [...tienda.horariosClase.values()].filter(tienda.seDa);
  const antes = seDan();
  const profesorDe = (una: HorarioClase) => tienda.asignacionDe(una).Id_Profesor;
  // Looks for two lessons of one teacher on the same day in different classes. flatMap puts the
  // pairs in a row, and the first two entries are the first pair.
  const [movida = expect.fail(), deOtroGrupo = expect.fail()] = antes.flatMap((una) => {
    const otra = antes.find(
      (suya) =>
        profesorDe(suya) === profesorDe(una) &&
        suya.Dia_Semana === una.Dia_Semana &&
        !mismaClase(tienda.asignacionDe(suya), tienda.asignacionDe(una)),
    );
    return otra ? [una, otra] : [];
  });
  const { Id_Horario_Clase, Id_Asignacion, Aula } = movida;
  const { Dia_Semana, Hora_Inicio, Hora_Fin } = deOtroGrupo;
  // Keeps the assignment and the room, and takes the hour of the other lesson. As both are last
  // year's, neither outranks the other, and the move is refused with nothing changed.
  const lugar = { Id_Asignacion, Dia_Semana, Hora_Inicio, Hora_Fin, Aula };
  expect(await control().pedir('PUT', `/api/horarios-clases/${Id_Horario_Clase}`, lugar)).toMatchObject({
    estado: 409,
    message: expect.stringContaining('tiene otra clase'),
  });
  expect(seDan()).toEqual(antes);
});

test.each([
  ['moved', 'PUT'],
  ['taken off again', 'DELETE'],
] as const)('another class has its teacher back once a lesson entered at a wrong hour is %s', async (_, metodo) => {
  // Tuesday afternoon in the first week, so the correction on Wednesday comes when the wrong
  // lesson has been in the timetable overnight.
  const { control, tienda, reloj } = await abrirEnAgosto('2027-08-24T15:20:00');
  const nueva = [...tienda.asignaciones.values()].find((una) => una.Periodo_Escolar === NUEVO) ?? expect.fail();
  // Leaves out 3 A, whose own lessons change by design. What is watched are the other classes,
  // which share the teacher with it.
  const seDan = () =>
    [...tienda.horariosClase.values()].filter(
      (una) => tienda.seDa(una) && !mismaClase(tienda.asignacionDe(una), TERCERO_A),
    );
  const antes = seDan();
  // An hour at which the teacher of the new assignment has another class by last year's timetable.
  // The new lesson is entered right there and pushes that one out.
  const { Dia_Semana, Hora_Inicio, Hora_Fin } =
    antes.find((una) => tienda.asignacionDe(una).Id_Profesor === nueva.Id_Profesor) ?? expect.fail();
  const leccion = { Id_Asignacion: nueva.Id_Asignacion, Hora_Inicio, Hora_Fin };
  await control().pedir('POST', '/api/horarios-clases', { ...leccion, Dias: [Dia_Semana] });
  expect(seDan()).toHaveLength(antes.length - 1);
  reloj.poner('2027-08-25T06:20:00');
  const { Id_Horario_Clase } = [...tienda.horariosClase.values()].at(-1) ?? expect.fail();
  // Sent with both methods. For PUT it is the place that the lesson goes to, at an hour in the
  // evening.
  const enOtraHora = { ...leccion, Dia_Semana, Hora_Inicio: '20:00', Hora_Fin: '20:50' };
  const corregida = await control().pedir(metodo, `/api/horarios-clases/${Id_Horario_Clase}`, enOtraHora);
  expect(corregida).toMatchObject({ success: true });
  // The displaced lesson is back with the same record and in the same position, so it had been
  // suspended and not deleted.
  expect(seDan()).toEqual(antes);
});

test('who leaves in August isn’t kept by last year’s classes, but by those of the year that comes', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  const [nuevo] = [...tienda.asignaciones.values()].filter(({ Periodo_Escolar }) => Periodo_Escolar === NUEVO);
  // Somebody with assignments from last year who isn't the teacher of the new one. The filter on
  // assignments matters: without classes his leaving would prove nothing.
  const seVa = [...tienda.profesores.keys()].find(
    (id) => id !== nuevo?.Id_Profesor && tienda.asignacionesDe(id).length > 0,
  );
  const darDeBaja = (id = '') => control().pedir('DELETE', `/api/profesores/${id}`);
  // The one assignment in the new year holds its teacher back, although it has no lessons yet.
  expect(await darDeBaja(nuevo?.Id_Profesor)).toMatchObject({ code: 'HAS_CLASSES' });
  expect(await darDeBaja(seVa)).toMatchObject({ success: true });
  expect(tienda.horariosDe(seVa ?? '')).toEqual([]);
});

test('last year’s grades bear the name of who gave them, though he left in August and the class has a new teacher', async () => {
  const { control, alumno, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  const leer = async () => (await alumno().pedir('GET', '/api/alumno/dashboard/calificaciones')).calificaciones;
  const antes = await leer();
  const nueva = [...tienda.asignaciones.values()].find((una) => una.Periodo_Escolar === NUEVO) ?? expect.fail();
  const suya = tienda.asignacionesDelGrupo(TERCERO_A).find((una) => una.Id_Materia === nueva.Id_Materia);
  // A guard for the test itself: if both years had the same teacher, the comparison of names would
  // pass for nothing.
  expect(suya?.Id_Profesor).not.toBe(nueva.Id_Profesor);
  expect(await control().pedir('DELETE', `/api/profesores/${suya?.Id_Profesor}`)).toMatchObject({ success: true });
  // Compares the whole answer, so the teacher's name beside the grades has to outlast the deletion
  // of his record.
  expect(await leer()).toEqual(antes);
});

test('who has followed his class into the next grade keeps it when a colleague gets the new one from the same record', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  const [vieja = expect.fail()] = tienda.asignacionesDelGrupo(TERCERO_A);
  const { Id_Asignacion, Id_Profesor, Id_Materia } = vieja;
  const materia = tienda.materias.get(Id_Materia) ?? expect.fail();
  tienda.materias.set('M-4', { ...materia, Id_Materia: 'M-4', Id_Grado: '4' });
  const colega = [...tienda.profesores.keys()].find((id) => id !== Id_Profesor) ?? expect.fail();
  const dar = (id_profesor: string, id_materia: string) =>
    control().pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, {
      ...{ id_profesor, id_materia, id_grupos: ['A'], id_turno: 'MAT' },
      ...{ periodo_escolar: NUEVO, horas_semana: 5 },
    });
  // Two requests by way of the same old record: first its teacher goes up to grade 4 with the
  // class, then a colleague takes over grade 3. The second must not overwrite what the first has
  // made.
  await dar(Id_Profesor, 'M-4');
  await dar(colega, Id_Materia);
  // Continua holds the id of the record that an assignment goes on from. Two of them point to the
  // same one here, in the order in which they were made.
  const nuevas = [...tienda.asignaciones.values()].filter((una) => una.Continua === Id_Asignacion);
  expect(nuevas.map((una) => [una.Id_Grado, una.Id_Profesor])).toEqual([
    ['4', Id_Profesor],
    ['3', colega],
  ]);
});

/** Finds two teachers' classes that have so many hours in common. */
async function abrirConDosDocentes(momento: string, enComun: number) {
  const { control, tienda, reloj } = await abrirEnAgosto(momento);
  // The lessons at present of the class and subject of an assignment, whichever year's record they
  // hang on. This lets a test follow a week across a change of year or teacher.
  const semana = (una: Asignacion) =>
    leccionesDe(tienda).flatMap(({ carga, lugar }) => (esDeLaCarga(carga, una) ? lugar : []));
  // agrupar gives pairs of key and list, and the key is dropped. What remains is one list of
  // lessons per assignment.
  const semanas = agrupar(leccionesDe(tienda), ({ carga }) => carga.Id_Asignacion).map(([, suyas]) => suyas);
  const pares = semanas.flatMap((una) => semanas.map((otra) => [una, otra] as const));
  // Takes the first pair with different teachers in which exactly `enComun` lessons of the second
  // overlap one of the first. If the demo school has no such pair, the test fails here.
  const [[{ carga: suya }], [{ carga: ajena }]] =
    pares.find(
      ([una, otra]) =>
        una[0].carga.Id_Profesor !== otra[0].carga.Id_Profesor &&
        otra.filter(({ lugar }) => una.some((leccion) => coinciden(leccion.lugar, lugar))).length === enComun,
    ) ?? expect.fail();
  /** Gives a class to a teacher in the new year, as a new assignment or in the place of another one. */
  const dar = async (clase: Asignacion, id_profesor: string, anterior?: Asignacion) => {
    const carga = { id_materia: clase.Id_Materia, id_grupos: [clase.Id_Grupo], id_turno: clase.Id_Turno };
    const datos = { ...carga, id_profesor, periodo_escolar: NUEVO, horas_semana: 5 };
    // With an earlier assignment the request changes that one; without it a new one is made. The
    // office's message is given back because tests read from it what became of the lessons.
    const { message } = anterior
      ? await control().pedir('PUT', `/api/asignaciones/${anterior.Id_Asignacion}`, datos)
      : await control().pedir('POST', '/api/asignaciones', datos);
    return message as string;
  };
  return { tienda, control, reloj, semana, suya, ajena, dar };
}

test.each([
  ['in August', '2027-08-10T10:20:00', false],
  ['in August, the other way round', '2027-08-10T10:20:00', true],
  ['in June', '2027-06-15T10:20:00', false],
])(
  'who keeps his class by last year’s hours, and gets a colleague’s with its own, loses no lesson that the office doesn’t read of: %s',
  async (_, momento, alReves) => {
    const { reloj, semana, suya, ajena, dar } = await abrirConDosDocentes(momento, 1);
    // Joins both weeks in one list. An hour that the two classes share stands in it twice, which
    // is what the search for `comun` builds on.
    const horas = () => [suya, ajena].flatMap(semana).map((una) => `${una.Dia_Semana} de ${una.Hora_Inicio}`);
    const antes = horas();
    // Kept as functions, so that they run in the loop and their order can be turned round. One
    // enters the class anew with its own teacher, the other passes the colleague's class on to
    // him.
    const pasos = [() => dar(suya, suya.Id_Profesor), () => dar(ajena, suya.Id_Profesor, ajena)];
    let dicho = '';
    for (const paso of alReves ? pasos.toReversed() : pasos) dicho += await paso();
    reloj.poner('2027-08-31T06:20:00');
    // One person can't give both lessons of the shared hour, so exactly one of them goes and the
    // rest of the two weeks stays.
    expect(horas()).toHaveLength(antes.length - 1);
    // An entry whose first occurrence lies elsewhere is the second of two equal ones. In [lunes
    // 07:00, martes 08:00, lunes 07:00] the last has index 2 but is first found at 0, so it is the
    // shared hour.
    const comun = antes.find((una, lugar) => antes.indexOf(una) !== lugar);
    // The loss has to be told in one of the two messages; in which one depends on the order of the
    // steps, so both are joined before the check.
    expect(dicho).toContain(`Sin lugar en el horario, porque ya hay otra clase: el ${comun?.toLowerCase()}`);
  },
);

test('who stands in for a colleague in October has his lessons, also where the class goes on by last year’s hours', async () => {
  const { tienda, reloj, semana, suya, ajena, dar } = await abrirConDosDocentes('2027-08-10T10:20:00', 0);
  // A new assignment with the same teacher, to which no lesson is added. The class still goes by
  // last year's hours when October comes.
  await dar(ajena, ajena.Id_Profesor);
  reloj.poner('2027-10-05T06:20:00');
  const horas = () => semana(ajena).map((una) => `${una.Dia_Semana} ${una.Hora_Inicio}`);
  const antes = horas();
  // The assignment just made is passed to the colleague. With no hour in common between the two
  // weeks, nothing has to give way.
  await dar(ajena, suya.Id_Profesor, [...tienda.asignaciones.values()].at(-1));
  expect(horas()).toEqual(antes);
  const quienes = semana(ajena).map((una) => tienda.asignacionDe(una).Id_Profesor);
  // The set with one name proves two things: no lesson is left with the former teacher, and the
  // week isn't empty.
  expect(new Set(quienes)).toEqual(new Set([suya.Id_Profesor]));
});

test.each(['2027-06-15T10:20:00', '2027-08-10T10:20:00'])(
  'a class that gets another teacher before its new year begins is planned anew: last year’s hours are neither there nor spoken of, %s',
  async (momento) => {
    const { tienda, control, reloj, semana, suya, ajena, dar } = await abrirConDosDocentes(momento, 1);
    const [{ Dia_Semana, Hora_Inicio, Hora_Fin } = expect.fail()] = semana(suya);
    await dar(ajena, ajena.Id_Profesor);
    const nueva = [...tienda.asignaciones.values()].at(-1) ?? expect.fail();
    // Changes the teacher while the new year is still to come. Compare the test before this one,
    // where the same change in October keeps the hours.
    await dar(ajena, suya.Id_Profesor, nueva);
    // An hour that the teacher has with his own class by last year's timetable. It is free to
    // take, since a lesson of the new year comes before one that merely goes on.
    const leccion = { Id_Asignacion: nueva.Id_Asignacion, Dias: [Dia_Semana], Hora_Inicio, Hora_Fin };
    expect(await control().pedir('POST', '/api/horarios-clases', leccion)).toMatchObject({ success: true });
    // The exact text matters: a lost hour would be added to the message, and here none may be
    // spoken of.
    expect(await dar(suya, suya.Id_Profesor)).toBe('Materia asignada a 1 grupo');
    reloj.poner('2027-08-31T06:20:00');
    // The list must have this one lesson and no more, so last year's hours of the class didn't
    // come along.
    expect(semana(ajena)).toMatchObject([{ Dia_Semana, Hora_Inicio }]);
  },
);

test('who gets the groups of a teacher who left in August has the week of each', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  const [nuevo = expect.fail()] = [...tienda.asignaciones.values()].filter((una) => una.Periodo_Escolar === NUEVO);
  // Takes a teacher whose first two assignments in this grade and shift are the same subject,
  // which means two groups. The subject of the new assignment is left out, because A has that one
  // in the new year already.
  const suyas = [...tienda.profesores.keys()]
    .map((id) => tienda.asignacionesDe(id).filter((una) => una.Id_Grado === '3' && una.Id_Turno === 'MAT'))
    .find(([una, otra]) => una && una.Id_Materia === otra?.Id_Materia && una.Id_Materia !== nuevo.Id_Materia);
  const [{ Id_Profesor, Id_Asignacion, Id_Materia } = expect.fail()] = suyas ?? [];
  // The year is chosen by the caller's condition, so both years are written in the same form and
  // can be compared line by line.
  const semana = (anio: (ciclo: string) => boolean) =>
    [...tienda.horariosClase.values()].flatMap((una) => {
      const { Periodo_Escolar, Id_Grupo, Id_Turno, ...carga } = tienda.asignacionDe(una);
      const esSuya = carga.Id_Materia === Id_Materia && Id_Turno === 'MAT' && anio(Periodo_Escolar);
      return esSuya ? `${Id_Grupo} ${una.Dia_Semana} ${una.Hora_Inicio}` : [];
    });
  expect(await control().pedir('DELETE', `/api/profesores/${Id_Profesor}`)).toMatchObject({ success: true });
  // One request names both groups, but goes to the assignment of one of them. The other group's
  // week has to be found without its id being sent.
  const carga = { id_profesor: nuevo.Id_Profesor, id_materia: Id_Materia, id_grupos: ['A', 'B'], id_turno: 'MAT' };
  const datos = { ...carga, periodo_escolar: NUEVO, horas_semana: 5 };
  expect(await control().pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, datos)).toMatchObject({ success: true });
  const antes = semana((ciclo) => ciclo !== NUEVO);
  // Destructuring a string gives its first character, here the group's letter. It makes sure that
  // both groups had lessons to hand on.
  expect(new Set(antes.map(([grupo]) => grupo))).toEqual(new Set(['A', 'B']));
  expect(semana((ciclo) => ciclo === NUEVO)).toEqual(antes);
});

test('what somebody else graded last year, in a class without lessons, stays his when the class gets a new teacher', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  const [nuevo = expect.fail()] = [...tienda.asignaciones.values()].filter((una) => una.Periodo_Escolar === NUEVO);
  // An activity of another group than the one that the new teacher has, so his right to it could
  // come from nothing but the change below.
  const tarea = [...tienda.actividades.values()].find(({ Id_Grupo }) => Id_Grupo !== nuevo.Id_Grupo) ?? expect.fail();
  const suya = [...tienda.asignaciones.values()].find((una) => esDeLaCarga(tarea, una)) ?? expect.fail();
  const { Id_Profesor, Id_Asignacion, Id_Materia, Id_Grupo, Id_Turno } = suya;
  // Without lessons nothing in the timetable tells who had the class last year. The assignment
  // alone has to keep it. Deleting from a Map while walking through it skips no other entry.
  for (const [clave, una] of tienda.horariosClase)
    if (una.Id_Asignacion === Id_Asignacion) tienda.horariosClase.delete(clave);
  const carga = { id_profesor: nuevo.Id_Profesor, id_materia: Id_Materia, id_grupos: [Id_Grupo], id_turno: Id_Turno };
  const datos = { ...carga, periodo_escolar: NUEVO, horas_semana: 5 };
  expect(await control().pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, datos)).toMatchObject({ success: true });
  const laTienen = [Id_Profesor, nuevo.Id_Profesor].filter((quien) => laCalifica(tienda, quien, tarea));
  // `suya` is the stored record and not a copy, so the first value shows that it still bears its
  // old teacher. The second shows that he alone may grade the task.
  expect([suya.Id_Profesor, laTienen]).toEqual([Id_Profesor, [Id_Profesor]]);
});

test('who corrects an hour of last year’s timetable, and names who has the class now, keeps the others of the week', async () => {
  const { control, tienda } = await abrirEnAgosto('2027-08-10T10:20:00');
  const nueva = [...tienda.asignaciones.values()].find((una) => una.Periodo_Escolar === NUEVO) ?? expect.fail();
  // Reads the subject's lessons in 3 A that are given now, of either year. Before the correction
  // they are last year's, and afterwards those of the new assignment.
  const semana = () =>
    [...tienda.horariosClase.values()].filter((una) => {
      const carga = tienda.asignacionDe(una);
      return tienda.seDa(una) && carga.Id_Materia === nueva.Id_Materia && mismaClase(carga, TERCERO_A);
    });
  const horas = () => semana().map((una) => `${una.Dia_Semana} ${una.Hora_Inicio}`);
  const [corregida = expect.fail(), ...otras] = semana();
  const [, ...siguen] = horas();
  expect(otras.length).toBeGreaterThan(0);
  const lugar = { Dia_Semana: corregida.Dia_Semana, Hora_Inicio: '16:00', Hora_Fin: '16:50', Aula: corregida.Aula };
  const { Id_Asignacion } = nueva;
  // The lesson is last year's, but the request names the new year's assignment. One corrected hour
  // thus brings the subject into the new year.
  expect(
    await control().pedir('PUT', `/api/horarios-clases/${corregida.Id_Horario_Clase}`, { Id_Asignacion, ...lugar }),
  ).toMatchObject({ success: true });
  // Had this been treated like a planned lesson, the others of the week would have gone. They are
  // expected at their hours, and the next check wants them under the new assignment, too.
  expect(horas().sort()).toEqual([`${corregida.Dia_Semana} 16:00`, ...siguen].sort());
  expect(new Set(semana().map((una) => una.Id_Asignacion))).toEqual(new Set([Id_Asignacion]));
});

test('a teacher finds first the classes of the period that is graded: last year’s in the holidays, then the new ones', async () => {
  const { tienda, como, reloj } = await abrirEnAgosto('2027-08-10T10:20:00');
  const nueva = [...tienda.asignaciones.values()].find((una) => una.Periodo_Escolar === NUEVO) ?? expect.fail();
  const ultimo = tienda.periodos.at(-1) ?? expect.fail();
  const fechas = { Fecha_Inicio: '2027-08-23', Fecha_Fin: '2027-11-26' };
  // A first period for the new year, copied from the last one of the old year. The later test on
  // attendance shows the time before such a period exists.
  tienda.periodos.push({ ...ultimo, ...fechas, Id_Periodo: 777, Id_Ciclo: NUEVO, Estado: 'PLANIFICADO' });
  const primera = async () => {
    const docente = como(tienda.profesores.get(nueva.Id_Profesor)?.CURP ?? '', 'profesor');
    const { asignaciones } = (await docente.pedir('GET', '/api/profesor-dashboard/mis-asignaciones')).data;
    return asignaciones[0];
  };
  // The teacher's list gives the class as one key, so the expected row uses claveDeClase and not
  // the letter.
  const clase = { Id_Materia: nueva.Id_Materia, Id_Grupo: claveDeClase(TERCERO_A) };
  // In the holidays the new period hasn't begun, so his classes of last year come first. On the
  // second day of school the new class has moved to the top.
  expect(await primera()).not.toMatchObject(clase);
  reloj.poner('2027-08-24T10:20:00');
  expect(await primera()).toMatchObject(clase);
});

test('a timetable that is carried over weeks after the first day leaves these weeks in its teacher’s report', async () => {
  const { control, como, tienda } = await abrirEnAgosto('2027-09-06T06:30:00');
  const vieja = [...tienda.asignaciones.values()].find((una) => una.Id_Grupo === 'B') ?? expect.fail();
  const { Id_Asignacion, Id_Profesor, Id_Materia, Id_Grupo, Id_Turno } = vieja;
  // Adds up who was present in the reports on all lessons of the subject that the teacher can
  // still choose, earlier ones included. The range begins before the new year and ends today.
  async function presentes() {
    const docente = como(tienda.profesores.get(Id_Profesor)?.CURP ?? '', 'profesor');
    const { data: dadas } = await docente.pedir('GET', '/api/profesor-asistencia/horario-semanal?anteriores=1');
    const reportes = dadas
      .filter((una: Asignacion) => una.Id_Materia === Id_Materia && una.Id_Grupo === claveDeClase(vieja))
      .map(({ Id_Horario_Clase }: HorarioClase) =>
        docente.pedir(
          'GET',
          `/api/profesor-asistencia/reporte/${Id_Horario_Clase}?fecha_inicio=2027-08-01&fecha_fin=2027-09-06`,
        ),
      );
    const cuentas = (await Promise.all(reportes)).map(({ data }) => data.estadisticas.presentes);
    return cuentas.reduce((suma, una) => suma + una, 0);
  }
  // Two weeks of the new year have gone by under the old timetable. If they were empty, the
  // comparison at the end would say nothing.
  const antes = await presentes();
  expect(antes).toBeGreaterThan(0);
  const cambio = { id_profesor: Id_Profesor, id_materia: Id_Materia, id_grupos: [Id_Grupo], id_turno: Id_Turno };
  const datos = { ...cambio, periodo_escolar: NUEVO, horas_semana: 5 };
  expect(await control().pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, datos)).toMatchObject({ success: true });
  // The same sum after the change: the weeks before it are neither lost with the old lessons nor
  // counted again with those that replace them.
  expect(await presentes()).toBe(antes);
});

// The first date is the last day given to the old cycle, the second the moment of the last
// reading. In one case it ended half a year ago, in the other a few days ago.
test.each([
  ['in the holidays', '2027-01-16', '2027-08-03T10:20:00'],
  ['in the first days of the next semester', '2027-08-20', '2027-08-26T10:20:00'],
])(
  'a teacher still reports the last cycle’s classes, also once the next timetable is there: %s',
  async (_, fin, cuando) => {
    const { planear, como, esSuya, tienda, reloj } = await abrirEnAgosto('2027-08-03T10:20:00');
    // The last but one is the old cycle, since the new one was pushed behind it.
    Object.assign(tienda.ciclos.at(-2) ?? {}, { Fecha_Fin: fin });
    const dadas = async () => {
      const docente = como('docente', 'profesor');
      const { data } = await docente.pedir('GET', '/api/profesor-asistencia/horario-semanal?anteriores=1');
      // The sort makes the two readings comparable whatever order the route gives. Ids are sorted
      // as text, which does no harm because both lists are sorted alike.
      const ids = data.map(({ Id_Horario_Clase }: HorarioClase) => Id_Horario_Clase).sort();
      return ids.filter((id: number) => esSuya(tienda.horariosClase.get(id) ?? expect.fail()));
    };
    const antes = await dadas();
    expect(antes.length).toBeGreaterThan(0);
    expect(await planear('Martes')).toMatchObject({ success: true });
    reloj.poner(cuando);
    // The planned lesson belongs to another teacher, so this one's list must stay as it was:
    // without his old lessons he couldn't open their reports.
    expect(await dadas()).toEqual(antes);
  },
);

test('a class that has gone up a semester leaves its teachers last year’s lessons only for the days on which it had them', async () => {
  const { control, tienda, reloj } = await abrirEnAgosto('2027-08-24T12:00:00');
  // A Tuesday lesson of 1 A, because the clock stands at noon on a Tuesday. On that day the class
  // still had it before it went up.
  const leccion = [...tienda.horariosClase.values()].find((una) => {
    const { Id_Grado, Id_Grupo } = tienda.asignacionDe(una);
    return una.Dia_Semana === 'Martes' && `${Id_Grado}${Id_Grupo}` === '1A';
  });
  if (!leccion) throw new Error('no lesson on Tuesdays');
  const { Id_Profesor } = tienda.asignacionDe(leccion);
  const promover = (idGradoOrigen: string, idGradoDestino: string) =>
    control().pedir('POST', '/api/alumnos/lote/promover', {
      idGradoOrigen,
      idGrupoOrigen: 'A',
      idGradoDestino,
      idGrupoDestino: 'A',
    });
  // Three readings of the same record: on the Tuesday of the change, a week later, and in the
  // teacher's timetable as such.
  const leer = () => [
    ...['2027-08-24', '2027-08-31'].map((fecha) => tienda.horariosDelDia(Id_Profesor, fecha).includes(leccion)),
    tienda.horariosDe(Id_Profesor).includes(leccion),
  ];
  await promover('1', '2');
  reloj.poner('2027-08-31T07:00:00');
  // The day already begun keeps the lesson, and the next Tuesday hasn't got it any more.
  expect(leer()).toEqual([true, false, false]);
  await promover('2', '1');
  // With the students back in grade 1 the class goes by that lesson again, so the change was one
  // of reading and had not deleted it.
  expect(leer()).toEqual([true, true, true]);
});

test('until the new year has its first period, attendance counts from its first day on, and one absence is no risk', async () => {
  const { alumno, tienda, reloj } = await abrirEnAgosto('2027-08-10T10:20:00');
  reloj.poner('2027-08-25T06:00:00');
  // A weekly lesson falls on one of these two days at most, so no lesson is in the list twice. It
  // is therefore also the number of classes held by Wednesday at six.
  const dadas = [...tienda.horariosClase.values()].filter(
    (una) =>
      mismaClase(tienda.asignacionDe(una), TERCERO_A) &&
      ['2027-08-23', '2027-08-24'].some((fecha) => tienda.esLectivo(una, fecha)),
  );
  const { resumen } = await alumno().pedir('GET', '/api/alumno/dashboard/resumen-asistencia');
  // Each class held counts as exactly one of the four. A larger sum would mean that days of the
  // old year are in it as well.
  expect(resumen.Asistencias + resumen.Retardos + resumen.Faltas + resumen.Justificadas).toBe(dadas.length);
  expect(resumen.MargenFaltas).toBeGreaterThan(3);
});

test('a teacher plans his lessons in the new year: last year’s assignment is offered only while its class still goes by it', async () => {
  const { control, tienda, como } = await abrirEnAgosto('2027-08-24T06:30:00');
  const [leccion] = [...tienda.horariosClase.values()].filter(
    (una) => claveDeClase(tienda.asignacionDe(una)) === '5-B-MAT',
  );
  const vieja = leccion ? tienda.asignacionDe(leccion) : expect.fail();
  const docente = como(tienda.profesores.get(vieja.Id_Profesor)?.CURP ?? '', 'profesor');
  /**
   * Adds a lesson by each assignment offered for the class. Tells how many there were, and how many lessons he gained.
   */
  async function agregar(horaInicio: string, horaFin: string) {
    // Measured as a difference, because the teacher has other lessons that aren't the matter here.
    const antes = tienda.horariosDe(vieja.Id_Profesor).length;
    const { data } = await docente.pedir('GET', '/api/profesor-asistencia/mis-asignaciones');
    const ofrecidas = data.filter(
      (una: { Id_Materia: string; Grupo: string }) =>
        una.Id_Materia === vieja.Id_Materia && una.Grupo === vieja.Id_Grupo,
    );
    // Uses whatever is offered for the class, one after the other at the same hour. An offer that
    // leads nowhere shows as a gap between the two numbers given back.
    for (const { Id_Asignacion: idAsignacion } of ofrecidas)
      await docente.pedir('POST', '/api/profesor-asistencia/agregar-horario-clase', {
        idAsignacion,
        dia: 'Martes',
        horaInicio,
        horaFin,
      });
    return [ofrecidas.length, tienda.horariosDe(vieja.Id_Profesor).length - antes];
  }
  // Before the office has carried the class over, last year's assignment is the one on offer, and
  // a lesson can be added by it.
  expect(await agregar('20:00', '20:20')).toEqual([1, 1]);
  await control().pedir('PUT', `/api/asignaciones/${vieja.Id_Asignacion}`, {
    id_profesor: vieja.Id_Profesor,
    id_materia: vieja.Id_Materia,
    id_grupos: [vieja.Id_Grupo],
    id_turno: vieja.Id_Turno,
    periodo_escolar: NUEVO,
    horas_semana: 5,
  });
  // Again exactly one offer, though the class now has an assignment in either year. The hour is
  // another one, so the lesson added before isn't in the way.
  expect(await agregar('20:30', '20:50')).toEqual([1, 1]);
});

test('absences go along into the new timetable: its teacher is told of them, and nobody once the student is back', async () => {
  const { control, como, tienda, reloj } = await abrirEnAgosto('2027-09-06T06:30:00');
  const [alumno = expect.fail()] = tienda.alumnosDe(TERCERO_A);
  const lecciones = () =>
    [...tienda.horariosClase.values()].filter((una) => mismaClase(tienda.asignacionDe(una), TERCERO_A));
  const marcar = (fecha: string, estado: EstadoMarca) => {
    // Marks the student in whatever lessons the class has on that date, so it works before and
    // after the change of timetable.
    for (const una of lecciones().filter((otra) => tienda.esLectivo(otra, fecha)))
      guardarMarcas(tienda, una, fecha, [{ alumno, estado, metodo: 'MANUAL' }]);
  };
  // Four school days in a row, up to the Saturday before the Monday on which the test opens.
  for (const fecha of ['2027-09-01', '2027-09-02', '2027-09-03', '2027-09-04']) marcar(fecha, 'AUSENTE');
  // The subject with the most weekly hours comes first, so these days hold absences in it. The
  // second argument of map gives asignacionDe its `this`.
  const [suya = expect.fail()] = lecciones()
    .map(tienda.asignacionDe, tienda)
    .toSorted((una, otra) => otra.Horas_Semana - una.Horas_Semana);
  const colega = [...tienda.profesores.keys()].find((id) => id !== suya.Id_Profesor) ?? expect.fail();
  /** Tells who hears of absences in the subject. */
  async function avisados() {
    const antes = tienda.avisos.length;
    for (const id of [suya.Id_Profesor, colega])
      await como(tienda.profesores.get(id)?.CURP ?? '', 'profesor').pedir(
        'POST',
        '/api/profesor-alertas/evaluar-inasistencias',
      );
    // New notices stand at the front of the list, so the first ones, as many as it has grown by,
    // are those of this round. The filter then drops those about other subjects.
    const nuevos = tienda.avisos.slice(0, tienda.avisos.length - antes);
    return nuevos
      .filter((una) => una.Mensaje.includes(tienda.materiaDe(suya.Id_Materia)))
      .map((una) => una.destinatario);
  }
  // The colleague has no such class yet, so he hears nothing. After the change it is the other way
  // round, with absences from lessons that he didn't give.
  expect(await avisados()).toEqual([suya.Id_Profesor]);
  await control().pedir('PUT', `/api/asignaciones/${suya.Id_Asignacion}`, {
    id_profesor: colega,
    id_materia: suya.Id_Materia,
    id_grupos: [suya.Id_Grupo],
    id_turno: suya.Id_Turno,
    periodo_escolar: NUEVO,
    horas_semana: 5,
  });
  reloj.poner('2027-09-07T06:30:00');
  expect(await avisados()).toEqual([colega]);
  reloj.poner('2027-09-08T06:30:00');
  // One day of presence in the new timetable is enough to end the row of absences, and the next
  // evaluation tells neither of the two.
  marcar('2027-09-07', 'PRESENTE');
  expect(await avisados()).toEqual([]);
});
