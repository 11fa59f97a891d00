import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { laCalifica } from '../calificaciones';
import { registrarProfesor } from '../personas/plantilla';

const RAIZ = '/api/horarios-clases';
const TERCERO_A = { Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' };

/** Opens a school whose office gives the subject of 3 A's 12:00 lesson to one teacher or another. */
async function abrirOficina() {
  const servidor = await abrirPrueba();
  const pedir = (metodo: 'GET' | 'POST' | 'PUT' | 'DELETE', direccion: string, cuerpo?: object) =>
    servidor.como('control', 'personal').pedir(metodo, direccion, cuerpo);
  const { tienda } = servidor.como('control', 'personal');
  const semana = () => tienda.semanaDe(TERCERO_A);
  const [leccion] = semana().filter((una) => una.Dia_Semana === 'Martes' && una.Hora_Inicio === '12:00');
  const suya = tienda.asignacionDe(leccion ?? expect.fail());
  const datos = { Nro_Empleado: 'E777', Telefono: '5550007777', Correo: 'e777@escuela.mx', CURP: '', RFC: '' };
  const libre = registrarProfesor(tienda, { Nombre_Completo: 'Ana Ruiz Gil', ...datos }).Id_Profesor;
  const carga = (id_profesor: string, horas_semana = 5) => ({
    id_profesor,
    horas_semana,
    id_materia: suya.Id_Materia,
    id_grupos: ['A'],
    id_turno: 'MAT',
    activo: true,
    periodo_escolar: suya.Periodo_Escolar,
  });
  const asignar = (...de: Parameters<typeof carga>) => pedir('POST', '/api/asignaciones', carga(...de));
  const asignacionDe = (id: string) =>
    [...tienda.asignaciones.values()].find((una) => una.Id_Profesor === id && una.Id_Materia === suya.Id_Materia) ??
    expect.fail();
  const terminar = (id: string) => pedir('DELETE', `/api/asignaciones/${asignacionDe(id).Id_Asignacion}`);
  const planear = (Id_Asignacion: string, lugar: object) => pedir('POST', RAIZ, { Id_Asignacion, ...lugar });
  /** Lists the class's lessons of a day by their hour. */
  const horasDel = (fecha: string) =>
    [...tienda.horariosClase.values()]
      .filter((una) => tienda.asignacionDe(una).Id_Grado === '3' && tienda.asignacionDe(una).Id_Grupo === 'A')
      .flatMap((una) => (tienda.esLectivo(una, fecha) ? una.Hora_Inicio : []))
      .sort();
  const lugares = () =>
    semana()
      .filter((una) => una.Id_Asignacion === suya.Id_Asignacion)
      .map(({ Dia_Semana, Hora_Inicio, Hora_Fin }) => ({ Dias: [Dia_Semana], Hora_Inicio, Hora_Fin }));
  return {
    ...servidor,
    tienda,
    pedir,
    suya,
    libre,
    carga,
    asignar,
    asignacionDe,
    terminar,
    planear,
    horasDel,
    lugares,
  };
}

test('the hours that an assignment has from its form cover the lessons that are planned for it', async () => {
  const { libre, asignar, asignacionDe, planear, pedir } = await abrirOficina();
  await asignar(libre, 3);
  const { Id_Asignacion } = asignacionDe(libre);
  const horas = async () => (await pedir('GET', `/api/asignaciones/${Id_Asignacion}`)).data.Horas_Semana;
  const tarde = { Hora_Inicio: '16:00', Hora_Fin: '16:50' };
  await planear(Id_Asignacion, { ...tarde, Dias: ['Lunes', 'Martes', 'Miércoles'] });
  expect(await horas()).toBe(3);
  await planear(Id_Asignacion, { ...tarde, Dias: ['Jueves'] });
  expect(await horas()).toBe(4);
});

test('a substitute goes on with the lessons, and his weeks are his alone, also once the first teacher is back', async () => {
  const { reloj, tienda, suya, libre, asignar, terminar, horasDel, lugares } = await abrirOficina();
  const dias = ['2026-10-12', '2026-10-13', '2026-10-14', '2026-10-15', '2026-10-16', '2026-10-19', '2026-10-20'];
  const despues = ['2026-10-21', '2026-10-22', '2026-10-23'];
  const antes = [...dias, ...despues].map(horasDel);
  const { Id_Profesor } = suya;
  const suMiercoles = lugares().filter(({ Dias: [dia] }) => dia === 'Miércoles');
  await terminar(Id_Profesor);
  await asignar(libre);
  expect([...dias, ...despues].map(horasDel)).toEqual(antes);
  reloj.poner('2026-10-21T07:00:00');
  await terminar(libre);
  await asignar(Id_Profesor);
  reloj.poner('2026-10-24T10:20:00');
  expect([...dias, ...despues].map(horasDel)).toEqual(antes);
  const miercoles = ['2026-10-07', '2026-10-14', '2026-10-28'];
  const suyos = miercoles.map((dia) => tienda.horariosDelDia(libre, dia).length);
  expect(suyos).toEqual([0, suMiercoles.length, 0]);
});

test('whoever was down for a class beside its teacher, and then has it alone, gets its lessons, and has it once', async () => {
  const { tienda, suya, libre, carga, asignar, pedir, lugares } = await abrirOficina();
  const suyos = lugares();
  await asignar(libre);
  await pedir('PUT', `/api/asignaciones/${suya.Id_Asignacion}`, carga(libre));
  expect([tienda.horariosDe(libre).length, lugares()]).toEqual([suyos.length, suyos]);
  expect(tienda.asignacionesDe(libre)).toHaveLength(1);
});

test.each(['before', 'after'])(
  'a substitute beside a teacher whose assignment ends has his lessons, and hands them back %s the first one is down for the class',
  async (cuando) => {
    const { reloj, tienda, suya, libre, asignar, terminar, horasDel } = await abrirOficina();
    const primero = suya.Id_Profesor;
    const semana = ['2026-10-26', '2026-10-27', '2026-10-28', '2026-10-29', '2026-10-30'];
    const antes = semana.map(horasDel);
    const cuantas = () => [primero, libre].map((uno) => tienda.horariosDe(uno).length);
    const [suyas = 0] = cuantas();
    const deLaClase = tienda.semanaDe(TERCERO_A).filter((una) => tienda.asignacionDe(una) === suya).length;
    for (const dia of ['2026-10-14', '2026-10-21']) {
      reloj.poner(`${dia}T07:00:00`);
      await asignar(libre);
      await terminar(primero);
      expect([semana.map(horasDel), cuantas()]).toEqual([antes, [suyas - deLaClase, deLaClase]]);
      const pasos = [() => terminar(libre), () => asignar(primero)];
      for (const dar of cuando === 'before' ? pasos : pasos.reverse()) await dar();
      expect([semana.map(horasDel), cuantas()]).toEqual([antes, [suyas, 0]]);
    }
  },
);

test.each(['the substitute', 'the first teacher'])(
  'two teachers share the lessons of a class, until %s has all of them: none is lost, and past days keep their teacher',
  async (quien) => {
    const { reloj, tienda, suya, libre, carga, asignar, asignacionDe, pedir, planear, horasDel } = await abrirOficina();
    const primero = suya.Id_Profesor;
    const [prestada = expect.fail()] = tienda
      .horariosDe(primero)
      .filter(({ Dia_Semana, Id_Asignacion }) => Dia_Semana === 'Miércoles' && Id_Asignacion === suya.Id_Asignacion);
    const { Dia_Semana, Hora_Inicio, Hora_Fin } = prestada;
    const semana = ['2026-10-19', '2026-10-20', '2026-10-21', '2026-10-22', '2026-10-23'];
    const antes = semana.map(horasDel);
    await pedir('DELETE', `${RAIZ}/${prestada.Id_Horario_Clase}`);
    await asignar(libre);
    await planear(asignacionDe(libre).Id_Asignacion, { Dias: [Dia_Semana], Hora_Inicio, Hora_Fin });
    reloj.poner('2026-10-15T18:00:00');
    const prestado = asignacionDe(libre);
    const [de, para] = quien === 'the substitute' ? [suya, libre] : [prestado, primero];
    await pedir('PUT', `/api/asignaciones/${de.Id_Asignacion}`, carga(para));
    expect(semana.map(horasDel)).toEqual(antes);
    const quienesLaTienen = (fecha: string) =>
      [primero, libre].filter((uno) =>
        tienda
          .horariosDelDia(uno, fecha)
          .some((una) => una.Hora_Inicio === Hora_Inicio && tienda.asignacionDe(una).Id_Grupo === 'A'),
      );
    expect(['2026-10-14', '2026-10-21'].map(quienesLaTienen)).toEqual([[libre], [para]]);
  },
);

test('a substitute who has some of a teacher’s lessons leaves them to him, with the graded work', async () => {
  const { reloj, tienda, suya, libre, asignar, asignacionDe, terminar, pedir, horasDel, lugares } =
    await abrirOficina();
  const semana = ['2026-10-26', '2026-10-27', '2026-10-28', '2026-10-29', '2026-10-30'];
  const [antes, suyos] = [semana.map(horasDel), lugares()];
  await asignar(libre, suya.Horas_Semana);
  const { Id_Asignacion } = asignacionDe(libre);
  const prestada = tienda.horariosDe(suya.Id_Profesor).find((una) => una.Id_Asignacion === suya.Id_Asignacion);
  await pedir('PUT', `${RAIZ}/${prestada?.Id_Horario_Clase}`, { ...prestada, Id_Asignacion });
  expect(tienda.horariosDe(libre)).toHaveLength(1);
  const [primera = expect.fail()] = tienda.actividades.values();
  const { Id_Profesor, Id_Materia, Id_Grado, Id_Grupo } = asignacionDe(libre);
  const tarea = { ...primera, Id_Actividad: tienda.nuevoId(), Id_Profesor, Id_Materia, Id_Grado, Id_Grupo };
  tienda.actividades.set(tarea.Id_Actividad, tarea);
  reloj.poner('2026-10-21T18:00:00');
  await terminar(libre);
  expect([semana.map(horasDel), lugares()]).toEqual([antes, suyos]);
  expect([laCalifica(tienda, suya.Id_Profesor, tarea), suya.Horas_Semana]).toEqual([true, suyos.length]);

  // The substitute still finds and reports the lesson that he gave.
  const dias = ['2026-10-14', '2026-10-15', '2026-10-16', '2026-10-19', '2026-10-20'];
  const [dada = expect.fail(), ...otras] = dias.flatMap((dia) => tienda.horariosDelDia(libre, dia));
  expect([otras, tienda.laTuvo(dada, libre)]).toEqual([[], true]);
});

test('who gives a class a subject has its graded work, whoever wrote it, and has it no more once he gives it no more', async () => {
  const { reloj, tienda, suya, libre, asignar, terminar } = await abrirOficina();
  const primero = suya.Id_Profesor;
  const [primera = expect.fail()] = tienda.actividades.values();
  const { Id_Materia, Id_Grado, Id_Grupo } = suya;
  const tareas = [primero, libre].map((Id_Profesor) => {
    const tarea = { ...primera, Id_Actividad: tienda.nuevoId(), Id_Profesor, Id_Materia, Id_Grado, Id_Grupo };
    tienda.actividades.set(tarea.Id_Actividad, tarea);
    return tarea;
  });
  const quienesLasTienen = () =>
    tareas.map((tarea) => [primero, libre].filter((uno) => laCalifica(tienda, uno, tarea)));
  expect(quienesLasTienen()).toEqual([[primero], [primero]]);
  await asignar(libre);
  expect(quienesLasTienen()).toEqual([
    [primero, libre],
    [primero, libre],
  ]);
  await terminar(primero);
  reloj.poner('2026-10-14T10:20:00');
  expect(quienesLasTienen()).toEqual([[libre], [libre]]);
});

test.each(['the same teacher', 'a successor'])(
  'an assignment that is made again for %s leaves the hours to what has them now, and says which',
  async (quien) => {
    const { tienda, suya, libre, pedir, asignar, terminar, planear, lugares } = await abrirOficina();
    const [suyos, Id_Profesor] = [lugares(), suya.Id_Profesor];
    const [tomado = expect.fail()] = suyos;
    const otra = tienda.semanaDe(TERCERO_A).find(({ Id_Asignacion }) => Id_Asignacion !== suya.Id_Asignacion);
    await terminar(Id_Profesor);
    expect(await planear(otra?.Id_Asignacion ?? '', tomado)).toMatchObject({ success: true });
    const { message } = await asignar(quien === 'a successor' ? libre : Id_Profesor);
    expect(message).toContain(`Sin lugar en el horario, porque ya hay otra clase: el ${tomado.Dias[0]?.toLowerCase()}`);
    expect(lugares()).toEqual(suyos.slice(1));
    expect((await pedir('GET', `${RAIZ}/auditoria-colisiones`)).colisionesGrupos).toEqual([]);
  },
);

test('the last lesson of who left bears his name, though a successor has the class days later', async () => {
  const { reloj, tienda, suya, libre, asignar, terminar } = await abrirOficina();
  const docente = tienda.profesores.get(suya.Id_Profesor)?.Nombre_Completo;
  const [ultima = expect.fail()] = tienda
    .horariosDelDia(suya.Id_Profesor, '2026-10-13')
    .filter((una) => una.Hora_Inicio === '12:00');
  reloj.poner('2026-10-13T12:00:00');
  await terminar(suya.Id_Profesor);
  reloj.poner('2026-10-15T07:00:00');
  await asignar(libre);
  expect([tienda.asignacionDe(ultima).Id_Profesor, tienda.quienLaDio(ultima, '2026-10-13')]).toEqual([libre, docente]);
});

test('a room is one, however it is written', async () => {
  const { tienda, planear } = await abrirOficina();
  const [una, otra] = ['3A', '1A'].map((clase) =>
    [...tienda.asignaciones.values()].find(({ Id_Grado, Id_Grupo }) => `${Id_Grado}${Id_Grupo}` === clase),
  );
  const lugar = { Dias: ['Lunes'], Hora_Inicio: '18:00', Hora_Fin: '18:50' };
  expect(await planear(una?.Id_Asignacion ?? '', { ...lugar, Aula: 'Lab Ciencias' })).toMatchObject({ success: true });
  expect(await planear(otra?.Id_Asignacion ?? '', { ...lugar, Aula: 'lab ciencias' })).toMatchObject({ estado: 409 });
});
