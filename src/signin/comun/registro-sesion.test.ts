import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { CLAVES_DE_PERSONA } from '../../runtime/sesion/claves';
import { purgarSesion } from '../../runtime/sesion/purga';
import { paginaDeInicio } from './destino';
import { guardarSesion } from './registro-sesion';

const ANTES = Object.fromEntries(CLAVES_DE_PERSONA.map((clave) => [clave, 'de Ana']));
const QUEDA = { tesmor_tenant_id: 'tolmera', tesmor_device_id: 'd', tesmor_webauthn_registered: 'true' };
const CAMBIO = { tesmor_cambio_de_persona: expect.any(String) };
const HUB = 'https://portal.tesmor.example/index.html';

beforeEach(() => abrirPagina(HUB, { ...ANTES, ...QUEDA }));

const SESION = { success: true, accessToken: 'nuevo', refreshToken: 'otro' };
const FIRMAS = { tesmor_token: 'nuevo', tesmor_access_token: 'nuevo', tesmor_refresh_token: 'otro' };

test.each([
  ['personal', { role: 8 }, '/admin/finanzas.html', { tesmor_admin_token: 'nuevo', tesmor_user_role: '8' }],
  ['personal', {}, '/admin/dashboard.html', { tesmor_admin_token: 'nuevo', tesmor_user_role: 'admin' }],
  [
    'personal',
    { user: { id: 1, rol: 'Docente' } },
    '/profesor/dashboard.html',
    {
      tesmor_profesor_token: 'nuevo',
      tesmor_user_role: 'profesor',
      tesmor_last_role: 'profesor',
      tesmor_last_profesor_user: 'quien',
      tesmor_profesor_identifier: 'quien',
      tesmor_cached_profesor: '{"id":1,"rol":"Docente"}',
    },
  ],
  [
    'alumno',
    { role: 4, encuestaCompletada: false },
    '/alumnos/encuesta.html',
    {
      tesmor_alumno_token: 'nuevo',
      tesmor_user_role: 'alumno',
      tesmor_last_role: 'alumno',
      tesmor_last_alumno_user: 'quien',
    },
  ],
  [
    'alumno',
    { userType: 'Tutor', role: '4', data: { tutor: { id: 2, accessToken: 'nuevo' } } },
    '/tutor/dashboard.html',
    {
      tesmor_tutor_token: 'nuevo',
      tesmor_user_role: 'tutor',
      tesmor_last_role: 'tutor',
      tesmor_last_tutor_user: 'quien',
      tesmor_cached_tutor: '{"id":2}',
    },
  ],
])('whoever enters as %s with %o lands where their record is, alone', async (tipoEnviado, quien, inicio, propias) => {
  const respuesta = { ...SESION, ...quien };
  const telefono = enElTelefono({ ...ANTES, ...QUEDA });
  expect(paginaDeInicio(respuesta, tipoEnviado)).toBe(inicio);
  await guardarSesion({ respuesta, tipoEnviado, identificador: 'quien' });
  const esperado = { ...QUEDA, ...FIRMAS, ...propias };
  expect({ ...localStorage }).toEqual({ ...esperado, ...CAMBIO });
  expect(Object.fromEntries(telefono)).toEqual(esperado);
});

test('an answer without a token leaves nobody signed in by their keys', async () => {
  localStorage.tesmor_explicit_logout = '1';
  await guardarSesion({ respuesta: { success: true, deviceId: 'e' }, tipoEnviado: 'tutor', identificador: 'quien' });
  const queda = { ...QUEDA, tesmor_device_id: 'e', tesmor_last_tutor_user: 'quien' };
  expect({ ...localStorage }).toEqual({ ...queda, ...CAMBIO, tesmor_explicit_logout: '1' });
});

test('cookies of the person before are gone, those that the server has just set stay', async () => {
  // biome-ignore lint/suspicious/noDocumentCookie: as the server's answers set them
  const poner = (galleta: string) => (document.cookie = `${galleta}; path=/`);
  ['tesmor_admin_token=de Ana', 'tesmor_tutor_token=nuevo'].forEach(poner);
  await guardarSesion({ respuesta: SESION, tipoEnviado: 'tutor' });
  expect(document.cookie).toBe('tesmor_tutor_token=nuevo');
});

test('a sign-in during the removal of the session before it stays, however slow the phone is', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const telefono = enElTelefono({ ...ANTES });
  const preferencias = globalThis.TesmorTelefono?.Plugins.Preferences;
  if (!preferencias) throw new Error('no preferences');
  let cola = new Promise<void>((seguir) => setTimeout(seguir, 20));
  preferencias.remove = ({ key }) => {
    cola = cola.then(() => void telefono.delete(key));
    return key === 'tesmor_token' ? Promise.reject(new Error('dañado')) : cola;
  };
  const purga = purgarSesion(CLAVES_DE_PERSONA, CLAVES_DE_PERSONA);
  await guardarSesion({ respuesta: SESION, tipoEnviado: 'tutor' });
  expect(await purga).toBe(false);
  expect(Object.fromEntries(telefono)).toMatchObject({ ...FIRMAS, tesmor_tutor_token: 'nuevo' });
  expect(localStorage.tesmor_tutor_token).toBe('nuevo');
});
