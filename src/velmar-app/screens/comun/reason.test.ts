/*
 * Pins the three outcomes of `reasonOf`: a plain message passes unchanged, a known state gains
 * advice and loses its tail, and an empty message gives the fallback.
 */
import { expect, test } from 'vitest';
import { reasonOf } from './reason';

test.each([
  ['Ese día no existe.', 'Ese día no existe.'],
  ['Error HTTP 502', 'Error HTTP 502. Inténtalo de nuevo más tarde.'],
  [
    'El servidor tardó en responder. Usando datos locales.',
    'El servidor tardó en responder. Inténtalo de nuevo más tarde.',
  ],
  ['', 'No se guardó.'],
])('a failure that says "%s" reads "%s"', (message, shown) => {
  expect(reasonOf(new Error(message), 'No se guardó.')).toBe(shown);
});
