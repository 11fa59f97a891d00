import { expect, test } from 'vitest';
import { fallaDeHoras, toleraDemasiado } from './reglas';

test.each([
  [{ salida: '' }, 'salida'],
  [{ salida: '07:00' }, 'salida'],
  [{ tolerancia: '07:00' }, 'tolerancia'],
  [{ tolerancia: '15:00' }, undefined],
  [{ limite: '07:15' }, 'limite'],
  [{ limite: '07:16' }, undefined],
  [{ limite: '07:16', tolerancia: '07:16' }, 'limite'],
  [{ limite: '07:11', tolerancia: '07:10' }, undefined],
])('from 07:00 to 14:00, with %j, the fault is in %s', (cambio, campo) => {
  expect(fallaDeHoras({ entrada: '07:00', salida: '14:00', tolerancia: '', limite: '', ...cambio })?.[0]).toBe(campo);
});

test.each([
  ['14:00', '15:00', true],
  ['07:00', '07:59', false],
  ['07:00', '', false],
  ['10:00', '11:30', false],
  ['07:00', '08:31', true],
])('who had from 08:40 to 10:10, and now has from %s to %j, is asked: %s', (entrada, tolerancia, pregunta) => {
  expect(toleraDemasiado({ entrada, tolerancia }, { entrada: '08:40', tolerancia: '10:10' })).toBe(pregunta);
});
