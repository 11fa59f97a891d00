import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO } from '../../runtime/sesion/claves';
import { terminarSalida } from '../comun/salida-previa';
import { portalGuardado } from './reanudar';
import { revisarSesionAbierta } from './sesion-existente';

const INICIO = 'https://tolmera.tesmor.example/index.html';
const SESION = Object.fromEntries(CLAVES_AL_EMPEZAR_EN_TELEFONO.map((clave) => [clave, 'de Ana']));
const QUEDA = { tesmor_tenant_id: 'tolmera', tesmor_device_id: 'd', tesmor_webauthn_registered: 'true' };

const servidor = vi.fn(async (_direccion: string) => Response.json({ success: true }));

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.stubGlobal('fetch', servidor);
});
afterEach(() => vi.restoreAllMocks());

test('a sign-out ends on the start page, and the way back does not repeat it', async () => {
  abrirPagina(`${INICIO}?mode=tutor&logout=true`, { ...SESION, ...QUEDA, tesmor_explicit_logout: '1' });
  const telefono = enElTelefono({ ...SESION, ...QUEDA });
  await terminarSalida(CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO);
  expect({ ...localStorage }).toEqual(QUEDA);
  expect(Object.fromEntries(telefono)).toEqual(QUEDA);
  expect(location.search).toBe('?mode=tutor');
});

test('the way to the sign-in leaves the cookies of a session that has run out, by which the kiosk goes on, and no other', async () => {
  const [vencida, vigente, sinFin] = [{ exp: 1 }, { exp: Date.now() }, {}].map((d) => `e.${btoa(JSON.stringify(d))}.e`);
  const sesion = { token: vencida, tesmor_admin_token: vigente, tesmor_profesor_token: sinFin };
  abrirPagina(`${INICIO}?reauth=true`, sesion as Record<string, string>);
  // biome-ignore lint/suspicious/noDocumentCookie: as the server's answers set them
  for (const galleta of Object.entries(sesion)) document.cookie = `${galleta.join('=')}; path=/`;
  await terminarSalida(CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO);
  expect(document.cookie).toBe(`token=${vencida}`);
});

test('what the phone does not let go of is removed at the next start, and nobody comes back until then', async () => {
  abrirPagina(`${INICIO}?reauth=true`, SESION);
  const telefono = enElTelefono(SESION);
  const preferencias = globalThis.TesmorTelefono?.Plugins.Preferences;
  if (!preferencias) throw new Error('no preferences');
  const { remove } = preferencias;
  preferencias.remove = async (clave) => {
    if (clave.key === 'tesmor_token') throw new Error('ocupado');
    await remove(clave);
  };
  await terminarSalida(CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO);
  expect(Object.fromEntries(telefono)).toEqual({ tesmor_token: 'de Ana' });
  expect({ ...localStorage }).toEqual({ tesmor_explicit_logout: expect.stringMatching(/^\d+$/) });
  preferencias.remove = remove;
  await terminarSalida(CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO);
  expect([telefono.size, localStorage.length]).toEqual([0, 0]);
});

test('who signed out in the app without a network stays out until the server, whose cookie is still there, has heard', async () => {
  abrirPagina(`${INICIO}?mode=tutor&logout=true`, SESION);
  enElTelefono(SESION);
  servidor.mockRejectedValueOnce(new TypeError('sin red'));
  await terminarSalida(CLAVES_AL_EMPEZAR, CLAVES_AL_EMPEZAR_EN_TELEFONO);
  expect(Object.keys(localStorage)).toEqual(['tesmor_explicit_logout']);
  servidor.mockClear();
  await revisarSesionAbierta(() => {});
  expect(servidor.mock.calls.map(([direccion]) => new URL(direccion, INICIO).pathname)).toEqual([
    '/api/v2/auth/logout',
    '/api/logout',
  ]);
  expect(localStorage).toHaveLength(0);
});

test.each([
  [{ tesmor_user_role: 'Docente', tesmor_token: 't', tesmor_cached_profesor: '{}' }, '/profesor/dashboard.html'],
  [{ tesmor_user_role: 'profesor', tesmor_token: 't' }, undefined],
  [{ tesmor_user_role: 'tutor', tesmor_access_token: 't', tesmor_cached_tutor: '{}' }, '/tutor/dashboard.html'],
  [{ tesmor_user_role: 'alumno', tesmor_alumno_token: 't', tesmor_cached_student: 'roto' }, '/alumnos/dashboard.html'],
  [
    {
      tesmor_user_role: 'alumno',
      tesmor_access_token: 't',
      tesmor_cached_student: '{"alumno":{"encuestaCompletada":false}}',
    },
    '/alumnos/encuesta.html',
  ],
  [{ tesmor_user_role: 'alumno', tesmor_token: 't', tesmor_cached_student: '{}' }, undefined],
  [{ tesmor_user_role: '4', tesmor_token: 't', tesmor_cached_profesor: '{}' }, undefined],
])('a device that holds %o opens %s', (guardado, portal) => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  abrirPagina(INICIO, guardado as Record<string, string>);
  expect(portalGuardado()).toBe(portal);
});
