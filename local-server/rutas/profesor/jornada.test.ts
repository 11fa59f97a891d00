import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

test('the offline package knows every lesson of the week with its students, and today as the home shows it', async () => {
  const docente = (await abrirPrueba()).como('docente', 'profesor');
  const { data } = await docente.pedir('GET', '/api/profesor-asistencia/offline-sync-package');
  expect(data.profesor.id).toBe((await docente.pedir('GET', '/api/auth-profesor/verify')).profesor.id);
  expect(data.clases_hoy).toEqual((await docente.pedir('GET', '/api/profesor-dashboard/clases-hoy')).data);
  expect(data.horario_semanal).toHaveLength(data.total_clases_semana);
  for (const { id_horario_clase } of data.horario_semanal)
    expect(data.alumnos_por_clase[id_horario_clase].length).toBeGreaterThan(20);
});

test('a code is projected for the teacher’s own open lesson only', async () => {
  const servidor = await abrirPrueba();
  const docente = servidor.como('docente', 'profesor');
  const { data } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const idClase = String(data[1].Id_Horario_Clase);
  const generar = (quien = docente) =>
    quien.pedir('POST', '/api/qr/generar', { puntoAcceso: 'ENTRADA_CLASE', idClase });
  expect(await generar()).toMatchObject({ success: false, mensaje: expect.stringContaining('no está activa') });
  await docente.pedir('POST', '/api/profesor-clases/activar', { idHorarioClase: idClase });
  const { qrData } = await generar();
  expect(JSON.parse(Buffer.from(qrData, 'base64').toString())).toMatchObject({ p: 'ENTRADA_CLASE' });
  expect((await generar(servidor.como('docente.nuevo', 'profesor'))).success).toBe(false);
});

test('grades reach students once the period is consolidated', async () => {
  const docente = (await abrirPrueba()).como('docente', 'profesor');
  const { data } = await docente.pedir('GET', '/api/profesor-asistencia/clases-del-dia');
  const { alumnos } = await docente.pedir('GET', `/api/profesor-asistencia/lista/${data[1].Id_Horario_Clase}`);
  const [idAlumnado, idMateria] = [alumnos[0].Id_Alumnado, data[1].Id_Materia];
  const idPeriodo = docente.tienda.periodoActivo()?.Id_Periodo;
  const boleta = async () =>
    (await docente.pedir('GET', `/api/profesor-asistencia/expediente-360/${idAlumnado}`)).data.calificaciones.filter(
      (una: { Id_Materia: string; Id_Periodo: number }) => una.Id_Materia === idMateria && una.Id_Periodo === 2,
    );
  const comun = { idPeriodo, idMateria, idGrupo: 'A' };
  const captura = { ...comun, calificaciones: [{ idAlumnado, calificacionFinal: '87' }] };
  await docente.pedir('POST', '/api/calificaciones/captura', captura);
  expect(await boleta()).toEqual([]);
  await docente.pedir('POST', '/api/calificaciones/consolidar-periodo', comun);
  expect(await boleta()).toMatchObject([{ Calificacion_Final: 8.7, Estado: 'Aprobada' }]);
});

test("the teacher's own calendar takes days that there are", async () => {
  const docente = (await abrirPrueba()).como('docente', 'profesor');
  const anotar = (dia: string) =>
    docente.pedir('POST', '/api/profesor-agenda', { titulo: 'Junta', fecha_inicio: `${dia}T17:30:00` });
  expect(await anotar('2026-02-31')).toMatchObject({ success: false, message: 'Una de las fechas no es válida.' });
  expect(await anotar('2026-02-28')).toMatchObject({ success: true });
});
