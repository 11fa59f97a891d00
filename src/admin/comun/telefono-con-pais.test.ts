import { expect, test } from 'vitest';
import { leerTelefonoConPais } from './telefono-con-pais';

test.each([
  ['+1 (213) 555-0142', '+12135550142'],
  ['+52 55 1234 5678', '5512345678'],
  ['55 1234 5678', '5512345678'],
])('%s is read as %s, pasted or typed', (escrito, telefono) => {
  expect(leerTelefonoConPais(escrito)).toBe(telefono);
  expect([...escrito].reduce((campo, letra) => leerTelefonoConPais(campo + letra), '')).toBe(telefono);
});
