/*
 * Follows teachers and their assignments through the routes: giving, changing and ending classes,
 * leaving and coming back, and signing in with data that two people share. Each test opens a fresh
 * server with a newly hired teacher who has no classes yet, so it may move the clock or dismiss
 * people freely. What a change did is read from the store, from events, or from what another user
 * then sees.
 */
import { expect, test, vi } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

/**
 * Hires Rosa, number E777, and hands out what the tests need: the office's session, another
 * teacher's session and a maker of assignment bodies for a subject of grade 5.
 */
async function abrirPlantilla() {
  const servidor = await abrirPrueba();
  const control = servidor.como('control', 'personal');
  const docente = servidor.como('docente', 'profesor');
  const { tienda } = control;
  const ciclo = tienda.ciclos.find(({ Es_Activo }) => Es_Activo)?.Id_Ciclo;
  const [materia] = [...tienda.materias.values()].filter(({ Id_Grado }) => Id_Grado === '5');
  const { data: profesor } = await control.pedir('POST', '/api/profesores', {
    Nombre_Completo: 'Rosa Núñez Ávila',
    Nro_Empleado: 'E777',
    Telefono: '5512345678',
    Correo: null,
  });
  // Takes a shift and any number of groups; the first group is also sent alone as id_grupo.
  const cuerpo = (id_turno: string, ...id_grupos: string[]) => ({
    id_profesor: profesor.Id_Profesor,
    id_materia: materia?.Id_Materia,
    id_grupos,
    id_grupo: id_grupos[0],
    id_turno,
    periodo_escolar: ciclo,
    horas_semana: 5,
    activo: true,
    observaciones: '',
  });
  // A function and not a value, because each call must show the assignments as they are by then.
  const suyas = () => tienda.asignacionesDe(profesor.Id_Profesor);
  const grupos = () => suyas().map(({ Id_Turno, Id_Grupo }) => `${Id_Turno} ${Id_Grupo}`);
  return { ...control, servidor, docente, profesor, cuerpo, suyas, grupos };
}

test('a subject is given to groups once, and a change touches only the groups that it names', async () => {
  const { pedir, cuerpo, suyas, grupos } = await abrirPlantilla();
  await pedir('POST', '/api/asignaciones', cuerpo('MAT', 'A', 'B'));
  // Repeats an assignment that exists already, so the list below must not have MAT A twice.
  await pedir('POST', '/api/asignaciones', cuerpo('MAT', 'A'));
  await pedir('POST', '/api/asignaciones', cuerpo('VES', 'A', 'C'));
  expect(grupos()).toEqual(['MAT A', 'MAT B', 'VES A', 'VES C']);

  const [primera] = suyas();
  const cambiar = (...nombrados: string[]) =>
    pedir('PUT', `/api/asignaciones/${primera?.Id_Asignacion}`, cuerpo('MAT', ...nombrados));
  // Sent to the assignment of MAT A. Group A stays and C is added at the end; MAT B isn't named
  // and yet stays, for a change doesn't touch the teacher's other assignments.
  await cambiar('A', 'C');
  expect(grupos()).toEqual(['MAT A', 'MAT B', 'VES A', 'VES C', 'MAT C']);
  // The same object and not a copy: a group that is named again keeps its assignment.
  expect(suyas()[0]).toBe(primera);
  // Now A isn't named, so the edited assignment ends, while B, which exists already, isn't
  // doubled.
  await cambiar('B');
  expect(grupos()).toEqual(['MAT B', 'VES A', 'VES C', 'MAT C']);
});

test('who loses a class hears of it, however it is taken away', async () => {
  const { pedir, tienda, profesor, cuerpo, suyas } = await abrirPlantilla();
  await pedir('POST', '/api/asignaciones', cuerpo('MAT', 'A', 'B'));
  const [enA, enB] = suyas();
  // The spy starts after the classes are given, so it hears only of what is taken away.
  const enviar = vi.spyOn(tienda.eventos, 'enviar');
  // Keeps the third argument, the audience, of each event about classes and skips the other
  // events.
  const aQuienes = () => enviar.mock.calls.flatMap(([nombre, , para]) => (nombre === 'clases_updated' ? [para] : []));
  const alumnosDe = (una: typeof enA) => una && tienda.alumnosDe(una).map(({ Id_Alumnado }) => Id_Alumnado);
  const suya = (una: typeof enA) =>
    expect.objectContaining({ profesores: [profesor.Id_Profesor], alumnos: alumnosDe(una) });
  // First way to lose a class: its assignment is deleted. Exactly one audience must hear of it,
  // the teacher and the students of group A.
  await pedir('DELETE', `/api/asignaciones/${enA?.Id_Asignacion}`);
  expect(aQuienes()).toEqual([suya(enA)]);
  // Second way: the assignment of B is moved to C. Others may hear of this too, so the check only
  // asks that those of B are among them.
  await pedir('PUT', `/api/asignaciones/${enB?.Id_Asignacion}`, cuerpo('MAT', 'C'));
  expect(aQuienes()).toContainEqual(suya(enB));
});

test('lessons rest once their assignment ends, and what was given of them stays', async () => {
  const { pedir, docente, tienda, servidor, cuerpo } = await abrirPlantilla();
  const { persona } = docente.cuenta;
  // Narrows the type of the account's person, which may be of several kinds.
  if (!('Id_Profesor' in persona)) throw new Error('nobody teaches');
  // A lesson that is held on the 13th, which is today on the test's clock.
  const [horario] = tienda.horariosDe(persona.Id_Profesor).filter((uno) => tienda.esLectivo(uno, '2026-10-13'));
  if (!horario) throw new Error('no lesson today');
  await pedir('DELETE', `/api/asignaciones/${horario.Id_Asignacion}`);
  // The teacher's timetable drops the lesson at once, although the lesson itself still answers for
  // past days.
  expect(tienda.horariosDe(persona.Id_Profesor)).not.toContain(horario);
  const dias = ['2026-10-06', '2026-10-13', '2026-10-20']; // today's was over by then
  // Last week's and today's lessons were given and stay; next week's is no longer held.
  expect(dias.map((dia) => tienda.esLectivo(horario, dia))).toEqual([true, true, false]);

  const [alumno] = tienda.alumnosDe(tienda.asignacionDe(horario));
  // The student signs in with his CURP, to see the change from his side.
  const suyo = servidor.como(alumno?.CURP ?? '', 'alumno');
  const estaEnSuSemana = async () => {
    const { clases } = await suyo.pedir('GET', '/api/asistencia-movil/mi-horario');
    return clases.some((una: typeof horario) => una.Id_Horario_Clase === horario.Id_Horario_Clase);
  };
  expect(await estaEnSuSemana()).toBe(true); // he had it this morning
  // The lesson leaves the student's week only on the day after the assignment ended.
  servidor.reloj.poner('2026-10-14T07:00:00');
  expect(await estaEnSuSemana()).toBe(false);
  const materias = async () => (await suyo.pedir('GET', '/api/alumno/dashboard/asistencia-detallada')).detalle;
  // Taken before somebody else gets the same subject and group, to prove that a successor neither
  // doubles the subject nor alters the attendance already counted.
  const antes = await materias();
  const { Id_Turno, Id_Grupo, Id_Materia } = tienda.asignacionDe(horario);
  await pedir('POST', '/api/asignaciones', { ...cuerpo(Id_Turno, Id_Grupo), id_materia: Id_Materia });
  expect(await materias()).toEqual(antes);
});

test.each(['from a colleague', 'that has lost its teacher'])(
  'whoever takes over a class %s goes on with its activities, and today’s lessons wait for them',
  async (cual) => {
    const { pedir, docente, tienda, servidor, cuerpo } = await abrirPlantilla();
    const [actividad] = tienda.actividades.values();
    // Looks for a class of the activity's own teacher and grade, so that there is something to
    // inherit.
    const clase = tienda
      .asignacionesDe(actividad?.Id_Profesor ?? '')
      .find((una) => una.Id_Grado === actividad?.Id_Grado);
    if (!actividad || !clase) throw new Error('nobody has been graded');
    const { Id_Materia, Id_Grado, Id_Grupo, Id_Turno, Id_Asignacion } = clase;
    const filtros = `idMateria=${Id_Materia}&idGrado=${Id_Grado}&idGrupo=${Id_Grupo}&idPeriodo=${actividad.Id_Periodo}`;
    const listar = async (quien: typeof docente) =>
      (await quien.pedir('GET', `/api/calificaciones/actividades?${filtros}`)).data.length;
    // How many activities the first teacher sees before the change, the measure for both teachers
    // afterwards.
    const cuantas = await listar(docente);
    const suya = { ...cuerpo(Id_Turno, Id_Grupo), id_materia: Id_Materia };
    // Two ways to the same end: the assignment passes straight to the new teacher, or it ends
    // first and the class is given anew. Both must leave the same result.
    if (cual === 'from a colleague') await pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, suya);
    else {
      await pedir('DELETE', `/api/asignaciones/${Id_Asignacion}`);
      await pedir('POST', '/api/asignaciones', suya);
    }
    const nueva = servidor.como('E777', 'profesor');
    // The first value guards the others: if there were no activities, equal counts would prove
    // nothing. On the day of the change the former teacher still sees them as well.
    expect([cuantas > 0, await listar(nueva), await listar(docente)]).toEqual([true, cuantas, cuantas]);
    const { data: deHoy } = await nueva.pedir('GET', '/api/profesor-dashboard/clases-hoy');
    // The new teacher gets today's lessons at once, including the one that is over.
    expect(deHoy.map(({ estadoClase }: { estadoClase: string }) => estadoClase)).toEqual(['FINALIZADA', 'PENDIENTE']);
    // A full day, 24 × 3,600,000 ms, after which the former teacher's access to the activities has
    // ended.
    servidor.reloj.avanzar(24 * 3_600_000);
    expect(await listar(servidor.como('docente', 'profesor'))).toBe(0);
  },
);

test('nobody leaves while he gives classes, and who has left can’t sign in until he is back', async () => {
  const { pedir, servidor, profesor, cuerpo, suyas } = await abrirPlantilla();
  // Gives only the status of a sign-in: 200 lets her in, 401 doesn't.
  const entrar = async () => {
    const datos = { identifier: 'E777', password: 'Orvic318' };
    return (await servidor.pedir('POST', '/api/v2/auth/profesor', datos)).estado;
  };
  const ficha = `/api/profesores/${profesor.Id_Profesor}`;
  const datos = { Nombre_Completo: 'Rosa Núñez Ávila', Nro_Empleado: 'E777', Telefono: '5512345678' };
  await pedir('POST', '/api/asignaciones', cuerpo('MAT', 'A'));
  expect(await entrar()).toBe(200);
  // Leaving has two doors, deleting the teacher and saving her as inactive, and a class that she
  // still gives must close both.
  for (const negada of [pedir('DELETE', ficha), pedir('PUT', ficha, { ...datos, Estado_Prof: 'INACTIVO' })])
    expect(await negada).toMatchObject({ estado: 409, code: 'HAS_CLASSES' });

  // With her only class gone, the same deletion goes through.
  await pedir('DELETE', `/api/asignaciones/${suyas()[0]?.Id_Asignacion}`);
  expect(await pedir('DELETE', ficha)).toMatchObject({ success: true });
  expect(await entrar()).toBe(401);
  // Coming back restores the sign-in with the same number and password; nothing has to be set up
  // again.
  await pedir('PUT', `${ficha}/reactivar`);
  expect(await entrar()).toBe(200);
});

test('a corrected number lets its owner in and nobody else, and a change that is refused changes nothing', async () => {
  const { pedir, servidor, profesor, docente } = await abrirPlantilla();
  const ficha = `/api/profesores/${profesor.Id_Profesor}`;
  // Changes the surname and the number together. The full name is sent whole, and its parts are
  // read back below.
  const corregida = { Nombre_Completo: 'Rosa Mora Ávila', Nro_Empleado: 'E778', Telefono: '5512345678' };
  await pedir('PUT', ficha, corregida);
  expect((await pedir('GET', ficha)).data).toMatchObject({ Nombre: 'Rosa', Apellido_Paterno: 'Mora' });
  // The number that Rosa has just given up goes to somebody else.
  const otra = { Nombre_Completo: 'Carla Ruiz Sol', Nro_Empleado: 'E777', Telefono: '5587654321' };
  await pedir('POST', '/api/profesores', otra);
  const entra = async (identifier: string) =>
    (await servidor.pedir('POST', '/api/v2/auth/profesor', { identifier, password: servidor.clave })).user?.nombre;
  // Each number opens its present owner's account: the old one must not lead to Rosa any more.
  expect([await entra('E777'), await entra('E778')]).toEqual(['Carla Ruiz Sol', 'Rosa Mora Ávila']);

  const { persona } = docente.cuenta;
  // Asks for two things at once: an e-mail that belongs to another teacher, which is refused, and
  // the inactive state, which would be allowed by itself.
  const ajeno = { ...corregida, Correo: 'Correo' in persona && persona.Correo, Estado_Prof: 'INACTIVO' };
  expect((await pedir('PUT', ficha, ajeno)).message).toContain(
    `es de ${docente.cuenta.portal === 'profesor' && docente.cuenta.persona.Nombre_Completo}`,
  );
  // She can still sign in, so the inactive state wasn't saved before the e-mail was refused.
  expect(await entra('E778')).toBe('Rosa Mora Ávila');
});

test('whoever writes to a teacher finds them by name, and reads nothing else of them', async () => {
  const { servidor, profesor } = await abrirPlantilla();
  const { data } = await servidor.como('prefectura', 'personal').pedir('GET', '/api/profesores');
  // The last row is the teacher hired last. The comparison is exact, so a telephone or an e-mail
  // in the answer would fail it.
  expect(data.at(-1)).toEqual({
    Id_Profesor: profesor.Id_Profesor,
    Nro_Empleado: 'E777',
    Nombre_Completo: 'Rosa Núñez Ávila',
    Estado_Prof: 'ACTIVO',
  });
});

test('a successor gets the e-mail and the number of who has left, who is not back as long as he has them', async () => {
  const { pedir, profesor, servidor } = await abrirPlantilla();
  const ficha = `/api/profesores/${profesor.Id_Profesor}`;
  // The three data that identify someone at sign-in, shared here by the teacher who leaves and her
  // successor.
  const datos = { Nro_Empleado: 'E777', Telefono: '5512345678', Correo: 'mate@escuela.test' };
  const antigua = { ...datos, Nombre_Completo: 'Rosa Núñez Ávila' };
  const nuevo = { ...datos, Nombre_Completo: 'Carla Ruiz Sol' };
  await pedir('PUT', ficha, antigua);
  // As long as Rosa is active her data are taken; the same request passes once she has left.
  expect(await pedir('POST', '/api/profesores', nuevo)).toMatchObject({ estado: 409 });
  await pedir('DELETE', ficha);
  expect(await pedir('POST', '/api/profesores', nuevo)).toMatchObject({ success: true });
  // Each of the three must open the successor's account, though the former teacher's record still
  // has them too.
  for (const identifier of Object.values(datos))
    expect(
      await servidor.pedir('POST', '/api/v2/auth/personal', { identifier, password: servidor.clave }),
    ).toMatchObject({ user: { nombre: 'Carla Ruiz Sol' } });

  // Correcting the record of someone who has left is allowed even with shared data, as long as it
  // stays inactive.
  const corregida = { ...antigua, RFC: 'NUAR800101AB1', Estado_Prof: 'INACTIVO' };
  expect(await pedir('PUT', ficha, corregida)).toMatchObject({ success: true });
  // Both would bring her back: one says so, the other sends her data without the inactive state.
  // Either is refused with the name of who has them now.
  for (const negada of [pedir('PUT', `${ficha}/reactivar`), pedir('PUT', ficha, antigua)])
    expect(await negada).toMatchObject({ estado: 409, message: expect.stringContaining('es de Carla Ruiz Sol') });
});

test('two teachers share a telephone: the password tells who is there, and else the answer says what to type', async () => {
  const { pedir, servidor } = await abrirPlantilla();
  const otro = { Nombre_Completo: 'Luis Soto Gil', Nro_Empleado: 'E778', Telefono: '5512345678', Correo: 'l@x.test' };
  // Unlike the number and the e-mail, a telephone may belong to two active teachers.
  expect(await pedir('POST', '/api/profesores', otro)).toMatchObject({ success: true });
  const entrar = (identifier: string, password = servidor.clave) =>
    servidor.pedir('POST', '/api/v2/auth/personal', { identifier, password });
  const loQueDice = { message: expect.stringContaining('tu número de empleado') };
  // Both accounts have the same password so far, so it can't tell them apart, and the answer asks
  // for the employee number.
  expect(await entrar(otro.Telefono)).toMatchObject({ estado: 401, ...loQueDice });
  const olvido = (identifier: string) => ({ identifier, loginType: 'personal' });
  const solicitar = '/api/auth/recover/solicitar';
  // Recovery has no password to decide with, so a shared telephone is refused here too.
  expect(await servidor.pedir('POST', solicitar, olvido(otro.Telefono))).toMatchObject({ estado: 409, ...loQueDice });

  // The number names one person only, so the code goes out for Luis and his password alone
  // changes.
  await servidor.pedir('POST', solicitar, olvido('E778'));
  const nueva = { pin: servidor.bandeja.mensajes[0]?.codigo, newPassword: 'Clases2026' };
  await servidor.pedir('POST', '/api/auth/recover/verificar', { ...olvido('E778'), ...nueva });
  // Now that the passwords differ, the same telephone leads to Luis with the new one and to Rosa
  // with the old one.
  expect(await entrar(otro.Telefono, 'Clases2026')).toMatchObject({ user: { nombre: 'Luis Soto Gil' } });
  expect(await entrar(otro.Telefono)).toMatchObject({ user: { nombre: 'Rosa Núñez Ávila' } });
});
