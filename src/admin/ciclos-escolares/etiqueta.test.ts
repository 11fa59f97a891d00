import { expect, test } from 'vitest';
import { etiquetaDe } from './etiqueta';

const HOY = '2026-10-13';
const PASADO = ['2026-08-01', '2026-10-12'];
const EN_CURSO = ['2026-10-01', HOY];
const FUTURO = ['2026-10-14', '2026-12-01'];

test.each([
  ['ACTIVO', PASADO, 'En curso'],
  ['EN_CAPTURA', EN_CURSO, 'En curso'],
  ['EN_CAPTURA', PASADO, 'En captura'],
  ['PENDIENTE', EN_CURSO, 'En curso'],
  ['PLANIFICADO', PASADO, 'Planificado'],
  ['CERRADO', FUTURO, 'Planificado'],
  ['CERRADO', EN_CURSO, 'Cerrado'],
  ['', EN_CURSO, 'En curso'],
  ['', PASADO, 'Pasado'],
  ['', ['', ''], 'Pasado'],
  ['ARCHIVADO', PASADO, 'ARCHIVADO'],
])('%s, %s: %s', (estado, [inicio = '', fin = ''], texto) => {
  expect(etiquetaDe({ estado, inicio, fin }, HOY)[0]).toBe(texto);
});
