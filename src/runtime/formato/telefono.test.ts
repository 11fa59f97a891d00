import { expect, test } from 'vitest';
import { esTelefono, leerTelefono, telefonoGuardado } from './telefono';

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
  ['+1 (915) 555-0142', '+19155550142', false],
  ['+1 915 555 01423', '+19155550142', false],
  ['+44 20 7946 0958', '+442079460958', false],
  ['1 915 555 0142', '+19155550142', false],
  ['', '', false],
])('%s is read as %s, pasted or typed', (escrito, telefono, completo) => {
  expect(leerTelefono(escrito)).toBe(telefono);
  expect([...escrito].reduce((campo, letra) => leerTelefono(campo + letra), '')).toBe(telefono);
  expect(esTelefono(telefono)).toBe(completo);
});

test.each([
  ['(55) 1234 5678', '5512345678'],
  ['+1 (915) 555-0142', '+1 (915) 555-0142'],
  ['19155550142', '19155550142'],
  ['no tiene', ''],
])('%s stands in a form as %s', (guardado, telefono) => expect(telefonoGuardado(guardado)).toBe(telefono));
