import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { simularTelefono } from '../../runtime/plataforma/simuladores/telefono';
import { almacen } from '../../runtime/sesion/almacen';
import { CLAVE } from '../../runtime/sesion/claves';
import { revisarCambio } from './contrasena';
import { anotarContacto, ocultarCorreo } from './perfil';
import perfil from './perfil.page';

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

test('who changes her address signs in with the new one next, in the phone app, too', async () => {
  abrirPagina('https://secundaria7.tesmor.example/profesor/perfil.html');
  document.body.innerHTML = String(perfil.body.markup);
  simularTelefono({ preferencias: { [CLAVE.ultimoProfesor]: 'Ana@vieja.mx' } });
  const contacto = { correo: 'ana@vieja.mx', telefono: '5512345678', domicilio: '' };
  anotarContacto(contacto);
  anotarContacto({ ...contacto, correo: 'ana@nueva.mx' });
  await vi.waitFor(async () => expect(await almacen.get(CLAVE.ultimoProfesor)).toBe('ana@nueva.mx'));
});
