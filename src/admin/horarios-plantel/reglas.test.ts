import { expect, test } from 'vitest';
import { fallaDeHoras } from './reglas';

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
