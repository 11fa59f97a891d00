import { expect, test } from 'vitest';
import { fuerzaDe } from './contrasena';

test.each([
  ['', 'Vacía'],
  ['abcdefgh', 'Débil'],
  ['Ab1$xy', 'Media'],
  ['contraseña', 'Media'],
  ['Ab1$xyzwv', 'Fuerte'],
])('the password "%s" is %s', (clave, fuerza) => {
  expect(fuerzaDe(clave)).toBe(fuerza);
});
