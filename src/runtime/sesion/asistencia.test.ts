import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';
import { sesionAsistida } from './asistencia';
import { guardarSesionPropia, restaurarSesionPropia } from './sesion-propia';

test.each([
  ['', '', undefined],
  ['', '?asistencia_admin=true', undefined],
  ['', '?asistencia_admin=1', { nombre: 'Rosa Díaz', rol: 'Prefectura' }],
  [encodeURIComponent('{"target":"Luis Peña","rol":"Docente"}'), '', { nombre: 'Luis Peña', rol: 'Docente' }],
  ['{}', '', { nombre: 'Usuario', rol: 'Portal de usuario' }],
  ['%', '?asistencia_admin=1', { nombre: 'Rosa Díaz', rol: 'Prefectura' }],
])('cookie %j and query %j tell who is being helped', (cookie, consulta, esperado) => {
  abrirPagina(`https://tesmor.example/admin/dashboard.html${consulta}`, {
    tesmor_cached_user: '{"Nombre":"Rosa Díaz","ROL":"Prefectura"}',
  });
  const cookies = `suelta=%${cookie && `; tesmor_asistencia_activa=${cookie}`}`;
  vi.spyOn(document, 'cookie', 'get').mockReturnValue(cookies);
  expect(sesionAsistida()).toEqual(esperado);
});

test('who closes the browser while helping somebody still is told so, with the way back', () => {
  abrirPagina('https://tesmor.example/admin/configuracion-sistema.html', { tesmor_token: 'propio' });
  vi.spyOn(document, 'cookie', 'get').mockReturnValue('');
  guardarSesionPropia(['tesmor_token'], { nombre: 'Luis Peña', rol: 'Docente' });
  guardarSesionPropia(['tesmor_token'], { nombre: 'Rosa Díaz', rol: 'Prefectura' });
  expect(sesionAsistida()).toEqual({ nombre: 'Rosa Díaz', rol: 'Prefectura' });
  restaurarSesionPropia();
  expect(sesionAsistida()).toBeUndefined();
  expect({ ...localStorage }).toEqual({ tesmor_token: 'propio' });
});

test('after helping two people the administrator has exactly their own session', () => {
  abrirPagina('https://tesmor.example/admin/configuracion-sistema.html', { tesmor_token: 'propio' });
  for (const [clave, token] of [
    ['tesmor_profesor_token', 'de la maestra'],
    ['tesmor_alumno_token', 'del alumno'],
  ] as const) {
    guardarSesionPropia(['tesmor_token', clave]);
    localStorage.tesmor_token = token;
    localStorage[clave] = token;
  }
  restaurarSesionPropia();
  expect({ ...localStorage }).toEqual({ tesmor_token: 'propio' });
});
