import { expect, test } from 'vitest';
import { TAMANOS } from './catalogo';
import { comparten } from './filas';

const leer = (letras: string) => [...letras].map((letra) => TAMANOS['SMLW'.indexOf(letra)] ?? expect.fail(letra));

test.each([
  ['WS', [0], 'the one after it'],
  ['SW', [1], 'the one before it'],
  ['WSSSS', [], 'none of four, which fill a row'],
  ['WSSSSS', [0], 'the first of five'],
  ['WSM', [0], 'one that a medium card follows'],
  ['MSW', [], 'none that stands beside another card'],
  ['MMSW', [3], 'one that no longer fitted beside the others'],
  ['WSW', [0], 'one, with one card alone'],
  ['WMLW', [], 'none where there are none'],
])('in %s the wide cards share their row with small ones: %j, %s', (letras, lugares) => {
  expect(comparten(leer(letras)).flatMap((comparte, lugar) => (comparte ? lugar : []))).toEqual(lugares);
});
