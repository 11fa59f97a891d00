/*
 * Sends sequences of requests to the grading routes of a test server, then checks what the routes
 * answer and what the store holds. Each test opens a server of its own, signs in as the demo
 * teacher and takes a class, activity or mark from the data found there, stopping if there is
 * none. Final grades take two steps, saving through captura and publishing through
 * consolidar-periodo, while marks in activities go through calificar. Where time matters the tests
 * move reloj instead of waiting, and sign in again after long jumps because sessions end.
 */
import { expect, test } from 'vitest';
import { type Alumno, type Clase, claveDeClase } from '../../modelo/tipos';
import { abrirPrueba } from '../../servidor-de-prueba';
import { boletaDe, calificadosDe, claveCalificacion, esDeLaCarga } from '../../tienda/calificaciones';
import { cambiarAsignacion } from '../../tienda/horarios/otro-anio';
import { asignarClase, inscribir, trasladar } from '../../tienda/personas/padron';

test('of a class that is saved again, only the family of a changed grade hears, and reads the new one alone', async () => {
  const docente = (await abrirPrueba()).como('docente', 'profesor');
  const { tienda, cuenta } = docente;
  // The check of the portal narrows the type of the account, so that persona is known to have an
  // Id_Profesor.
  const [clase] = cuenta.portal === 'profesor' ? tienda.asignacionesDe(cuenta.persona.Id_Profesor) : [];
  const [uno, otro] = clase ? tienda.alumnosDe(clase) : [];
  if (!clase || !uno || !otro) throw new Error('the class is empty');
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = clase;
  const cual = { idMateria, idGrado, idGrupo, idPeriodo: tienda.periodoActivo()?.Id_Periodo };
  const materia = tienda.materiaDe(idMateria);
  // Saves one grade for each of the two students, by position, publishes them, and returns what
  // guardians can now read about this subject.
  const leen = async (...notas: number[]) => {
    const calificaciones = [uno, otro].map(({ Id_Alumnado }, lugar) => ({
      idAlumnado: Id_Alumnado,
      calificacionFinal: notas[lugar],
    }));
    await docente.pedir('POST', '/api/calificaciones/captura', { ...cual, calificaciones });
    await docente.pedir('POST', '/api/calificaciones/consolidar-periodo', cual);
    const suyos = tienda.avisos.filter((una) => una.portal === 'tutor' && una.Mensaje.includes(` en ${materia}, `));
    // Cuts the message at its first " en ", so that only the name and the grade are compared, not
    // the subject and what follows it.
    return suyos.map(({ Titulo, Mensaje }) => `${Titulo}: ${Mensaje.replace(/ en .*/, '')}`);
  };
  const dice = ({ Nombre_Completo }: Alumno, que: string, nota: string) =>
    `Calificación ${que}: ${Nombre_Completo} tiene ${nota}`;
  const suya = dice(uno, 'publicada', '8.0');
  expect(await leen(8, 9)).toEqual([dice(otro, 'publicada', '9.0'), suya]);
  // Only the second grade has changed, from 9 to 9.5. Its notice becomes a correction and the one
  // about 9.0 is gone, while the first student's notice is still the one from the first round.
  expect(await leen(8, 9.5)).toEqual([dice(otro, 'corregida', '9.5'), suya]);
});

test('a published grade stays with its student until its correction is published', async () => {
  const servidor = await abrirPrueba();
  const { pedir, tienda, cuenta } = servidor.como('docente', 'profesor');
  const alumno = servidor.como('alumno', 'alumno');
  const [clase = expect.fail()] = cuenta.portal === 'profesor' ? tienda.asignacionesDe(cuenta.persona.Id_Profesor) : [];
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = clase;
  const periodo = tienda.periodoActivo() ?? expect.fail();
  const cual = { idMateria, idGrado, idGrupo, idPeriodo: periodo.Id_Periodo };
  const { Id_Alumnado: idAlumnado } = alumno.cuenta.persona as { Id_Alumnado: number };
  const capturar = (calificacionFinal: number) =>
    pedir('POST', '/api/calificaciones/captura', { ...cual, calificaciones: [{ idAlumnado, calificacionFinal }] });
  const publicar = () => pedir('POST', '/api/calificaciones/consolidar-periodo', cual);
  // Reads the grades of the active period through the student's own portal, so that a saved but
  // unpublished grade would show up here if it leaked.
  const leida = async () => {
    const { calificaciones } = await alumno.pedir('GET', '/api/alumno/dashboard/calificaciones');
    const suyas = calificaciones.filter(({ Periodo }: Record<string, unknown>) => Periodo === periodo.Nombre);
    return suyas.map((una: Record<string, unknown>) => una.Calificacion_Final);
  };
  const leidas: number[][] = [];
  // The student's view is read after each step: nothing after saving 8, then 8 once published.
  // Saving 9 and 9.5 leaves the 8 in place until the second publication, which shows 9.5 and skips
  // the 9.
  for (const paso of [() => capturar(8), publicar, () => capturar(9), () => capturar(9.5), publicar]) {
    await paso();
    leidas.push(await leida());
  }
  expect(leidas).toEqual([[], [8], [8], [8], [9.5]]);

  const avisos = tienda.avisos.length;
  // The grade goes to 7 and back to 9.5 before it is published. As it then equals what was
  // published last, no notice may be added.
  for (const paso of [() => capturar(7), () => capturar(9.5), publicar]) await paso();
  expect(tienda.avisos).toHaveLength(avisos);
});

test('what the demo teacher publishes is in the report cards of all his groups', async () => {
  const { pedir, tienda, cuenta } = (await abrirPrueba()).como('docente', 'profesor');
  const clases = cuenta.portal === 'profesor' ? tienda.asignacionesDe(cuenta.persona.Id_Profesor) : [];
  const idPeriodo = tienda.periodoActivo()?.Id_Periodo;
  // The classes are taken one after another in the same store, so publishing one must not disturb
  // the next.
  for (const clase of clases) {
    const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = clase;
    const cual = { idMateria, idGrado, idGrupo, idPeriodo };
    const [alumno = expect.fail()] = tienda.alumnosDe(clase);
    const calificaciones = [{ idAlumnado: alumno.Id_Alumnado, calificacionFinal: 8 }];
    await pedir('POST', '/api/calificaciones/captura', { ...cual, calificaciones });
    await pedir('POST', '/api/calificaciones/consolidar-periodo', cual);
    // For the active period the report card must hold exactly the subject just published: a
    // missing one fails the comparison, and so does an extra one.
    const deHoy = boletaDe(tienda, alumno).filter(({ periodo }) => periodo.Id_Periodo === idPeriodo);
    expect(deHoy.map(({ materia }) => materia.Id_Materia)).toEqual([idMateria]);
  }
});

test('a class hears of work that it has yet to hand in, as it is now', async () => {
  const { reloj, escuelas, como } = await abrirPrueba();
  const { pedir, tienda, cuenta } = como('docente', 'profesor');
  const [clase = expect.fail()] = cuenta.portal === 'profesor' ? tienda.asignacionesDe(cuenta.persona.Id_Profesor) : [];
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = clase;
  const tarea = { nombre: 'Fracciones', idMateria, idGrado, idGrupo, idPeriodo: tienda.periodoActivo()?.Id_Periodo };
  const ACTIVIDADES = '/api/calificaciones/actividades';
  // Notices about activities must number either none or one for each student of the class. Equal
  // texts are then merged, so a result with one text means that the whole class reads the same.
  const leidos = () => {
    const suyos = tienda.avisos.filter(({ interno }) => interno?.Id_Actividad);
    expect([0, tienda.alumnosDe(clase).length]).toContain(suyos.length);
    return [...new Set(suyos.map(({ Mensaje }) => Mensaje))];
  };
  const loQueLeen = async (metodo: 'POST' | 'PUT' | 'DELETE', cambios = {}) => {
    // A map keeps the order of insertion, so its last key is the activity created last. PUT and
    // DELETE therefore act on the latest POST.
    const id = metodo === 'POST' ? '' : `/${[...tienda.actividades.keys()].at(-1)}`;
    // Each request carries the full activity, due on 15 October unless cambios says otherwise.
    // What an earlier request set is not sent again, which is why "Página 34" is gone after the
    // first PUT.
    await pedir(metodo, ACTIVIDADES + id, { ...tarea, fechaEntrega: '2026-10-15', ...cambios });
    return leidos();
  };
  const que = `Fracciones, de ${tienda.materiaDe(idMateria)}. Se entrega el`;
  expect(await loQueLeen('POST', { fechaEntrega: '2026-10-13' })).toEqual([]); // an exam that is graded now
  expect(await loQueLeen('POST', { instrucciones: 'Página 34' })).toEqual([`${que} 15 oct. Página 34`]);
  // The text with the new date replaces the old one; two texts in the result would mean that the
  // class still reads the former date.
  expect(await loQueLeen('PUT', { fechaEntrega: '2026-10-20' })).toEqual([`${que} 20 oct.`]);
  // Hiding the activity withdraws its notices, and the next PUT, which does not hide it, brings
  // them back with the default date.
  expect(await loQueLeen('PUT', { esVisibleAlumno: false })).toEqual([]);
  expect(await loQueLeen('PUT')).toEqual([`${que} 15 oct.`]);
  expect(await loQueLeen('DELETE')).toEqual([]);
  // Work assigned for the day after is announced to nobody yet. Once the clock has moved by 24
  // hours, ponerAlDia must bring the notices without any further request.
  expect(await loQueLeen('POST', { fechaAsignacion: '2026-10-14' })).toEqual([]);
  reloj.avanzar(24 * 3600_000);
  escuelas.ponerAlDia();
  expect(leidos()).toEqual([`${que} 15 oct.`]);
});

test('work of a new school year waits for its first period: nobody of last year is told of it', async () => {
  const { reloj, escuelas, como } = await abrirPrueba();
  const tienda = escuelas.principal;
  const [actividad = expect.fail()] = tienda.actividades.values();
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = actividad;
  const [ciclo = expect.fail()] = tienda.ciclos;
  // The new school year starts without periods of its own, so the last period of the old year is
  // the only kind that a teacher could still choose.
  tienda.ciclos.push({ ...ciclo, Id_Ciclo: 'NUEVO', Fecha_Inicio: '2027-02-01', Fecha_Fin: '2027-07-15' });
  const ultimo = tienda.periodos.at(-1) ?? expect.fail();
  reloj.poner('2027-02-03T10:20:00');
  // The session is opened after the clock has been set months ahead, as an earlier one would have
  // ended by then.
  const { pedir } = como('docente', 'profesor');
  const crear = async (idPeriodo: number, fechaAsignacion?: string) => {
    const tarea = { nombre: 'Fracciones', idMateria, idGrado, idGrupo, fechaEntrega: '2027-02-10' };
    const { success } = await pedir('POST', '/api/calificaciones/actividades', {
      ...tarea,
      idPeriodo,
      fechaAsignacion,
    });
    return success;
  };
  // Without an assignment date the work is refused in a period of last year, and no notice may be
  // left behind. Dated to the last day of that period, the same work is accepted.
  expect(await crear(ultimo.Id_Periodo)).toBe(false);
  expect(tienda.avisos.filter(({ Mensaje }) => Mensaje.startsWith('Fracciones'))).toEqual([]);
  expect(await crear(ultimo.Id_Periodo, ultimo.Fecha_Fin)).toBe(true);
  // Once the new year has a period, work without an assignment date is accepted there.
  tienda.periodos.push({ ...ultimo, Id_Periodo: 1, Id_Ciclo: 'NUEVO' });
  expect(await crear(1)).toBe(true);
});

test('who is graded has nothing to hand in any more: an exam may be entered after it was written', async () => {
  const { pedir, tienda } = (await abrirPrueba()).como('docente', 'profesor');
  const [actividad = expect.fail()] = tienda.actividades.values();
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo, Id_Periodo: idPeriodo } = actividad;
  const examen = { nombre: 'Examen', idMateria, idGrado, idGrupo, idPeriodo, fechaEntrega: '2026-10-20' };
  const ACTIVIDADES = '/api/calificaciones/actividades';
  await pedir('POST', ACTIVIDADES, examen);
  const Id_Actividad = [...tienda.actividades.keys()].at(-1);
  // Gives the students who still have a notice about this exam, which is due later than today and
  // so was announced to the class.
  const quienes = () =>
    tienda.avisos
      .filter(({ interno }) => interno?.Id_Actividad === Id_Actividad)
      .map(({ destinatario }) => destinatario);
  const [falta, ...presentes] = quienes();
  // The first student gets 0 and the others 80. A 0 does not count as handed in, so the first one
  // keeps the notice while the others lose theirs.
  const calificaciones = [
    { idAlumnado: falta, valor: 0 },
    ...presentes.map((idAlumnado) => ({ idAlumnado, valor: 80 })),
  ];
  await pedir('POST', `${ACTIVIDADES}/${Id_Actividad}/calificar`, { calificaciones });
  expect(quienes()).toEqual([falta]);
  // Saving the exam again must not announce it anew to those already graded.
  await pedir('PUT', `${ACTIVIDADES}/${Id_Actividad}`, { ...examen, nombre: 'Examen de la unidad 2' });
  expect(quienes()).toEqual([falta]);
});

/** Has `docente` give the class of his first activity, and the same to another one. Gives the period, and a student of the first. */
async function conOtraClase(cambio: Partial<Clase>) {
  const { pedir, tienda, cuenta } = (await abrirPrueba()).como('docente', 'profesor');
  const [actividad = expect.fail()] = tienda.actividades.values();
  const [carga = expect.fail()] = cuenta.portal === 'profesor' ? tienda.asignacionesDe(cuenta.persona.Id_Profesor) : [];
  // A777 is a copy of the teacher's first assignment in which cambio, spread last, replaces the
  // group or the shift. With an empty cambio it is a second assignment of the very same class.
  tienda.asignaciones.set('A777', { ...carga, Id_Asignacion: 'A777', ...cambio });
  const [alumno = expect.fail(), otro = expect.fail()] = tienda.alumnosDe(carga);
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Periodo } = actividad;
  // Reads the grade sheet of a group, given either by its letter or by a full key such as 3-A-VES.
  // URLSearchParams takes text, so the period's id is converted.
  const leer = async (idGrupo: string) => {
    const filtros = new URLSearchParams({ idMateria, idGrado, idGrupo, idPeriodo: String(Id_Periodo) });
    return (await pedir('GET', `/api/calificaciones/grupo?${filtros}`)).data as Record<string, unknown>[];
  };
  return { pedir, tienda, alumno, otro, leer, cual: { idMateria, idGrado, idPeriodo: Id_Periodo } };
}

test.each([{ Id_Grupo: 'B' }, { Id_Turno: 'VES' }])(
  'who changes his class, to %o, brings along what he got there in the same subject and period',
  async (cambio) => {
    const { tienda, alumno, leer } = await conOtraClase(cambio);
    // The key of the class is worked out on each call, so after the move the sheet of the new
    // class is read.
    const traidas = async () =>
      (await leer(claveDeClase(alumno))).find((una) => una.Id_Alumnado === alumno.Id_Alumnado)?.Notas_En_Otro_Grupo;
    expect(await traidas()).toEqual([]);
    asignarClase(tienda, alumno, cambio);
    // Marks keep the scale of their activity, 6.5 of 10 and 80 of 100, and are not converted to a
    // common one.
    expect(await traidas()).toEqual([
      { Valor: 6.5, Valor_Maximo: 10 },
      { Valor: 80, Valor_Maximo: 100 },
    ]);
  },
);

test.each([
  ['3-A-MAT', ['MAT']],
  ['3-A-VES', ['VES']],
  ['A', ['MAT', 'VES']], // from a phone that has waited for long
])('the grades of %s are those of these shifts: %s', async (idGrupo, turnos) => {
  const { pedir, tienda, alumno, otro, leer, cual } = await conOtraClase({ Id_Turno: 'VES' });
  // Now one of the two students is in each shift. Both grades are sent in every case, so it is
  // idGrupo alone that decides whose grade is taken.
  asignarClase(tienda, otro, { Id_Turno: 'VES' });
  const ids = [alumno, otro].map(({ Id_Alumnado }) => Id_Alumnado);
  const calificaciones = ids.map((idAlumnado) => ({ idAlumnado, calificacionFinal: 8 }));
  await pedir('POST', '/api/calificaciones/captura', { ...cual, idGrupo, calificaciones });
  await pedir('POST', '/api/calificaciones/consolidar-periodo', { ...cual, idGrupo });
  const publicadas = [...tienda.calificaciones.values()].filter(({ consolidada }) => consolidada);
  const leidas = (await leer(idGrupo)).filter(({ Id_Alumnado }) => ids.includes(Number(Id_Alumnado)));
  // The same rule is checked twice, on what the store has published and on what the route shows.
  // Sorting by shift makes the order of the students irrelevant.
  for (const quienes of [publicadas, leidas])
    expect(quienes.map(({ Id_Alumnado }) => tienda.alumnos.get(Number(Id_Alumnado))?.Id_Turno).sort()).toEqual(turnos);
});

test.each([
  ['which another shift has, too, also once both have gone up', { Id_Turno: 'VES' }, ['A Matutino', 'A Vespertino']],
  ['in which one student stood under another shift until he left', {}, ['A']],
])('a group %s', async (_, cambio, nombres) => {
  const { pedir, tienda, alumno, cual } = await conOtraClase(cambio);
  // This student leaves while listed under the afternoon shift. In the second case he is the only
  // trace of that shift, and must not make the group's name carry one.
  trasladar(tienda, alumno, { Id_Turno: 'VES', Estado_Alu: 'Inactivo' });
  // The rest of the morning class goes up a grade, so the names cannot depend on students who are
  // still in the group.
  for (const uno of tienda.alumnosDe({ Id_Grado: cual.idGrado, Id_Grupo: 'A', Id_Turno: 'MAT' }))
    trasladar(tienda, uno, { Id_Grado: '4' });
  const { asignaciones } = (await pedir('GET', '/api/profesor-dashboard/mis-asignaciones')).data;
  const suyas = asignaciones.filter(({ Id_Grado, Grupo }: Record<string, string>) => Id_Grado === '3' && Grupo !== 'B');
  // The shift is added to the letter only where the teacher has the group in two shifts. In the
  // second case A777 repeats the same class, and the group is still listed once.
  expect(suyas.map(({ Grupo }: Record<string, string>) => Grupo)).toEqual(nombres);
});

test('a page that knows a class by its letter alone keeps its activities, and each stays in its shift', async () => {
  const { pedir, tienda, cual } = await conOtraClase({ Id_Turno: 'VES' });
  const ACTIVIDADES = '/api/calificaciones/actividades';
  await pedir('POST', ACTIVIDADES, { ...cual, nombre: 'Examen', idGrupo: '3-A-VES' });
  // examen is the object held by the store, so the check after the PUT sees the change made by the
  // request.
  const [id, examen] = [...tienda.actividades].at(-1) ?? expect.fail();
  // The letter A fits both of the teacher's shifts. The activity must take its new name yet stay
  // with VES, where it was created.
  await pedir('PUT', `${ACTIVIDADES}/${id}`, { ...cual, nombre: 'Examen final', idGrupo: 'A' });
  expect(examen).toMatchObject({ Nombre: 'Examen final', Id_Turno: 'VES' });
  const filtros = new URLSearchParams({ ...cual, idPeriodo: String(cual.idPeriodo), idGrupo: 'A' });
  const { data } = await pedir('GET', `${ACTIVIDADES}?${filtros}`);
  expect(data).toContainEqual(expect.objectContaining({ Id_Actividad: id, Id_Grupo: 'A' }));
});

test('who came after a period, into the wrong group, is graded in it where he is now, and where he was once he has gone up', async () => {
  const { como, reloj } = await abrirPrueba();
  const { tienda } = como('docente', 'profesor');
  const [primero = expect.fail()] = tienda.periodos;
  const enTercero = (Id_Grupo: string) => ({ Id_Grado: '3', Id_Grupo, Id_Turno: 'MAT' });
  const persona = {
    Nro_de_Control: '9901',
    CURP: '',
    Nombre_Completo: 'NAVA RUIZ LUZ',
    Sexo: 'M',
    Domicilio: '',
  } as const;
  const alumna = inscribir(tienda, { ...persona, ...enTercero('A') });
  // Looks for the student herself, by identity, among those graded for the first period in each
  // group of third grade.
  const dondeSeCalifica = () =>
    ['A', 'B'].filter((grupo) => calificadosDe(tienda, enTercero(grupo), primero).includes(alumna));
  expect(dondeSeCalifica()).toEqual(['A']);
  // Ten days go by in group A before the move, yet the earlier period is graded in B alone, never
  // in both groups.
  reloj.avanzar(10 * 24 * 3_600_000);
  asignarClase(tienda, alumna, { Id_Grupo: 'B' });
  expect(dondeSeCalifica()).toEqual(['B']);
  reloj.poner(`${tienda.cicloActivo()?.Fecha_Fin}T10:20:00`);
  // Going up to fourth grade at the end of the year is no correction of the group: the first
  // period stays with 3-B.
  asignarClase(tienda, alumna, { Id_Grado: '4' });
  expect(dondeSeCalifica()).toEqual(['B']);
});

test.each([
  ['grade of a period', 0],
  ['grade of a period', 10],
  ['mark in an activity', -10],
])('of a %s what was written last stays, whatever comes last: clock %i minutes off', async (que, minutos) => {
  const { reloj, como } = await abrirPrueba();
  const { pedir, tienda } = como('docente', 'profesor');
  // The inner default keeps an empty map from failing in the destructuring, so the check below can
  // stop the test with a clear message.
  const [[clave, nota] = []] = tienda.notas;
  const actividad = tienda.actividades.get(nota?.Id_Actividad ?? 0);
  if (!clave || !nota || !actividad) throw new Error('nothing is graded');
  const { Id_Alumnado: idAlumnado } = nota;
  const { Id_Materia: idMateria, Id_Periodo: idPeriodo } = actividad;
  const esFinal = que.includes('period');
  // Final grades and marks in activities use different routes and field names; the rest of the
  // test is the same for both.
  const [direccion, puntos, dicho] = esFinal
    ? ['captura', 'calificacionFinal', 'observaciones']
    : [`actividades/${actividad.Id_Actividad}/calificar`, 'valor', 'retroalimentacion'];
  // Both fields are sent each time, but escritos names the ones the teacher really wrote, and only
  // those may change.
  const enviar = async (escritos: string[], valores: [number, string], horas = {}, equipo?: string) => {
    const calificaciones = [{ idAlumnado, [puntos]: valores[0], [dicho]: valores[1], escritos }];
    const cuerpo = { idMateria, idPeriodo, calificaciones, ...horas };
    await pedir('POST', `/api/calificaciones/${direccion}`, cuerpo, equipo ? { 'x-device-id': equipo } : {});
    const final = tienda.calificaciones.get(claveCalificacion({ ...actividad, ...nota }));
    const suya = tienda.notas.get(clave);
    return esFinal ? [final?.Calificacion_Final, final?.Observaciones] : [suya?.Valor, suya?.retroalimentacion];
  };
  // Stamps a request with the computer's own clock: with minutos at 10, both times lie 600,000 ms
  // ahead of the server.
  const enComputadora = () => {
    const ahora = reloj.ahora().getTime() + minutos * 60_000;
    return { timestamp_captura: ahora, timestamp_envio: ahora };
  };

  const lenta = enComputadora();
  const sinRed = reloj.ahora().getTime();
  reloj.avanzar(5000);
  expect(await enviar([puntos], [9, ''], enComputadora())).toEqual([9, '']);
  reloj.avanzar(120_000);
  // This one was written 5 seconds before the 9 but arrives 120 seconds after it. Judged by its
  // arrival alone it would look newer and win.
  expect(await enviar([puntos], [6, ''], lenta)).toEqual([9, '']);
  const deTelefono = { timestamp_captura: sinRed, timestamp_envio: reloj.ahora().getTime() };
  expect(await enviar([puntos], [5, ''], deTelefono, 'telefono')).toEqual([9, '']);
  // The phone's comment was written before the 9 too, but nobody has written a comment since, so
  // it is kept. The 3 sent along is ignored because escritos leaves it out.
  expect(await enviar([dicho], [3, 'Mejora'], deTelefono, 'telefono')).toEqual([9, 'Mejora']);
  expect(await enviar([puntos, dicho], [7, ''])).toEqual([7, '']); // from an older app, which says no times
  // Two requests are written 110 seconds apart and sent in that order, both late. If the delay of
  // the first were taken for an error of the clock, it would seem newer than the second, and the
  // 10 would be lost.
  const detenida = enComputadora();
  reloj.avanzar(110_000);
  const ultima = enComputadora();
  reloj.avanzar(5000);
  expect(await enviar([puntos], [8, ''], detenida)).toEqual([8, '']);
  expect(await enviar([puntos], [10, ''], ultima)).toEqual([10, '']);
});

// Values above 10 are read on a scale of 100: 59.95 becomes 5.995 and then 6, and 84.5 becomes
// 8.45 and then 8.5. Halves go up, while 5.94 goes down to 5.9.
test.each([
  [5.95, 6],
  [59.95, 6],
  [8.45, 8.5],
  [84.5, 8.5],
  [5.94, 5.9],
])('a grade of %d is kept with one decimal, as %d', async (calificacionFinal, guardada) => {
  const { pedir, tienda } = (await abrirPrueba()).como('docente', 'profesor');
  const [nota] = tienda.notas.values();
  const actividad = tienda.actividades.get(nota?.Id_Actividad ?? 0);
  if (!nota || !actividad) throw new Error('nothing is graded');
  const { Id_Materia: idMateria, Id_Periodo: idPeriodo } = actividad;
  const calificaciones = [{ idAlumnado: nota.Id_Alumnado, calificacionFinal }];
  // The body names no grade or group here; the subject, the period and the student are enough for
  // the grade to be saved.
  await pedir('POST', '/api/calificaciones/captura', { idMateria, idPeriodo, calificaciones });
  expect(tienda.calificaciones.get(claveCalificacion({ ...actividad, ...nota }))?.Calificacion_Final).toBe(guardada);
});

test('a mark on the wrong line is taken back, and counts nowhere', async () => {
  const { pedir, tienda } = (await abrirPrueba()).como('docente', 'profesor');
  const [nota] = tienda.notas.values();
  if (!nota) throw new Error('nothing is graded');
  const { Id_Actividad, Id_Alumnado } = nota;
  const direccion = `/api/calificaciones/actividades/${Id_Actividad}`;
  const suya = async () => {
    const { data } = await pedir('GET', `${direccion}/alumnos`);
    return data.find((una: Record<string, unknown>) => una.Id_Alumnado === Id_Alumnado);
  };
  expect(await suya()).toMatchObject({ Calificacion: nota.Valor, Entregado: true });
  // With both fields in escritos, the null is an erasure and not a field that was left blank.
  const retirada = { idAlumnado: Id_Alumnado, valor: null, entregado: false, escritos: ['valor', 'entregado'] };
  await pedir('POST', `${direccion}/calificar`, { calificaciones: [retirada] });
  expect(await suya()).toMatchObject({ Calificacion: null, Entregado: false });
});

// Each result lists whether all requests were accepted, the mark, the final grade and whether it
// is published. With the period running until the 20th, the 9 of the next day is refused and the
// late 8 counts. With the period over but not closed, the 9 is accepted, and the 8, being older,
// no longer replaces it.
test.each([
  ['that day is over', '2026-10-20', [false, 7, 7, true], [true, 8, 8, true]],
  ['the period is closed, where it has ended before', '2026-10-12', [true, 9, 9, true], [true, 9, 9, true]],
])(
  'who gives a class away grades it until %s, and what he wrote before then counts though it comes later',
  async (_, Fecha_Fin, alDiaSiguiente, deAyer) => {
    const { como, reloj } = await abrirPrueba();
    const { tienda } = como('docente', 'profesor');
    const [nota] = tienda.notas.values();
    const actividad = tienda.actividades.get(nota?.Id_Actividad ?? 0);
    const clase = [...tienda.asignaciones.values()].find((una) => actividad && esDeLaCarga(actividad, una));
    const colega = [...tienda.profesores.values()].find(({ Id_Profesor }) => Id_Profesor !== clase?.Id_Profesor);
    if (!nota || !actividad || !clase || !colega) throw new Error('nothing is graded');
    const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo, Id_Periodo: idPeriodo } = actividad;
    Object.assign(tienda.periodos.find(({ Id_Periodo }) => Id_Periodo === idPeriodo) ?? {}, { Fecha_Fin });
    const cual = { idMateria, idGrado, idGrupo, idPeriodo };
    const calificar = async (puntos: number, timestamp_captura?: number) => {
      const horas = { timestamp_captura, timestamp_envio: reloj.ahora().getTime() };
      // One row serves both routes: calificar reads valor, captura reads calificacionFinal.
      const fila = { idAlumnado: nota.Id_Alumnado, valor: puntos, calificacionFinal: puntos };
      const suya = `/api/calificaciones/actividades/${actividad.Id_Actividad}`;
      const { pedir } = como('docente', 'profesor'); // yesterday's session has ended
      const contestadas = [
        await pedir('GET', `${suya}/alumnos`),
        await pedir('POST', `${suya}/calificar`, { ...horas, calificaciones: [fila] }),
        await pedir('POST', '/api/calificaciones/captura', { ...cual, ...horas, calificaciones: [fila] }),
        await pedir('POST', '/api/calificaciones/consolidar-periodo', { ...cual, ...horas }),
      ];
      const final = tienda.calificaciones.get(claveCalificacion({ ...actividad, ...nota }));
      const valor = tienda.notas.get(`${actividad.Id_Actividad}/${nota.Id_Alumnado}`)?.Valor;
      // A single refusal among the four answers makes the first element false.
      return [contestadas.every(({ estado }) => estado === 200), valor, final?.Calificacion_Final, final?.consolidada];
    };
    cambiarAsignacion(tienda, clase, { ...clase, Id_Profesor: colega.Id_Profesor }, [clase.Id_Grupo]);
    expect(await calificar(7)).toEqual([true, 7, 7, true]);
    // The hour puts ayer after the moment when the 7 was written, though still on the day of the
    // handover, so an 8 from then is newer than the 7.
    reloj.avanzar(3_600_000);
    const ayer = reloj.ahora().getTime();
    reloj.avanzar(24 * 3_600_000);
    expect(await calificar(9)).toEqual(alDiaSiguiente);
    expect(await calificar(8, ayer)).toEqual(deAyer);
  },
);

test('who has given a class away can neither grade its next period nor publish what his colleague has only saved', async () => {
  const { como, reloj } = await abrirPrueba();
  const { tienda, cuenta } = como('docente', 'profesor');
  const [, segundo = expect.fail(), tercero = expect.fail()] = tienda.periodos;
  const [clase = expect.fail()] = cuenta.portal === 'profesor' ? tienda.asignacionesDe(cuenta.persona.Id_Profesor) : [];
  const [uno = expect.fail(), otro = expect.fail()] = tienda.alumnosDe(clase);
  const { Id_Materia, Id_Grado: idGrado, Id_Grupo: idGrupo } = clase;
  const cuandoLaDaba = reloj.ahora().getTime();
  // Every request claims to have been written while the teacher still had the class, so a refusal
  // cannot be due to the time of writing. He signs in anew each time because the clock jumps by
  // days.
  const pedir = async (que: string, { Id_Periodo: idPeriodo }: typeof segundo, { Id_Alumnado }: typeof uno) => {
    const calificaciones = [{ idAlumnado: Id_Alumnado, calificacionFinal: 7 }];
    const horas = { timestamp_captura: cuandoLaDaba, timestamp_envio: reloj.ahora().getTime() };
    const cuerpo = { idMateria: Id_Materia, idGrado, idGrupo, idPeriodo, calificaciones, ...horas };
    return (await como('docente', 'profesor').pedir('POST', `/api/calificaciones/${que}`, cuerpo)).success;
  };
  const colega = [...tienda.profesores.values()].find(({ Id_Profesor }) => Id_Profesor !== clase.Id_Profesor);
  cambiarAsignacion(tienda, clase, { ...clase, Id_Profesor: colega?.Id_Profesor ?? '' }, [idGrupo]);
  // Writes the colleague's grade straight into the store as saved but unpublished, for the other
  // student of the two.
  const guardaElColega = ({ Id_Periodo }: typeof segundo) => {
    const nota = { Id_Alumnado: uno.Id_Alumnado, Id_Materia, Id_Periodo, Calificacion_Final: 9, Observaciones: '' };
    const capturas = { Calificacion_Final: { capturada: reloj.ahora().getTime() } };
    tienda.calificaciones.set(claveCalificacion(nota), { ...nota, criterios: null, consolidada: false, capturas });
  };
  const publicadas = () =>
    [...tienda.calificaciones.values()].filter((una) => una.consolidada).map(({ Id_Alumnado }) => Id_Alumnado);

  reloj.avanzar(3 * 24 * 3_600_000);
  guardaElColega(segundo);
  expect(await pedir('captura', segundo, otro)).toBe(true);
  await pedir('consolidar-periodo', segundo, otro);
  // The former teacher may still finish the second period, but publishing there releases only the
  // grade he entered himself; the colleague's 9 stays unpublished.
  expect(publicadas()).toEqual([otro.Id_Alumnado]);

  reloj.poner(`${tercero.Fecha_Inicio}T10:20:00`);
  guardaElColega(tercero);
  // The third period begins after the handover, so the early time of writing does not help: the
  // grade is refused and the list of published ones stays as it was.
  expect(await pedir('captura', tercero, otro)).toBe(false);
  await pedir('consolidar-periodo', tercero, otro);
  expect(publicadas()).toEqual([otro.Id_Alumnado]);
});
