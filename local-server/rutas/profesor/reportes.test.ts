import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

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
  expect(data.resumen).toMatchObject({ totalAlumnos: 28, asistencias: 1, retardos: 1 });
  expect(data.alumnos.slice(0, 2)).toMatchObject([{ retardo: true }, { estadoFinal: null }]);
  expect((await servidor.como('docente.nuevo', 'profesor').pedir('GET', direccion)).estado).toBe(404);
  expect((await docente.pedir('GET', '/api/profesor-reportes/clase/7')).estado).toBe(404);
});
