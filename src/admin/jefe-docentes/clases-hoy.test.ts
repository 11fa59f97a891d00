import { expect, test } from 'vitest';
import type { Asignacion } from '../comun/datos/asignaciones';
import type { ClaseVigilada } from '../comun/datos/monitoreo';
import { cumplimientoDe } from './cifras';
import { jornadaDe, sesionesDe } from './clases-hoy';

const clase = (idHorarioClase: string, estado: string, horaInicio = '09:00') =>
  ({ idHorarioClase, estado, horaInicio, idProfesor: 'P1', materia: 'Química' }) as ClaseVigilada;

test('the radar has each assignment that has begun today by its most urgent class, those without a roll call first', () => {
  const ids = Array.from({ length: 20 }, (_, lugar) => String(lugar));
  const asignaciones = ids.map((id) => ({ id }) as Asignacion);
  const horarios = [...ids.map((id) => ({ id, idAsignacion: id })), { id: 'tarde', idAsignacion: '18' }];
  const clases = [clase('tarde', 'PENDIENTE_AHORA'), ...ids.slice(2).map((id) => clase(id, 'FINALIZADA'))];
  const sesiones = sesionesDe(asignaciones, clases, horarios);
  expect(sesiones).toHaveLength(18);
  expect(sesiones.slice(0, 3).map(({ asignacion, completada }) => [asignacion.id, completada])).toEqual([
    ['18', false],
    ['2', true],
    ['3', true],
  ]);
});

test("a teacher's day counts the classes that have begun", () => {
  const clases = [clase('1', 'NO_IMPARTIDA'), clase('2', 'FINALIZADA', '08:00'), clase('3', 'EN_CURSO', '10:00:00')];
  expect(jornadaDe('P1', clases)).toEqual({ cumplimiento: 67, ultimoPase: '10:00 · Química' });
  expect(jornadaDe('P2', clases)).toEqual({ cumplimiento: undefined, ultimoPase: undefined });
});

test.each([
  [
    { activos: 12, clasesHoy: 0, incidencias: 3 },
    { esperados: 12, hechos: 9, porcentaje: 75 },
  ],
  [
    { activos: 12, clasesHoy: 8, incidencias: 10 },
    { esperados: 8, hechos: 0, porcentaje: 0 },
  ],
  [
    { activos: 12, clasesHoy: 8, incidencias: 7 },
    { esperados: 8, hechos: 1, porcentaje: 13 },
  ],
  [
    { activos: 0, clasesHoy: 0, incidencias: 0 },
    { esperados: 0, hechos: 0, porcentaje: 100 },
  ],
])('of %o the roll calls are %o', (cifras, esperado) => {
  expect(cumplimientoDe(cifras)).toEqual(esperado);
});
