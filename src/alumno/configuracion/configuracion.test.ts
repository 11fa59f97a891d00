import { expect, test } from 'vitest';
import { fuerzaDe } from './contrasena';
import { inicialesDe } from './perfil';

test.each([
  ['', 'Vacía'],
  ['abcdefgh', 'Débil'],
  ['Ab1$xy', 'Media'],
  ['contraseña', 'Media'],
  ['Ab1$xyzwv', 'Fuerte'],
])('the password "%s" is %s', (clave, fuerza) => {
  expect(fuerzaDe(clave)).toBe(fuerza);
});

test.each([
  ['Valeria  Guadalupe Pérez', 'VG'],
  ['ángel', 'Á'],
  ['  ', 'AL'],
])('"%s" gives %s', (nombre, iniciales) => {
  expect(inicialesDe(nombre)).toBe(iniciales);
});
