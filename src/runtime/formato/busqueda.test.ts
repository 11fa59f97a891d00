import { expect, test } from 'vitest';
import { coincide } from './busqueda';

test.each([
  ['nunez', true],
  ['ANA  núñez', true],
  ['ana 2301', true],
  [' ', true],
  ['nunez luis', false],
])('"%s" finds Ana Núñez: %s', (buscado, encontrada) => {
  expect(coincide(buscado, 'NÚÑEZ PÉREZ ANA', 23_01)).toBe(encontrada);
});
