import { expect, test } from 'vitest';
import { escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import { nivelSep } from './nivel-sep';

test.each([
  [9.5, 'E'],
  [9.49, 'MB'],
  [8.5, 'MB'],
  ['8.5', 'MB'],
  [7.5, 'B'],
  [6, 'S'],
  [5.99, 'NA'],
  [-1, 'NA'],
  [10, 'E'],
  [100, 'E'],
  [85, 'MB'],
  [59, 'NA'],
  [10.5, 'NA'],
  ['', '--'],
  ['8 puntos', '--'],
  [null, '--'],
])('%j is in the band %s', (valor, siglas) => {
  expect(nivelSep(valor).siglas).toBe(siglas);
});

test.each([
  [(2.2 + 9.7) / 2, '6.0'],
  [5.94, '5.9'],
  [8.25, '8.3'],
  [85, '8.5'],
  [9, '9.0'],
  [undefined, ''],
])('%s is written "%s"', (valor, escrita) => {
  expect(escribirCalificacion(valor)).toBe(escrita);
});

test.each([
  ['8,5', 8.5],
  [' 85 ', 85],
  ['.5', 0.5],
  ['9.', 9],
  ['8.5.1', undefined],
  ['1e1', undefined],
  ['-3', undefined],
  ['850', undefined],
  ['', undefined],
])('"%s" is read as %s', (escrita, valor) => {
  expect(leerCalificacion(escrita)).toBe(valor);
});
