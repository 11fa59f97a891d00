import { expect, test } from 'vitest';
import { revisarCambio } from './contrasena';
import { ocultarCorreo } from './perfil';

test.each([
  ['daniel@orvic318.test', 'dan***@orvic318.test'],
  ['ana@escuela.mx', 'ana***@escuela.mx'],
  ['sinarroba', 'sin***@'],
  ['', 'Sin correo configurado'],
])('the address "%s" is shown as "%s"', (correo, oculto) => {
  expect(ocultarCorreo(correo)).toBe(oculto);
});

test.each([
  ['12345', 'corta', 'Código PIN incompleto'],
  ['1234567', 'Abcdefg1', undefined],
  ['123456', 'abcdefg1', 'Contraseña no cumple los requisitos'],
  ['123456', 'Ábcdefg1', 'Contraseña no cumple los requisitos'],
  ['123456', 'Abcdefg1 ', 'Las contraseñas no coinciden'],
])('with the PIN %s and the password "%s": %s', (pin, nueva, titulo) => {
  expect(revisarCambio({ pin, nueva, repetida: 'Abcdefg1' })?.[0]).toBe(titulo);
});
