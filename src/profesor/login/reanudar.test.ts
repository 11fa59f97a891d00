import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { reanudarSesion } from './reanudar';

const ENTRADA = 'https://orvic318.tesmor.example/profesor/login.html';
const PERFIL = { tesmor_cached_profesor: '{"id":3}' };
const SESION = { ...PERFIL, tesmor_access_token: 't' };

const contestar = (status: number) => async () => Response.json({ success: status === 200 }, { status });
const nadie = async () => Promise.reject(new TypeError('Failed to fetch'));

let destino: string | undefined;

beforeEach(() => {
  destino = undefined;
  vi.restoreAllMocks();
  vi.spyOn(location, 'href', 'set').mockImplementation((direccion) => {
    destino = direccion;
  });
  vi.spyOn(console, 'warn').mockReturnValue();
});

test.each([
  ['a session that the server knows', SESION, contestar(200), true],
  ['a session that it does not know', SESION, contestar(401), false],
  ['a server that does not answer', SESION, nadie, true],
  ['a profile alone', PERFIL, contestar(200), false],
  ['a session without a teacher', { tesmor_token: 'de alumno' }, contestar(200), false],
])('%s, kept by the phone', async (_, recuerdo: Record<string, string>, servidor, entra) => {
  abrirPagina(ENTRADA);
  enElTelefono(recuerdo);
  vi.stubGlobal('fetch', servidor);
  await reanudarSesion();
  expect(destino).toBe(entra ? '/profesor/dashboard.html' : undefined);
  expect(localStorage.getItem('tesmor_profesor_token')).toBe(entra ? 't' : null);
});

test('without a network the profile is enough, unless the teacher signed out', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  abrirPagina(`${ENTRADA}?reauth=true`, PERFIL);
  await reanudarSesion();
  expect(destino).toBeUndefined();
  abrirPagina(ENTRADA, PERFIL);
  await reanudarSesion();
  expect(destino).toBe('/profesor/dashboard.html');
});
