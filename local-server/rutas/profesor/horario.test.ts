import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

const servidor = await abrirPrueba();
const docente = servidor.como('docente', 'profesor');
const { data: asignaciones } = await docente.pedir('GET', '/api/profesor-asistencia/mis-asignaciones');
const [{ Id_Asignacion: idAsignacion }] = asignaciones;
const libre = { idAsignacion, dia: 'Martes', horaInicio: '16:00', horaFin: '16:50', aula: '' };

test.each([
  [
    'the teacher is taken',
    { horaInicio: '10:30', horaFin: '11:00' },
    'Ya tienes otra clase el martes de 10:20 a 11:10.',
  ],
  ['the group is taken', { horaInicio: '08:40', horaFin: '09:20' }, 'El grupo 3 A tiene otra clase'],
  ['the room is taken', { horaInicio: '07:10', horaFin: '07:40', aula: 'A-101' }, 'El aula A-101 está ocupada'],
  ['it ends before it begins', { horaFin: '15:00' }, 'La hora de fin debe ser posterior'],
  ['there is no hour', { horaInicio: '' }, 'Escribe la hora de inicio'],
  ['it is not the teacher’s own', { idAsignacion: 'otra' }, 'Esa asignación no es tuya'],
])('a class is not added where %s', async (_, como, motivo) => {
  const respuesta = await docente.pedir('POST', '/api/profesor-asistencia/agregar-horario-clase', {
    ...libre,
    ...como,
  });
  expect(respuesta).toMatchObject({ success: false, message: expect.stringContaining(motivo) });
});

test('a batch creates what it can, once', async () => {
  const clases = [libre, { ...libre, dia: 'Jueves' }];
  const enviar = () => docente.pedir('POST', '/api/profesor-asistencia/agregar-horarios-lote', { clases });
  expect(await enviar()).toMatchObject({ success: true, totalCreadas: 2 });
  expect(await enviar()).toMatchObject({ success: false, totalCreadas: 0 });
});
