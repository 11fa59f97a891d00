import { expect, test } from 'vitest';
import { leerClaseSemanal } from '../../comun/datos/horario';
import { estaMarcada, lecturaDe, sinLasQueYaEstan } from './estado';

const asignacion = { id: 'MAT-3A   ', idMateria: 'M1', materia: 'Matemáticas', grado: '3', grupo: 'A', turno: '' };
const leida = {
  dia: 'Lunes',
  horaInicio: '08:00',
  horaFin: '08:50',
  aula: '',
  idAsignacion: 'MAT-3A',
  materia: 'Mate',
  grupo: '',
};
const leer = (...clases: Partial<typeof leida>[]) =>
  lecturaDe({
    clases: clases.map((una) => ({ ...leida, ...una })),
    observaciones: '',
    asignaciones: [asignacion],
  }).sugeridas;

test.each([
  ['a day without its accent', { dia: 'MIERCOLES' }, 'Miércoles', asignacion.id, true],
  ['a day on which nobody teaches', { dia: 'Domingo' }, '', asignacion.id, false],
  ['a subject that the teacher does not give', { idAsignacion: 'FIS-1B' }, 'Lunes', '', false],
  ['a subject that was not recognised', { idAsignacion: '' }, 'Lunes', '', false],
  ['a class without its hour', { horaInicio: '' }, 'Lunes', asignacion.id, false],
])('%s: nothing is made up and then created', (_, como, dia, idAsignacion, marcada) => {
  const [sugerida] = leer(como);
  expect(sugerida).toMatchObject({ dia, idAsignacion });
  expect(sugerida && estaMarcada(sugerida)).toBe(marcada);
});

test('what stands in the week by now is not created once more', () => {
  const semana = [leerClaseSemanal({ dia_semana: 'Lunes', hora_inicio: '08:00:00' })];
  const quedan = sinLasQueYaEstan(leer({}, { dia: 'Martes' }), semana);
  expect(quedan.map(estaMarcada)).toEqual([false, true]);
});
