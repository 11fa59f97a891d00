import { expect, test } from 'vitest';
import { hora, sumarDias } from './reloj';
import { abrirPrueba } from './servidor-de-prueba';

/** Finds the lesson that is on, takes its roll, and looks whether everybody hears of it. Gives the lesson's id. */
async function darLaClase(servidor: Awaited<ReturnType<typeof abrirPrueba>>): Promise<number> {
  const docente = servidor.como('docente', 'profesor');
  const alumno = servidor.como('alumno', 'alumno');
  const { Id_Alumnado } = alumno.cuenta.persona as { Id_Alumnado: number };
  const { proximaClase } = (await docente.pedir('GET', '/api/profesor-dashboard/targets')).data;
  const ahora = hora(servidor.reloj.ahora());
  expect(proximaClase.Hora_Inicio <= ahora && ahora < proximaClase.Hora_Fin).toBe(true);

  const id = proximaClase.Id_Horario_Clase;
  const fecha = servidor.reloj.hoy();
  expect(await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: id })).toMatchObject({
    success: true,
  });
  await docente.pedir('POST', '/api/profesor-asistencia/registrar-masivo', {
    id_horario_clase: id,
    fecha,
    asistencias: [{ id_alumnado: Id_Alumnado, estado: 'PRESENTE' }],
  });

  const { clases, sinClases } = await alumno.pedir('GET', '/api/alumno/dashboard/horario');
  expect(sinClases).toBe(null);
  expect(clases).toContainEqual(
    expect.objectContaining({ Id_Horario_Clase: id, Estado_Hoy: 'PRESENTE', Estado_Sesion_Docente: 'ACTIVA' }),
  );

  const tutor = servidor.como('tutor', 'tutor');
  expect((await tutor.pedir('GET', '/api/tutor/alumnos')).alumnos).toHaveLength(2);
  const panel = await tutor.pedir('GET', `/api/tutor/dashboard?idAlumnado=${Id_Alumnado}`);
  expect(panel).toMatchObject({ sinClases: null, asistencia: { clases: { hoy: { clasesAsistidas: 1 } } } });

  const { data } = await servidor.como('admin', 'personal').pedir('GET', '/api/monitoreo/adaptativo?rolVista=7');
  expect(data.clases).toContainEqual(expect.objectContaining({ Id_Horario_Clase: id, Estado_Clase: 'EN_CURSO' }));
  return id;
}

test.each([
  ['on a Saturday', '2026-10-17T10:20:00'],
  ['on a Sunday', '2026-10-18T10:20:00'],
  ['shortly before midnight', '2026-10-13T23:55:00'],
  ['shortly after midnight', '2026-10-14T00:05:00'],
  ['on 25 December', '2026-12-25T12:00:00'],
  ['in the holidays', '2026-07-19T17:40:00'],
])('the accounts are what the README says: %s', async (_, ahora) => {
  await darLaClase(await abrirPrueba(ahora));
});

test.each(['2026-10-17T23:55:00', '2026-10-18T22:40:00', '2026-12-31T23:55:00'])(
  'who starts at %s and works on finds a class after midnight, too',
  async (ahora) => {
    const servidor = await abrirPrueba(ahora);
    const idHorarioClase = await darLaClase(servidor);
    servidor.reloj.poner(`${sumarDias(ahora.slice(0, 10), 1)}T00:05:00`);
    const docente = servidor.como('docente', 'profesor');
    const cierre = await docente.pedir('POST', '/api/profesor-clases/cerrar', { idClase: 1, idHorarioClase });
    expect(cierre.data).toMatchObject({ totalAsistencias: 1 });
    await darLaClase(servidor);
  },
);
