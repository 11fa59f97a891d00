/*
 * Replays what becomes of a class's rolls and lessons when its timetable or its teacher changes,
 * by sending requests as office, teacher and student to a test server whose clock the tests set. A
 * roll is taken in one step and delivered in another, so it can arrive days late, and the helpers
 * hand back a copy of the lesson as it stood. The tests then change the timetable and compare what
 * people read with a reading from before, with a run that had no change, or with a later week. The
 * clock has to be set before the first of two compared readings, or the passing of time would show
 * up as a difference.
 */
import { expect, test } from 'vitest';
import { claveDeClase } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { abrirPorCaptura } from '../asistencia/clases';
import { mismaClase } from '../tienda';

/**
 * A Tuesday, on which the literal dates further down depend: the 14th is the Wednesday after it
 * and the 20th and 27th are the next Tuesdays. Another date here means new ones there.
 */
const MARTES = '2026-10-13';
/**
 * Names the same class as `TERCERO_A`, once as a query and once as a key. The two have to agree,
 * or the school's figures would be read for a class whose rolls nobody touched.
 */
const DE_3A = 'idGrado=3&idGrupo=A&idTurno=MAT';
const TERCERO_A = { Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' };
const RAIZ = '/api/horarios-clases';

type Prueba = Awaited<ReturnType<typeof abrirPrueba>>;

/**
 * Has the teacher take Tuesday's roll of 3 A, in which the demo student is absent. `entregar` brings it to the school.
 */
async function tomarLista(servidor: Prueba) {
  const docente = servidor.como('docente', 'profesor');
  const { tienda } = docente;
  const { persona } = servidor.como('alumno', 'alumno').cuenta as { persona: { Id_Alumnado: number } };
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/clases-del-dia?fecha=${MARTES}`);
  // Relies on the order and the content of the demo timetable: the second lesson of the teacher's
  // Tuesday has to be one of 3 A. The tests below also count on it starting at 10:20.
  const id: number = data[1].Id_Horario_Clase;
  const leccion = tienda.horariosClase.get(id) ?? expect.fail();
  // One absence in a full class gives both the student's history and the school's figures
  // something that would visibly change if the roll were lost.
  const asistencias = tienda.alumnosDe(tienda.asignacionDe(leccion)).map(({ Id_Alumnado }) => ({
    id_alumnado: Id_Alumnado,
    estado: Id_Alumnado === persona.Id_Alumnado ? 'AUSENTE' : 'PRESENTE',
  }));
  // The moment of capture is fixed here, when the roll is taken. `entregar` may run after the
  // clock has been set weeks ahead and still sends this time.
  const timestamp_captura = servidor.reloj.ahora().getTime();
  const lista = { id_horario_clase: id, fecha: MARTES, asistencias, timestamp_captura, es_captura_offline: true };
  const entregar = async () =>
    expect(
      await servidor.como('docente', 'profesor').pedir('POST', '/api/profesor-asistencia/registrar-masivo', lista),
    ).toMatchObject({ success: true });
  // A copy, so that later changes to the stored row don't reach its day and hours. `planear` and
  // `mover` need the old values to put the lesson back where it was.
  return { leccion: { ...leccion }, entregar };
}

async function pasarLista(servidor: Prueba) {
  const { leccion, entregar } = await tomarLista(servidor);
  await entregar();
  return leccion;
}

/** Reads what the office, the student and the teacher are told of the days up to Tuesday. */
async function leer(servidor: Prueba) {
  const [direccion, alumno, docente] = [
    servidor.como('direccion', 'personal'),
    servidor.como('alumno', 'alumno'),
    servidor.como('docente', 'profesor'),
  ];
  // The range ends on Tuesday whatever the clock says, so the school's figures cover the same days
  // in both readings.
  const dias = `fechaInicio=2026-08-01&fechaFin=${MARTES}`;
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/clases-del-dia?fecha=${MARTES}`);
  // The teacher's list is cut down to hour and attendance, which lets other fields of a lesson
  // differ after a change. The student's two answers are compared whole.
  return {
    escuela: (await direccion.pedir('GET', `/api/reportes/clases/estadisticas-generales?${dias}&${DE_3A}`)).data,
    alumno: await alumno.pedir('GET', '/api/alumno/dashboard/resumen-asistencia'),
    historial: await alumno.pedir('GET', '/api/alumno/dashboard/historial-asistencia'),
    docente: data.map(({ Hora_Inicio, Alumnos_Asistieron }: Record<string, unknown>) => [
      Hora_Inicio,
      Alumnos_Asistieron,
    ]),
  };
}

type Leccion = Awaited<ReturnType<typeof pasarLista>>;

const control = (servidor: Prueba) => servidor.como('control', 'personal');
const borrar = (servidor: Prueba, { Id_Horario_Clase: id }: Leccion) =>
  control(servidor).pedir('DELETE', `${RAIZ}/${id}`);
/**
 * Sends the old row with its day as a list of one. It has to follow `borrar`, since the hour would
 * otherwise still be taken by the lesson itself.
 */
const planear = (servidor: Prueba, leccion: Leccion) =>
  control(servidor).pedir('POST', RAIZ, { ...leccion, Dias: [leccion.Dia_Semana] });
/**
 * Sends the whole row with `lugar` laid over it. Without `lugar` the request carries the old
 * place, which is why plain `mover` can serve as the step that moves a lesson back.
 */
const mover = (servidor: Prueba, leccion: Leccion, lugar: Partial<Leccion> = {}) =>
  control(servidor).pedir('PUT', `${RAIZ}/${leccion.Id_Horario_Clase}`, { ...leccion, ...lugar });
/**
 * This hour has to be free for the teacher, the class and the room in the demo timetable, or the
 * move is refused as a conflict. `as const` keeps the day a literal, as the type of a lesson's day
 * asks.
 */
const MIERCOLES = { Dia_Semana: 'Miércoles', Hora_Inicio: '15:00', Hora_Fin: '15:50' } as const;

/**
 * Each key completes the test's title, and its steps run in order on one server. They all get the
 * lesson as it was before the first step, not as the previous step left it.
 */
const CAMBIOS: Record<string, ((servidor: Prueba, leccion: Leccion) => Promise<{ success?: boolean }>)[]> = {
  'taken off the timetable': [borrar],
  'taken off and planned again': [borrar, planear],
  'moved to another day': [(servidor, leccion) => mover(servidor, leccion, MIERCOLES)],
  'moved to a later hour': [
    (servidor, leccion) => mover(servidor, leccion, { Hora_Inicio: '16:00', Hora_Fin: '16:50' }),
  ],
  'moved to another day and back': [(servidor, leccion) => mover(servidor, leccion, MIERCOLES), mover],
  'moved by its teacher': [
    (servidor, { Id_Horario_Clase: idHorarioClase }) =>
      servidor.como('docente', 'profesor').pedir('PUT', '/api/profesor-asistencia/mover-horario-clase', {
        idHorarioClase,
        nuevoDia: 'Miércoles',
        nuevaHoraInicio: '15:00',
        nuevaHoraFin: '15:50',
      }),
  ],
};

/**
 * Later the same day, one minute into the next, the Saturday of that week at the lesson's own
 * hour, and ten minutes before a month ends: times at which a mistake about where a day stops
 * would show.
 */
const MOMENTOS = [`${MARTES}T12:10:00`, '2026-10-14T00:01:00', '2026-10-17T10:20:00', '2026-10-31T23:50:00'];

test.each(Object.entries(CAMBIOS))('the rolls of a lesson stay when it is %s', async (_, cambios) => {
  for (const momento of MOMENTOS) {
    // A new server for each moment, because the changes aren't undone at the end of a round.
    const servidor = await abrirPrueba();
    const leccion = await pasarLista(servidor);
    servidor.reloj.poner(momento);
    // Read after the clock is set, so that the changes are the only thing between the two
    // readings.
    const antes = await leer(servidor);
    for (const cambiar of cambios) expect(await cambiar(servidor, leccion)).toMatchObject({ success: true });
    // The moment is passed as the message, since a failure inside the loop wouldn't otherwise say
    // which round it was.
    expect(await leer(servidor), momento).toEqual(antes);
  }
});

test('a lesson that has moved is given in its new place from then on, and one taken off no more', async () => {
  const servidor = await abrirPrueba();
  const leccion = await pasarLista(servidor);
  const horasDel = async (fecha: string) => {
    const docente = servidor.como('docente', 'profesor');
    const { data } = await docente.pedir('GET', `/api/profesor-asistencia/clases-del-dia?fecha=${fecha}`);
    return data.map(({ Hora_Inicio }: Leccion) => Hora_Inicio);
  };
  await mover(servidor, leccion, MIERCOLES);
  // The 20th is the next Tuesday and has lost the hour. The 21st is the Wednesday after it and has
  // gained the new one.
  expect(await horasDel('2026-10-20')).not.toContain('10:20');
  expect(await horasDel('2026-10-21')).toContain('15:00');
  // The day after the moved lesson was due once. Taking it off now must leave Wednesday the 21st
  // as it was and clear Wednesday the 28th, hence true and then false.
  servidor.reloj.poner('2026-10-22T10:20:00');
  await borrar(servidor, leccion);
  expect([await horasDel('2026-10-21'), await horasDel('2026-10-28')].map((horas) => horas.includes('15:00'))).toEqual([
    true,
    false,
  ]);
  const activar = { idHorarioClase: leccion.Id_Horario_Clase };
  expect(
    await servidor.como('docente', 'profesor').pedir('POST', '/api/profesor-clases/activar', activar),
  ).toMatchObject({ success: false });
});

/** Has the office give the lesson's class to another teacher. */
async function darAOtro(servidor: Prueba, { Id_Asignacion }: Leccion, id?: string, cambios: object = {}) {
  const { tienda, pedir } = control(servidor);
  const { Id_Profesor, Id_Materia, Id_Grupo, Id_Turno, Periodo_Escolar } =
    tienda.asignaciones.get(Id_Asignacion) ?? expect.fail();
  // Without an `id` the class goes to the first teacher in the store who isn't its present one.
  // `cambios` is spread last and so wins: `{ id_turno: 'VES' }` replaces the shift read from the
  // record.
  return pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, {
    id_profesor: id ?? [...tienda.profesores.keys()].find((uno) => uno !== Id_Profesor),
    id_materia: Id_Materia,
    id_grupos: [Id_Grupo],
    id_grupo: Id_Grupo,
    id_turno: Id_Turno,
    periodo_escolar: Periodo_Escolar,
    horas_semana: 5,
    activo: true,
    observaciones: '',
    ...cambios,
  });
}

/** Has the office put its teacher into another class instead. */
const cambiarDeClase = (cambios: object) => (servidor: Prueba, leccion: Leccion) => {
  // Passing the present teacher's own id keeps him on the record, so that `cambios` alone makes
  // the difference.
  const { Id_Profesor } = control(servidor).tienda.asignaciones.get(leccion.Id_Asignacion) ?? expect.fail();
  return darAOtro(servidor, leccion, Id_Profesor, cambios);
};

test.each([
  ['its class is given to a colleague', darAOtro],
  ['its teacher gets another group', cambiarDeClase({ id_grupos: ['C'] })],
  ['its teacher gets the group of the evening', cambiarDeClase({ id_turno: 'VES' })],
  [
    'its class has no teacher',
    (servidor: Prueba, { Id_Asignacion }: Leccion) =>
      control(servidor).pedir('DELETE', `/api/asignaciones/${Id_Asignacion}`),
  ],
  ['the lesson is taken off the timetable', borrar],
  ['the lesson is moved', (servidor: Prueba, leccion: Leccion) => mover(servidor, leccion, MIERCOLES)],
])('a roll that waits on a phone counts though meanwhile %s', async (_, cambiar) => {
  // Plays the whole story on a server of its own, with the change or without it. The two outcomes
  // are compared, because a reading from before the delivery would lack the roll altogether.
  const entregarTarde = async (momento: string, antes?: typeof cambiar) => {
    const servidor = await abrirPrueba();
    const { leccion, entregar } = await tomarLista(servidor);
    // The clock moves on before both the change and the delivery, so the roll reaches a timetable
    // that no longer matches the one it was taken by.
    servidor.reloj.poner(momento);
    if (antes) expect(await antes(servidor, leccion)).toMatchObject({ success: true });
    await entregar();
    // The teacher's own list is left out of the comparison. What has to be equal is what the
    // school and the student are told.
    const { escuela, alumno } = await leer(servidor);
    return { escuela, alumno };
  };
  for (const momento of MOMENTOS) expect(await entregarTarde(momento, cambiar)).toEqual(await entregarTarde(momento));
});

test('a substitute gets a class and gives it back: each has the rolls of his days, and both those of the day between', async () => {
  const servidor = await abrirPrueba();
  const { tienda } = control(servidor);
  const leccion = await pasarLista(servidor);
  // Read before any handover, since the same record names another teacher afterwards.
  const titular = tienda.asignacionDe(leccion).Id_Profesor;
  const [suplente = '', otro = ''] = [...tienda.profesores.keys()].filter((id) => id !== titular);
  /** Lists on which of these days a teacher finds the lessons of the class, and may correct their rolls. */
  const diasDe = async (Id_Profesor: string) => {
    const { pedir } = servidor.como(tienda.profesores.get(Id_Profesor)?.Nro_Empleado ?? '', 'profesor');
    const dias: string[] = [];
    // Monday to Thursday and then Saturday. The class has to have a lesson on each of them in the
    // demo timetable, as the longest expected result is '12 13 14 15 17'.
    for (const fecha of ['2026-10-12', MARTES, '2026-10-14', '2026-10-15', '2026-10-17']) {
      const { data } = await pedir('GET', `/api/profesor-asistencia/clases-del-dia?fecha=${fecha}`);
      // Matched by the assignment and not by the lesson's id, because a class has different
      // lessons on different days. The id sent with the roll is taken from the row found for that
      // date.
      const suya = data.find((una: Leccion) => una.Id_Asignacion === leccion.Id_Asignacion);
      if (!suya) continue;
      const [alumno] = tienda.alumnosDe(tienda.asignacionDe(leccion), fecha);
      const asistencias = [{ id_alumnado: alumno?.Id_Alumnado, estado: 'RETARDO' }];
      const lista = { id_horario_clase: suya.Id_Horario_Clase, fecha, asistencias };
      const { success } = await pedir('POST', '/api/profesor-asistencia/registrar-masivo', lista);
      // A day counts when the lesson is listed and the correction is accepted too. '2026-10-13' is
      // kept as '13'.
      if (success) dias.push(fecha.slice(-2));
    }
    return dias.join(' ');
  };
  const { Nro_Empleado = '' } = tienda.profesores.get(titular) ?? {};

  // The clock isn't set between these two handovers, yet this colleague must still have the 13th
  // at the very end.
  await darAOtro(servidor, leccion, otro); // for an hour
  await darAOtro(servidor, leccion, suplente);
  const activar = { idHorarioClase: leccion.Id_Horario_Clase };
  const enClase = servidor.como(Nro_Empleado, 'profesor');
  // On the day of the handover the first teacher may still open his lesson, but moving it is no
  // longer up to him.
  expect(await enClase.pedir('POST', '/api/profesor-clases/activar', activar)).toMatchObject({ success: true });
  const lugar = { nuevoDia: 'Miércoles', nuevaHoraInicio: '15:00', nuevaHoraFin: '15:50' };
  expect(
    await enClase.pedir('PUT', '/api/profesor-asistencia/mover-horario-clase', { ...activar, ...lugar }),
  ).toMatchObject({ success: false });
  servidor.reloj.poner('2026-10-15T07:00:00');
  // While the substitute has the class, the first teacher's days end with the 13th, the day he
  // gave it away.
  expect(await diasDe(titular)).toBe('12 13');
  await darAOtro(servidor, leccion, titular);
  servidor.reloj.poner('2026-10-17T18:00:00');
  // After the return the first teacher has the 14th as well. The substitute keeps the 13th to the
  // 15th, both days of handover included, and has no share in the 17th.
  expect(await Promise.all([titular, suplente, otro].map(diasDe))).toEqual(['12 13 14 15 17', '13 14 15', '13']);
});

test('a substitute who opens a class late without a signal has opened it, though it is his colleague’s again', async () => {
  const servidor = await abrirPrueba(`${MARTES}T10:20:00`);
  const { tienda } = control(servidor);
  // Called for the lesson alone: `entregar` is left unused, so no roll has been delivered when the
  // substitute's opening arrives.
  const { leccion } = await tomarLista(servidor);
  const titular = tienda.asignacionDe(leccion).Id_Profesor;
  const suplente = [...tienda.profesores.values()].find(({ Id_Profesor }) => Id_Profesor !== titular) ?? expect.fail();
  await darAOtro(servidor, leccion, suplente.Id_Profesor);
  servidor.reloj.poner(`${MARTES}T12:00:00`);
  await darAOtro(servidor, leccion, titular);
  // Captured at 10:45, between the handover at 10:20 and the return at 12:00. That time decides
  // whose opening it is, although it is sent once the class is back with its first teacher. The
  // empty list opens the class without marking anyone.
  const apertura = {
    id_horario_clase: leccion.Id_Horario_Clase,
    fecha: MARTES,
    asistencias: [],
    es_captura_offline: true,
    timestamp_captura: Date.parse(`${MARTES}T10:45:00`),
  };
  const { pedir } = servidor.como(suplente.Nro_Empleado, 'profesor');
  expect(await pedir('POST', '/api/profesor-asistencia/registrar-masivo', apertura)).toMatchObject({ success: true });
  const [aviso] = tienda.avisos.filter(({ Tipo }) => Tipo === 'DOCENTE_RETARDO');
  expect(aviso?.Mensaje).toContain(`${suplente.Nombre_Completo} activó`);
});

test('a roll by an older timetable counts on its day, and one of a day that never had the lesson is refused', async () => {
  const miercoles = '2026-10-14';
  const servidor = await abrirPrueba('2026-10-12T10:20:00');
  const { tienda } = control(servidor);
  const docente = () => servidor.como('docente', 'profesor');
  const { data } = await docente().pedir('GET', `/api/profesor-asistencia/clases-del-dia?fecha=${miercoles}`);
  // Copied on Monday, before the move, so that it still names the Wednesday lesson's old place.
  const leccion: Leccion = { ...(tienda.horariosClase.get(data[1].Id_Horario_Clase) ?? expect.fail()) };
  const [alumno] = tienda.alumnosEnClase(leccion, miercoles);
  const pasar = (fecha: string) =>
    docente().pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
      id_horario_clase: leccion.Id_Horario_Clase,
      fecha,
      es_captura_offline: true,
      timestamp_captura: new Date(`${fecha}T10:30:00`).getTime(),
      asistencias: [{ id_alumnado: alumno?.Id_Alumnado, estado: 'AUSENTE' }],
    });
  const faltasDel = async (fecha: string) => {
    const historial = await servidor
      .como(alumno?.CURP ?? '', 'alumno')
      .pedir('GET', '/api/alumno/dashboard/historial-asistencia');
    // Splitting on a text gives one piece more than it has matches, so two pieces mean one entry.
    // It depends on `Hora` standing right before `Fecha` in the answer, and on 10:30 being the
    // capture time set in `pasar`.
    return JSON.stringify(historial).split(`"Hora":"10:30","Fecha":"${fecha}"`).length - 1;
  };

  servidor.reloj.poner(`${MARTES}T10:20:00`);
  // Moved on Tuesday, a day before it was due. By the new timetable Wednesday has no such lesson
  // when the roll for it comes in.
  await mover(servidor, leccion, { Dia_Semana: 'Jueves', Hora_Inicio: '16:00', Hora_Fin: '16:50' });
  servidor.reloj.poner(`${miercoles}T18:00:00`);
  expect(await pasar(miercoles)).toMatchObject({ success: true });
  expect(await faltasDel(miercoles)).toBe(1);
  // Several rows can share one lesson's id, so all of them are checked. The accepted roll must not
  // bring the lesson back on the following Wednesday.
  const elMismo = [...tienda.horariosClase.values()].filter((una) => una.Id_Horario_Clase === leccion.Id_Horario_Clase);
  expect(elMismo.filter((una) => tienda.esLectivo(una, '2026-10-21'))).toEqual([]);
  // The 13th is a Tuesday: the lesson was on Wednesdays before the move and is on Thursdays after
  // it, so no timetable had it that day.
  expect(await pasar('2026-10-13')).toMatchObject({
    estado: 422,
    message: 'Tu horario no tiene esta clase el 13 oct.',
  });
});

/** Reads at which hours teacher, student and office have today's lessons that a teacher gives to 3 A. */
async function horasDeHoy(servidor: Prueba, Id_Profesor: string) {
  const hoy = servidor.reloj.hoy();
  const { tienda, pedir } = control(servidor);
  const { Nombre_Completo = '', Nro_Empleado = '' } = tienda.profesores.get(Id_Profesor) ?? {};
  const docente = servidor.como(Nro_Empleado, 'profesor');
  const { data } = await docente.pedir('GET', `/api/profesor-asistencia/clases-del-dia?fecha=${hoy}`);
  const { clases } = await servidor.como('alumno', 'alumno').pedir('GET', '/api/asistencia-movil/mi-horario');
  const { data: proximas } = await pedir('GET', `${RAIZ}/proximas-terminar`);
  type Fila = Record<string, string>;
  // The three answers differ in field name and perhaps in length, so hours are cut to five
  // characters. With leading zeros, sorting them as text puts them in order of time.
  const horas = (filas: Fila[]) => filas.map((una) => (una.Hora_Inicio ?? una.HoraInicio ?? '').slice(0, 5)).sort();
  // The student's timetable covers the week and is filtered by 'Martes', so this helper holds only
  // while the clock stands on a Tuesday.
  return {
    docente: horas(data.filter(({ Id_Grupo }: Fila) => Id_Grupo === claveDeClase(TERCERO_A))),
    alumno: horas(clases.filter((una: Fila) => una.Dia_Semana === 'Martes' && una.Profesor === Nombre_Completo)),
    oficina: horas(proximas.filter((una: Fila) => una.Nombre_Profesor === Nombre_Completo && una.Grupo === 'A')),
  };
}

const todosLeen = (...horas: string[]) => ({ docente: horas, alumno: horas, oficina: horas });

/**
 * Opens a school five minutes into a lesson whose roll isn't open yet. `leccionA` finds today's lesson of 3 A at an
 * hour.
 */
async function abrirEnClase() {
  const servidor = await abrirPrueba(`${MARTES}T10:20:00`);
  servidor.reloj.poner(`${MARTES}T10:25:00`);
  const { tienda } = control(servidor);
  // Searches the timetable anew at each call. Before a change it gives the lesson to work with,
  // and in a later week it tells whose lesson has that hour now.
  const leccionA = (hora: string) => {
    const [suya] = tienda.semanaDe(TERCERO_A).filter((una) => una.Dia_Semana === 'Martes' && una.Hora_Inicio === hora);
    return { ...(suya ?? expect.fail()) };
  };
  const profesorDe = (leccion: Leccion) => tienda.asignacionDe(leccion).Id_Profesor;
  return { servidor, tienda, leccionA, profesorDe };
}

test.each([
  ['moved', (servidor: Prueba, leccion: Leccion) => mover(servidor, leccion, MIERCOLES)],
  ['taken off', borrar],
])('a lesson that has begun stays today when it is %s', async (_, cambiar) => {
  const { servidor, leccionA, profesorDe } = await abrirEnClase();
  const leccion = leccionA('10:20');
  const antes = await horasDeHoy(servidor, profesorDe(leccion));
  // Pins the starting point, so that the later comparison can't pass on three empty lists.
  expect(antes).toEqual(todosLeen('09:30', '10:20'));
  expect(await cambiar(servidor, leccion)).toMatchObject({ success: true });
  expect(await horasDeHoy(servidor, profesorDe(leccion))).toEqual(antes);
  const activar = { idHorarioClase: leccion.Id_Horario_Clase };
  expect(
    await servidor.como('docente', 'profesor').pedir('POST', '/api/profesor-clases/activar', activar),
  ).toMatchObject({ success: true });
  servidor.reloj.poner('2026-10-20T07:00:00');
  // A week later the change has taken hold: 10:20 is gone and the teacher's other lesson with the
  // class is left.
  expect(await horasDeHoy(servidor, profesorDe(leccion))).toEqual(todosLeen('09:30'));
});

test('two lessons change places, one of them given already: today both are as they were', async () => {
  const { servidor, leccionA, profesorDe } = await abrirEnClase();
  const [dada, porVenir] = [leccionA('08:40'), leccionA('12:00')];
  const leer = async () => [
    await horasDeHoy(servidor, profesorDe(dada)),
    await horasDeHoy(servidor, profesorDe(porVenir)),
  ];
  const antes = await leer();
  const horaDe = ({ Hora_Inicio, Hora_Fin }: Leccion) => ({ Hora_Inicio, Hora_Fin });
  // A direct exchange would meet a taken hour, so the first lesson waits on Wednesday at 15:00.
  // The second then takes 08:40, and the first comes back to its own day at 12:00, because
  // `horaDe` passes hours and no day.
  for (const [leccion, lugar] of [
    [dada, MIERCOLES],
    [porVenir, horaDe(dada)],
    [dada, horaDe(porVenir)],
  ] as const)
    expect(await mover(servidor, leccion, lugar)).toMatchObject({ success: true });
  // At 10:25 the new hour of the second lesson, 08:40, has already passed. It therefore stays at
  // 12:00 today, although it hasn't begun.
  expect(await leer()).toEqual(antes);
  servidor.reloj.poner('2026-10-20T07:00:00');
  expect([leccionA('08:40'), leccionA('12:00')].map(profesorDe)).toEqual([porVenir, dada].map(profesorDe));
});

test('a teacher’s report finds what was given of a lesson, taken off or planned anew on another day', async () => {
  const servidor = await abrirPrueba();
  const leccion = await pasarLista(servidor);
  const reporte = async (id: number) => {
    const docente = servidor.como('docente', 'profesor');
    const dias = `fecha_inicio=2026-10-01&fecha_fin=${MARTES}`;
    return (await docente.pedir('GET', `/api/profesor-asistencia/reporte/${id}?${dias}`)).data;
  };
  const antes = await reporte(leccion.Id_Horario_Clase);
  // Without an absence in it, an empty report would equal another empty one and the test would
  // prove nothing.
  expect(antes.estadisticas.ausentes).toBeGreaterThan(0);
  const buscar = async (filtro: string, { Dia_Semana, Hora_Inicio }: Pick<Leccion, 'Dia_Semana' | 'Hora_Inicio'>) => {
    const semana = `/api/profesor-asistencia/horario-semanal${filtro}`;
    const { data } = await servidor.como('docente', 'profesor').pedir('GET', semana);
    return data.find((una: Leccion) => una.Dia_Semana === Dia_Semana && una.Hora_Inicio === Hora_Inicio);
  };
  await borrar(servidor, leccion);
  servidor.reloj.poner('2026-10-14T10:20:00');
  expect(await buscar('', leccion)).toBeUndefined();
  // Once taken off, the lesson is missing from the plain week and is found with `anteriores=1`,
  // where its id still leads to the same report.
  expect(await reporte((await buscar('?anteriores=1', leccion)).Id_Horario_Clase)).toEqual(antes);
  await planear(servidor, { ...leccion, ...MIERCOLES });
  // Planned again on Wednesday, it no longer stands among the earlier ones at its old place. Its
  // past is reported under the lesson at the new one.
  expect(await buscar('?anteriores=1', leccion)).toBeUndefined();
  expect(await reporte((await buscar('', MIERCOLES)).Id_Horario_Clase)).toEqual(antes);
});

test('two lessons exchange their subjects: no hour of today stays empty, and each teacher reports what he gave', async () => {
  const { servidor, tienda, leccionA, profesorDe } = await abrirEnClase();
  const [dada, porVenir] = [leccionA('08:40'), leccionA('10:20')] as const;
  // At 09:00 a week later the 08:40 lesson has begun and the 10:20 one is still to come, so the
  // exchange has one of each kind.
  servidor.reloj.poner('2026-10-20T09:00:00');
  const presentes = async (leccion: Leccion) => {
    const { Id_Materia } = tienda.asignacionDe(leccion);
    const docente = servidor.como(tienda.profesores.get(profesorDe(leccion))?.Nro_Empleado ?? '', 'profesor');
    const { data } = await docente.pedir('GET', '/api/profesor-asistencia/horario-semanal?anteriores=1');
    const deLaMateria = data.filter((una: { Id_Materia: string }) => una.Id_Materia === Id_Materia);
    // Adds up the reports of the teacher's lessons in that subject, because what he gave may be
    // listed under more than one id. The range ends on the 19th, the day before the exchange.
    const reportes = deLaMateria.map(({ Id_Horario_Clase: id }: Leccion) =>
      docente.pedir('GET', `/api/profesor-asistencia/reporte/${id}?fecha_inicio=2026-10-01&fecha_fin=2026-10-19`),
    );
    return (await Promise.all(reportes)).reduce((suma, { data: { estadisticas } }) => suma + estadisticas.presentes, 0);
  };
  const horas = () =>
    tienda.semanaDe(tienda.asignacionDe(dada)).map(({ Dia_Semana, Hora_Inicio }) => `${Dia_Semana} ${Hora_Inicio}`);
  const leer = async () => [await presentes(dada), await presentes(porVenir), horas()];
  const antes = await leer();
  // Both assignments come from the copies made at the start. After the first step the stored row
  // of `dada` already carries the other one, and reading it again would give both lessons to the
  // same teacher.
  for (const [leccion, { Id_Asignacion }] of [
    [dada, porVenir],
    [porVenir, dada],
  ] as const)
    expect(await mover(servidor, leccion, { Id_Asignacion })).toMatchObject({ success: true });
  expect(await leer()).toEqual(antes);
  servidor.reloj.poner('2026-10-27T07:00:00');
  expect([leccionA('08:40'), leccionA('10:20')].map(profesorDe)).toEqual([porVenir, dada].map(profesorDe));
});

test.each([
  ['at once', '2026-10-13T10:26:00', []],
  ['once he has given it', '2026-10-13T14:00:00', ['2026-10-13']],
  ['the next week', '2026-10-21T07:00:00', ['2026-10-13', '2026-10-20']],
])(
  'a lesson that was given to another teacher is the first one’s again, with its past: %s',
  async (_, momento, suyos) => {
    const { servidor, tienda, leccionA, profesorDe } = await abrirEnClase();
    const [leccion, { Id_Asignacion }] = [leccionA('12:00'), leccionA('08:40')];
    // Collects the rows of 3 A at 12:00, whichever teacher or period they belong to. `esLectivo`
    // later picks those that apply on a date.
    const enSuHora = () =>
      [...tienda.horariosClase.values()].filter(
        (una) => mismaClase(tienda.asignacionDe(una), TERCERO_A) && una.Hora_Inicio === '12:00',
      );
    expect(await mover(servidor, leccion, { Id_Asignacion })).toMatchObject({ success: true });
    const prestada = enSuHora().find((una) => una.Id_Asignacion === Id_Asignacion) ?? expect.fail();
    servidor.reloj.poner('2026-10-13T12:05:00');
    // The roll is opened at 12:05 in the cases where the second teacher does give the lesson. In
    // the first case the clock then goes back to 10:26, before the lesson starts, and no day is
    // his.
    if (suyos.length) abrirPorCaptura(tienda, prestada, MARTES, servidor.reloj.ahora().getTime());
    servidor.reloj.poner(momento);
    const { Id_Horario_Clase } = prestada;
    // Sends the first teacher's original row under the id of the borrowed lesson, so the request
    // differs from what stands there by its assignment.
    expect(await mover(servidor, { ...leccion, Id_Horario_Clase })).toMatchObject({ success: true });
    for (const fecha of ['2026-10-06', MARTES, '2026-10-20', '2026-10-27']) {
      const deEseDia = enSuHora().filter((una) => tienda.esLectivo(una, fecha));
      const esperada = suyos.includes(fecha) ? prestada : leccion;
      // Exactly one lesson may apply on each date. With the return on the 21st, the 6th and the
      // 27th give the first teacher's lesson under its original id, and the 13th and 20th give the
      // borrowed one, even though no roll was opened on the 20th.
      expect(deEseDia.map((una) => [una.Id_Horario_Clase, profesorDe(una)])).toEqual([
        [esperada.Id_Horario_Clase, profesorDe(esperada)],
      ]);
    }
  },
);
