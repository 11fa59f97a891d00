import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';
import { idClase } from '../../tienda/asistencia/id-de-clase';

test('a class’s report counts what the roll call has of its days, late marks not as attendance', async () => {
  const docente = (await abrirPrueba()).como('docente', 'profesor');
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const id = clases[0].Id_Horario_Clase;
  const pedir = (inicio: string, fin: string) =>
    docente.pedir('GET', `/api/profesor-asistencia/reporte/${id}?fecha_inicio=${inicio}&fecha_fin=${fin}`);
  const { data } = await pedir('2026-09-29', '2026-10-06');
  expect(data.tendencia.map(({ fecha }: { fecha: string }) => fecha)).toEqual(['2026-09-29', '2026-10-06']);
  const { presentes, ausentes, retardos, justificados } = data.estadisticas;
  expect(presentes + ausentes + retardos + justificados).toBe(data.alumnos.length * 2);
  const { alumnos } = await docente.pedir('GET', `/api/profesor-asistencia/lista/${id}?fecha=2026-10-06`);
  const deEseDia = (await pedir('2026-10-06', '2026-10-06')).data;
  const vinieron = alumnos.filter(({ estado_actual }: { estado_actual: string }) =>
    ['PRESENTE', 'JUSTIFICADO'].includes(estado_actual),
  );
  expect(deEseDia.tendencia[0].porcentaje_asistencia).toBeCloseTo((100 * vinieron.length) / alumnos.length, 0);
  expect(await pedir('2026-10-06', '2026-10-01')).toMatchObject({ success: false, message: expect.any(String) });
});

test('a held class is told by the id that its activation gave, to its own teacher only', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const { data: clases } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const idHorarioClase = clases[1].Id_Horario_Clase;
  const { data: activada } = await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase });
  const { alumnos } = await docente.pedir('GET', `/api/profesor-asistencia/lista/${idHorarioClase}`);
  const asistencias = [{ id_alumnado: alumnos[0].Id_Alumnado, estado: 'RETARDO' }];
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: idHorarioClase,
    asistencias,
  });
  const direccion = `/api/profesor-reportes/clase/${activada.idClase}`;
  const { data } = await docente.pedir('GET', direccion);
  expect(data.clase).toMatchObject({ materia: 'Matemáticas III', grupo: '3 A', fecha: '2026-10-13' });
  expect(data.resumen).toMatchObject({ totalAlumnos: 28, asistencias: 1, retardos: 1, porcentajeAsistencia: 100 });
  expect(data.alumnos.slice(0, 2)).toMatchObject([{ retardo: true }, { estadoFinal: null }]);
  expect((await servidor.como('docente.nuevo', 'profesor').pedir('GET', direccion)).estado).toBe(404);
  expect((await docente.pedir('GET', '/api/profesor-reportes/clase/7')).estado).toBe(404);
});

/** Opens a school whose office gives the class of `docente` to `docente.nuevo`, and back. */
async function abrirConSuplente() {
  const servidor = await abrirPrueba('2026-10-05T08:00:00');
  const { tienda, cuenta } = servidor.como('docente', 'profesor');
  const { Id_Profesor } = cuenta.persona as { Id_Profesor: string };
  const [leccion] = tienda.horariosDe(Id_Profesor).filter(({ Dia_Semana }) => Dia_Semana === 'Martes');
  const { Id_Asignacion, ...clase } = tienda.asignacionDe(leccion ?? expect.fail());
  const darla = (id_profesor: string) =>
    servidor.como('control', 'personal').pedir('PUT', `/api/asignaciones/${Id_Asignacion}`, {
      id_profesor,
      id_materia: clase.Id_Materia,
      id_grupos: [clase.Id_Grupo],
      id_turno: clase.Id_Turno,
      horas_semana: clase.Horas_Semana,
      periodo_escolar: clase.Periodo_Escolar,
      activo: true,
    });
  const suplente = servidor.como('docente.nuevo', 'profesor').cuenta.persona as { Id_Profesor: string };
  return {
    servidor,
    leccion: leccion ?? expect.fail(),
    daAlSuplente: () => darla(suplente.Id_Profesor),
    devuelve: () => darla(Id_Profesor),
    titular: tienda.profesores.get(Id_Profesor)?.Nombre_Completo,
    suplente: tienda.profesores.get(suplente.Id_Profesor)?.Nombre_Completo,
  };
}

test('who has given a class away still finds and reports the days on which he had it', async () => {
  const { servidor, leccion, daAlSuplente, devuelve } = await abrirConSuplente();
  /** Gives the days that a teacher's report of the lesson has, or nothing where he isn't offered it. */
  const diasDe = async (usuario: string) => {
    const { pedir } = servidor.como(usuario, 'profesor');
    const { data: ofrecidas } = await pedir('GET', '/api/profesor-asistencia/horario-semanal?anteriores=1');
    const suya = ofrecidas.find((una: typeof leccion) => una.Id_Horario_Clase === leccion.Id_Horario_Clase);
    const dias = 'fecha_inicio=2026-10-05&fecha_fin=2026-10-24';
    const { data } = await pedir('GET', `/api/profesor-asistencia/reporte/${suya?.Id_Horario_Clase}?${dias}`);
    return data?.tendencia.map(({ fecha }: { fecha: string }) => fecha);
  };
  servidor.reloj.poner('2026-10-10T08:00:00');
  await daAlSuplente();
  servidor.reloj.poner('2026-10-15T08:00:00');
  expect(await diasDe('docente')).toEqual(['2026-10-06']);
  await devuelve();
  servidor.reloj.poner('2026-10-24T08:00:00');
  expect(await diasDe('docente.nuevo')).toEqual(['2026-10-13']);
  expect(await diasDe('docente')).toEqual(['2026-10-06', '2026-10-13', '2026-10-20']);
});

test('rolls, figures and grades bear the name of who had the class then', async () => {
  const { servidor, leccion, daAlSuplente, titular, suplente } = await abrirConSuplente();
  servidor.reloj.poner('2026-10-10T08:00:00');
  await daAlSuplente();
  servidor.reloj.poner('2026-10-15T08:00:00');
  const pedir = (...[usuario, portal, direccion]: [string, 'alumno' | 'personal' | 'profesor', string]) =>
    servidor.como(usuario, portal).pedir('GET', direccion);
  const lista = (usuario: string, fecha: string) =>
    pedir(usuario, 'profesor', `/api/profesor-reportes/clase/${idClase(leccion.Id_Horario_Clase, fecha)}`);
  expect((await lista('docente.nuevo', '2026-10-06')).data.clase.profesor).toBe(titular);
  expect((await lista('docente.nuevo', '2026-10-13')).data.clase.profesor).toBe(suplente);

  const dias = 'fechaInicio=2026-10-06&fechaFin=2026-10-06&idGrado=3&idGrupo=A&idTurno=MAT';
  const { data } = await pedir('direccion', 'personal', `/api/reportes/clases/asistencia-por-profesor?${dias}`);
  expect(data.map(({ Profesor }: { Profesor: string }) => Profesor)).toContain(titular);

  const { calificaciones } = await pedir('alumno', 'alumno', '/api/alumno/dashboard/calificaciones');
  expect(calificaciones).toContainEqual(
    expect.objectContaining({ Materia: 'Matemáticas III', Periodo: 'Primer parcial', Profesor: titular }),
  );
});

test('a day’s lessons bear the name of who gave them, also where the class changes hands that evening', async () => {
  const { servidor, leccion, daAlSuplente, devuelve, titular, suplente } = await abrirConSuplente();
  servidor.reloj.poner('2026-10-06T19:00:00');
  await daAlSuplente();
  servidor.reloj.poner('2026-10-13T19:00:00');
  await devuelve();
  servidor.reloj.poner('2026-10-14T08:00:00');
  const { pedir } = servidor.como('docente', 'profesor');
  const nombres = ['2026-10-06', '2026-10-13'].map(async (fecha) => {
    const { data } = await pedir('GET', `/api/profesor-reportes/clase/${idClase(leccion.Id_Horario_Clase, fecha)}`);
    return data.clase.profesor;
  });
  expect(await Promise.all(nombres)).toEqual([titular, suplente]);
  const { data: delDia } = await pedir('GET', '/api/profesor-asistencia/clases-del-dia?fecha=2026-10-13');
  const { Id_Horario_Clase } = leccion;
  expect(delDia).toContainEqual(expect.objectContaining({ Id_Horario_Clase, Nombre_Profesor: suplente }));
});
