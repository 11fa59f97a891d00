import { expect, test } from 'vitest';
import { esTelefono, leerTelefono } from './telefono';

test.each([
  ['55 1234-5678', '5512345678', true],
  ['+52 55 1234 5678', '5512345678', true],
  ['+52 1 (55) 1234 5678', '5512345678', true],
  ['044 55 1234 5678', '5512345678', true],
  ['01 (951) 123 4567', '9511234567', true],
  ['0445512345', '0445512345', false],
  ['55123456789', '5512345678', true],
  ['5255123456', '5255123456', true],
  ['52551234567', '52551234567', false],
  ['521551234567', '521551234567', false],
  ['tel. 5512', '5512', false],
  [undefined, '', false],
])('%s is read as %s', (escrito, telefono, completo) => {
  expect(leerTelefono(escrito)).toBe(telefono);
  expect(esTelefono(telefono)).toBe(completo);
});
