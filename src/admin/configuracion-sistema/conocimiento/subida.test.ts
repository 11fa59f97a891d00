import { expect, test } from 'vitest';
import { tituloDe } from './subida';

test.each([
  ['Informe_final-2025.PDF', 'Informe final 2025'],
  ['calendario.v2.md', 'Calendario.v2'],
])('%s is called %s', (archivo, titulo) => {
  expect(tituloDe(archivo)).toBe(titulo);
});
