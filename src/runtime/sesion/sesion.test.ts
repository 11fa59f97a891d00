import { beforeEach, describe, expect, test, vi } from 'vitest';
import { ORIGEN_CENTRAL } from '../ajustes';
import { iniciarPantalla } from '../inicio/iniciar-pantalla';
import { abrirPagina, enElTelefono } from '../pagina-de-prueba';
import { refresh } from '../peticiones/renovacion';
import { almacen } from './almacen';
import { CLAVES_AL_SALIR, CLAVES_DE_CONFIGURACION, CLAVES_DE_SESION } from './claves';
import { login } from './entrada';
import { entrarDeNuevo } from './entrar-de-nuevo';
import { sesionLista } from './hidratacion';
import { getTenantId, setTenantId } from './institucion';
import { migrarDirecciones, migrarDireccionesDeEntrada } from './migracion';
import { empezarSalida, logout } from './salida';
import { getAccessToken, getAuthHeaders } from './tokens';

const llenar = (claves: readonly string[]) => Object.fromEntries(claves.map((clave) => [clave, `de ${clave}`]));
const TELEFONO_LLENO = llenar([...CLAVES_DE_SESION, ...CLAVES_DE_CONFIGURACION]);
const DE_SESION = expect.arrayContaining([expect.toBeOneOf([...CLAVES_DE_SESION])]);

beforeEach(() => abrirPagina('https://localhost/alumnos/dashboard.html'));

describe('what the phone remembers', () => {
  test('is back before a screen starts, and never over what the browser holds', async () => {
    localStorage.tesmor_token = 'del navegador';
    const preferencias = enElTelefono(TELEFONO_LLENO);
    await iniciarPantalla(() => {
      expect({ ...localStorage }).toEqual({
        ...TELEFONO_LLENO,
        tesmor_token: 'del navegador',
        tesmor_server_url: ORIGEN_CENTRAL,
        tesmor_api_server: ORIGEN_CENTRAL,
      });
    });
    expect(preferencias.get('tesmor_server_url')).toBe(ORIGEN_CENTRAL);
  });

  test.each([
    ['?mode=tutor&logout=true', {}],
    ['', { tesmor_explicit_logout: '1' }],
  ])('of a session is forgotten after a sign-out: %s', async (consulta, guardado) => {
    abrirPagina(`https://localhost/index.html${consulta}`, { ...guardado, tesmor_alumno_token: 'del navegador' });
    const preferencias = enElTelefono(TELEFONO_LLENO);
    await sesionLista();
    expect(Object.keys(localStorage)).not.toEqual(DE_SESION);
    expect([...preferencias.keys()]).not.toEqual(DE_SESION);
    expect(localStorage).toMatchObject({
      tesmor_device_id: 'de tesmor_device_id',
      tesmor_tenant_id: expect.any(String),
    });
  });

  test('of a session does not come back to a page that asks to sign in again', async () => {
    abrirPagina('https://localhost/index.html?reauth=true');
    enElTelefono(TELEFONO_LLENO);
    await sesionLista();
    expect(Object.keys(localStorage)).not.toEqual(DE_SESION);
    expect(localStorage.tesmor_device_id).toBe('de tesmor_device_id');
  });

  test('is back but for the one key that cannot be read', async () => {
    vi.spyOn(console, 'debug').mockImplementation(() => {});
    enElTelefono(TELEFONO_LLENO, async (clave) => {
      if (clave === 'tesmor_refresh_token') throw new Error('dañado');
      await new Promise((seguir) => setTimeout(seguir, 5));
    });
    await sesionLista();
    expect(localStorage).toMatchObject({ tesmor_token: 'de tesmor_token', tesmor_server_url: ORIGEN_CENTRAL });
  });

  test('does not undo a sign-in or a sign-out that happened while it was read', async () => {
    enElTelefono(TELEFONO_LLENO, (clave) => {
      if (clave === 'tesmor_token') localStorage.tesmor_token = 'nuevo';
      if (clave === 'tesmor_refresh_token') empezarSalida();
    });
    await sesionLista();
    expect(localStorage.tesmor_token).toBe('nuevo');
    expect(localStorage.tesmor_refresh_token).toBeUndefined();
    expect(localStorage.tesmor_user_role).toBeUndefined();
  });

  test('keeps no page waiting when the phone does not answer', async () => {
    vi.useFakeTimers();
    enElTelefono({}, () => new Promise(() => {}));
    const iniciar = vi.fn();
    iniciarPantalla(iniciar);
    await vi.advanceTimersByTimeAsync(1400);
    expect(iniciar).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(200);
    expect(iniciar).toHaveBeenCalledOnce();
    vi.useRealTimers();
  });
});

test.each([
  ['http://orvic318.tesmor.example', undefined, undefined],
  ['https://otro.example', undefined, ORIGEN_CENTRAL],
  ['https://orvic318.tesmor.example.mx/x', 'https://orvic318.tesmor.example', 'https://orvic318.tesmor.example'],
])('in a browser a stored server %s is brought up to date', (guardado, enPortal, enAcceso) => {
  for (const [migrar, esperado] of [
    [migrarDirecciones, enPortal],
    [migrarDireccionesDeEntrada, enAcceso],
  ] as const) {
    abrirPagina('https://secundaria7.tesmor.example/index.html', {
      tesmor_server_url: guardado,
      tesmor_tenant_domain: 'ORVIC318.Tesmor.example.mx ',
    });
    migrar();
    expect(localStorage.tesmor_server_url).toBe(esperado);
    expect(localStorage.tesmor_tenant_domain).toBe('orvic318.tesmor.example');
  }
});

describe('institution', () => {
  const HUB = 'https://portal.tesmor.example/index.html';
  test.each([
    ['https://secundaria7.tesmor.example/?tenant=otra', {}, 'secundaria7', undefined],
    [`${HUB}?tenant=&tenantId=TOLMERA`, {}, 'tolmera', 'tolmera'],
    [`${HUB}?tenant=con%20blanco&tenantId=tolmera`, { tesmor_tenant_id: ' Guardada ' }, 'guardada', ' Guardada '],
    [HUB, { tesmor_tenant_id: '¡no!', tenant_id: 'tolmera' }, 'orvic318', '¡no!'],
    [HUB, { tenant_id: 'tolmera' }, 'tolmera', undefined],
  ])('at %s with %o stored', (direccion, guardado, esperada, queda) => {
    abrirPagina(direccion, guardado as Record<string, string>);
    expect(getTenantId()).toBe(esperada);
    expect(localStorage.tesmor_tenant_id).toBe(queda);
  });

  test('is stored for every reader, or not at all', async () => {
    const preferencias = enElTelefono();
    await setTenantId('dos palabras');
    expect(localStorage).toHaveLength(0);
    await setTenantId(' TOLMERA ');
    expect({ ...localStorage }).toEqual({
      tesmor_tenant_id: 'tolmera',
      tenant_id: 'tolmera',
      tesmor_current_tenant: 'tolmera',
    });
    expect(preferencias.get('tesmor_tenant_id')).toBe('tolmera');
  });
});

test('a token that only the phone holds signs the requests, one device store failing or not', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  localStorage.tesmor_tutor_token = 'del navegador';
  enElTelefono({ tesmor_alumno_token: 'Bearer del teléfono', tesmor_device_id: 'd1' }, (clave) => {
    if (clave === 'tesmor_access_token') throw new Error('dañado');
  });
  expect(await getAccessToken()).toBe('Bearer del teléfono');
  expect(await getAuthHeaders({ authorization: 'otro', 'X-Tenant-ID': 'propia' }, 'personal')).toEqual({
    'Content-Type': 'application/json',
    'X-Tenant-ID': 'propia',
    'X-Client-Platform': 'tesmor-movil',
    'X-Portal-Role': 'personal',
    'X-Device-Id': 'd1',
    Authorization: 'Bearer del teléfono',
  });
  await almacen.set('tesmor_device_id', 7);
  expect(localStorage.tesmor_device_id).toBe('7');
});

const responder = (datos: object, status = 200) => {
  const servidor = vi.fn(async (_direccion: string, _opciones: RequestInit) => Response.json(datos, { status }));
  vi.stubGlobal('fetch', servidor);
  return servidor;
};

describe('sign-in', () => {
  const CUENTA = { identifier: 'ana', password: 'secreta' };

  test.each([
    ['personal', {}, { tesmor_admin_token: 't', tesmor_user_role: 'personal' }],
    [
      'Profesor ',
      { profesor: { id: 1 }, user: {} },
      { tesmor_profesor_token: 't', tesmor_cached_profesor: '{"id":1}' },
    ],
    ['tutor', { user: { id: 2 }, role: 'tutor' }, { tesmor_tutor_token: 't', tesmor_cached_tutor: '{"id":2}' }],
  ])('as %s keeps what the server answers', async (portal, datos, queda) => {
    const servidor = responder({ success: true, accessToken: 't', refreshToken: 'r', deviceId: 'd', ...datos });
    await login(portal, CUENTA);
    expect(servidor.mock.calls[0]?.[0]).toBe(`${ORIGEN_CENTRAL}/api/v2/auth/${portal.trim().toLowerCase()}`);
    expect(localStorage).toMatchObject({
      tesmor_token: 't',
      tesmor_access_token: 't',
      tesmor_refresh_token: 'r',
      tesmor_device_id: 'd',
      ...queda,
    });
  });

  test('that is refused says why and keeps nothing', async () => {
    const servidor = responder({ success: false, message: 'Contraseña incorrecta' }, 401);
    await expect(login('alumno', CUENTA)).rejects.toThrow('Contraseña incorrecta');
    await expect(login('admin', CUENTA)).rejects.toThrow('Portal no soportado: admin');
    expect(servidor).toHaveBeenCalledOnce();
    expect(localStorage).toHaveLength(0);
  });
});

describe('renewal', () => {
  const VIEJOS = { tesmor_refresh_token: 'r', tesmor_profesor_token: 'viejo', tesmor_admin_token: 'viejo' };

  test.each([
    [{ tesmor_user_role: 'tutor' }, 'tesmor_tutor_token'],
    [{ tesmor_user_role: '2' }, 'tesmor_admin_token'],
    [{ tesmor_last_role: 'Docente' }, 'tesmor_profesor_token'],
    [{}, 'tesmor_profesor_token'],
  ])('of %o reaches the key that its portal reads', async (rol, clave) => {
    abrirPagina('https://localhost/index.html', { ...VIEJOS, ...(rol as Record<string, string>) });
    responder({ success: true, accessToken: 'nuevo' });
    expect(await refresh()).toBe('nuevo');
    const renovadas = Object.keys(localStorage).filter((una) => localStorage[una] === 'nuevo');
    expect(renovadas.sort()).toEqual(['tesmor_access_token', clave, 'tesmor_token'].sort());
  });

  test('that ends after a sign-out began brings nothing back', async () => {
    abrirPagina('https://localhost/index.html', VIEJOS);
    responder({ success: true, accessToken: 'nuevo' });
    const renovada = refresh();
    empezarSalida();
    expect(await renovada).toBe(false);
    expect(Object.values(localStorage)).not.toContain('nuevo');
  });

  test('that is being stored when a sign-out begins brings nothing back', async () => {
    abrirPagina('https://localhost/index.html', VIEJOS);
    const preferencias = enElTelefono({}, (clave) => {
      if (clave === 'tesmor_user_role') empezarSalida();
    });
    responder({ success: true, accessToken: 'nuevo' });
    expect(await refresh()).toBe(false);
    expect([...Object.values(localStorage), ...preferencias.values()]).not.toContain('nuevo');
  });

  test.each([{ success: false }, { success: true }])('refused with %o stores nothing', async (datos) => {
    abrirPagina('https://localhost/index.html', VIEJOS);
    responder(datos);
    expect(await refresh()).toBe(false);
    expect({ ...localStorage }).toEqual(VIEJOS);
  });
});

describe('sign-out', () => {
  const QUEDA = { tesmor_tenant_id: 'tolmera', tesmor_device_id: 'd', tesmor_outbox: 'pendiente' };

  test('removes the session from both stores and keeps the school and the device', async () => {
    const sesion = llenar(CLAVES_AL_SALIR);
    expect(CLAVES_AL_SALIR).toHaveLength(30);
    abrirPagina('https://localhost/alumnos/dashboard.html', { ...sesion, ...QUEDA });
    sessionStorage.setItem('algo', 'de la pestaña');
    // biome-ignore lint/suspicious/noDocumentCookie: as the server sets it
    document.cookie = 'tesmor_asistencia_activa={}; path=/';
    const preferencias = enElTelefono({ ...sesion, ...QUEDA });
    const unsubscribe = vi.fn();
    const pushManager = { getSubscription: async () => ({ unsubscribe }) };
    vi.stubGlobal('navigator', { serviceWorker: { getRegistration: async () => ({ pushManager }) } });
    const irse = vi.spyOn(location, 'replace').mockImplementation(() => {});
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    vi.stubGlobal('fetch', vi.fn().mockRejectedValue(new TypeError('sin red')));
    await logout('/index.html?mode=tutor&logout=true');
    expect({ ...localStorage }).toEqual({
      ...QUEDA,
      tesmor_explicit_logout: expect.stringMatching(/^\d{13}$/),
      tesmor_cambio_de_persona: expect.any(String),
    });
    expect(Object.fromEntries(preferencias)).toEqual(QUEDA);
    expect(sessionStorage).toHaveLength(0);
    expect(document.cookie).toBe('');
    expect(unsubscribe).toHaveBeenCalledOnce();
    expect(irse).toHaveBeenCalledExactlyOnceWith('/index.html?mode=tutor&logout=true');
  });

  test('gives a slow phone time to forget a teacher’s students, but not for ever', async () => {
    vi.useFakeTimers();
    Object.assign(window, { TesmorOffline: { DB: { olvidarCopias: () => new Promise(() => {}) } } });
    const irse = vi.spyOn(location, 'replace').mockImplementation(() => {});
    responder({ success: true });
    void logout();
    await vi.advanceTimersByTimeAsync(4900);
    expect(irse).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(200);
    expect(irse).toHaveBeenCalledOnce();
    Object.assign(window, { TesmorOffline: undefined });
    vi.useRealTimers();
  });
});

test.each([
  ['tutor', '/index.html?mode=tutor&reauth=true'],
  ['alumno', '/tutor/login.html'],
  ['profesor', '/tutor/login.html'],
  ['admin', '/tutor/login.html'],
])('a guardian’s page, where %s is signed in, leads to a sign-in that ends nobody else’s session', (rol, entrada) => {
  abrirPagina('https://orvic318.tesmor.example/tutor/dashboard.html', { tesmor_user_role: rol });
  expect(entrarDeNuevo()).toBe(entrada);
});
