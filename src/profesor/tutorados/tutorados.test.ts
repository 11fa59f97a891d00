// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import type { Tutorado } from '../comun/datos/tutorados';
import { diagnostico } from './ficha';
import { tintaDeAsistencia } from './tabla';

test.each([
  [85, 'buena'],
  [84.9, 'text-warn-ink'],
  [75, 'text-warn-ink'],
  [74.9, 'text-bad-ink font-bold'],
])('an attendance of %s reads "%s"', (porcentaje, tinta) => {
  expect(tintaDeAsistencia(porcentaje, 'buena')).toBe(tinta);
});

test.each([
  [{ plantel: 79.9, nivel: 'ALTO' }, 'Nivel: ALTO (46 puntos). Tendencia: Al alza. Alumno en riesgo por inasistencias'],
  [{ plantel: 80, nivel: '' }, 'Nivel: Sin riesgo (46 puntos). Tendencia: Al alza. Asistencia al plantel escolar en'],
  [{ nivel: 'BAJO' }, 'Nivel: BAJO (46 puntos). Tendencia: Al alza.'],
])('%o: %s', (datos, texto) => {
  expect(diagnostico({ puntos: 46, tendencia: 'Al alza', ...datos } as Tutorado)).toContain(texto);
});
