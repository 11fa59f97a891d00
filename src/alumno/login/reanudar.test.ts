import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { reanudarSesion } from './reanudar';

const ENTRADA = 'https://orvic318.tesmor.example/alumnos/login.html';
const DE_ALUMNO = { tesmor_alumno_token: 'a', tesmor_token: 'a', tesmor_cached_student: '{}' };

let destino: string | undefined;
let usuario: object;

beforeEach(() => {
  destino = undefined;
  usuario = {};
  vi.spyOn(location, 'replace').mockImplementation((a) => {
    destino = String(a);
  });
  vi.spyOn(location, 'href', 'set').mockImplementation((a) => {
    destino = a;
  });
  vi.spyOn(console, 'debug').mockReturnValue();
  vi.stubGlobal('fetch', async () => Response.json({ success: true, user: {}, ...usuario }));
});

test.each([
  [DE_ALUMNO, '/alumnos/dashboard.html'],
  [{ tesmor_cached_student: 'roto' }, '/alumnos/dashboard.html'],
  [{ tesmor_cached_student: '{"user":{"encuestaCompletada":false}}' }, '/alumnos/encuesta.html'],
  [{ ...DE_ALUMNO, tesmor_tutor_token: 't' }, undefined],
  [{ ...DE_ALUMNO, tesmor_user_role: 'tutor', tesmor_cached_tutor: '{}' }, undefined],
  [{}, undefined],
])('a device that holds %o goes to %s', async (guardado, portal) => {
  abrirPagina(ENTRADA, guardado as Record<string, string>);
  await reanudarSesion();
  expect(destino).toBe(portal);
});

test.each([
  [{ alumno: { id: 7 } }, '/alumnos/dashboard.html'],
  [{ role: 'ALUMNO' }, '/alumnos/dashboard.html'],
  [{ user: { role: 'alumno' } }, '/alumnos/dashboard.html'],
  [{ role: 'profesor', user: { role: 'alumno' } }, undefined],
  [{ tutor: {}, user: { role: 'alumno' } }, undefined],
])('a session that the server knows as %o goes to %s', async (quien, portal) => {
  usuario = quien;
  abrirPagina(ENTRADA, { tesmor_token: 'de alguien' });
  await reanudarSesion();
  expect(destino).toBe(portal);
  expect(localStorage.getItem('tesmor_cached_student') !== null).toBe(portal !== undefined);
});

test('a phone that has emptied the browser gives the student back, unless they signed out', async () => {
  abrirPagina(ENTRADA);
  enElTelefono(DE_ALUMNO);
  await reanudarSesion();
  expect(destino).toBe('/alumnos/dashboard.html');

  destino = undefined;
  abrirPagina(`${ENTRADA}?logout=true`, { ...DE_ALUMNO, tesmor_user_role: 'profesor', tesmor_profesor_token: 'p' });
  const telefono = enElTelefono({ ...DE_ALUMNO, tesmor_device_id: 'd' });
  await reanudarSesion();
  expect(destino).toBeUndefined();
  expect({ ...localStorage }).toEqual({ tesmor_user_role: 'profesor', tesmor_profesor_token: 'p' });
  expect(Object.fromEntries(telefono)).toEqual({ tesmor_device_id: 'd' });
  expect(location.search).toBe('');
});
