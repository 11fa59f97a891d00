import { expect, test } from 'vitest';
import { escribirHace } from './alertas';

const ahora = new Date('2026-10-13T10:00:00Z');

test.each([
  [59, 'Hace 59 min'],
  [90, 'Hace 2 hrs'],
  [1430, 'Hace 24 hrs'],
  [1440, /^12 oct/],
  [-3, 'Hace 0 min'],
])('%d minutes ago', (minutos, esperado) => {
  const escrito = new Date(ahora.getTime() - minutos * 60_000).toISOString();
  expect(escribirHace(escrito, ahora)).toMatch(esperado);
});

test('what has no moment says nothing', () => {
  expect(escribirHace('')).toBe('');
});
