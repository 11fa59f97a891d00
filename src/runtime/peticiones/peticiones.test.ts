import { beforeEach, describe, expect, test, vi } from 'vitest';
import { ORIGEN_CENTRAL } from '../ajustes';
import { abrirPagina, enElTelefono } from '../pagina-de-prueba';
import { getAuthHeaders } from './cabeceras';
import { instalarInterceptorComun } from './interceptor-comun';
import { installFetchInterceptor } from './interceptor-puente';

const TODOS = {
  tesmor_token: 'ultimo',
  tesmor_access_token: 'acceso',
  tesmor_admin_token: 'personal',
  tesmor_profesor_token: 'profesor',
  tesmor_alumno_token: 'alumno',
  tesmor_tutor_token: 'tutor',
};

interface Enviada {
  direccion: string;
  cabeceras: Record<string, string>;
  opciones: RequestInit;
}

/** Requests that have left the page, in order. */
let enviadas: Enviada[];
/** The server behind the page; answers 200 unless a test says otherwise. */
let servidor: (enviada: Enviada) => Response | Promise<Response>;

beforeEach(() => {
  enviadas = [];
  servidor = () => Response.json({ success: true });
  window._tesmorBridgeFetchInstalled = false;
  vi.stubGlobal('fetch', async (direccion: string, opciones: RequestInit = {}) => {
    const cabeceras = [...new Headers(opciones.headers)].map(([nombre, valor]) => [nombre.toLowerCase(), valor]);
    const enviada = { direccion, opciones, cabeceras: Object.fromEntries(cabeceras) };
    enviadas.push(enviada);
    return servidor(enviada);
  });
});

const ORDENES = {
  'the bridge around the utilities': [instalarInterceptorComun, installFetchInterceptor],
  'the utilities around the bridge': [installFetchInterceptor, instalarInterceptorComun],
};

describe.each(Object.entries(ORDENES))('with %s', (_, instaladores) => {
  const instalar = () => {
    for (const instalador of instaladores) instalador();
  };

  test.each([
    ['/admin/alumnos.html', '1', TODOS, 'admin', 'Bearer personal'],
    ['/admin/tutores.html', 'profesor', { tesmor_token: 'ultimo' }, 'admin', undefined],
    ['/profesor/pase-lista.html', '2', TODOS, 'profesor', 'Bearer profesor'],
    ['/alumnos/login.html', '', { tesmor_access_token: 'Bearer acceso' }, 'alumno', 'Bearer acceso'],
    ['/tutor/dashboard.html', 'tutor', { tesmor_token: 'ultimo' }, 'tutor', undefined],
    ['/index.html', 'Docente', TODOS, 'profesor', 'Bearer profesor'],
    ['/index.html', 'alumno', TODOS, 'alumno', 'Bearer alumno'],
    ['/index.html', '2', TODOS, undefined, 'Bearer ultimo'],
  ])('%s, last signed in as "%s", speaks as its own portal', async (pagina, rol, tokens, portal, bearer) => {
    abrirPagina(`https://secundaria7.tesmor.example${pagina}`, { ...tokens, tesmor_user_role: rol });
    instalar();
    await fetch('/api/user');
    expect(enviadas[0]?.cabeceras).toMatchObject({ accept: 'application/json', 'x-tenant-id': 'orvic318' });
    expect(enviadas[0]?.cabeceras['x-portal-role']).toBe(portal);
    expect(enviadas[0]?.cabeceras.authorization).toBe(bearer);
  });

  test.each([
    '/api/v2/auth/personal',
    '/api/login/unified/verify-otp',
    '/api/auth/webauthn/login/opciones',
    '/api/auth/recover/solicitar',
  ])('%s says nothing of who used the device before', async (direccion) => {
    abrirPagina('https://secundaria7.tesmor.example/index.html', { ...TODOS, tesmor_user_role: 'alumno' });
    instalar();
    await fetch(direccion, { method: 'POST' });
    expect(Object.keys(enviadas[0]?.cabeceras ?? {}).sort()).toEqual(['accept', 'idempotency-key', 'x-tenant-id']);
  });

  test.each([
    '//otro.example/api/x',
    '/\\otro.example/api/x',
    'https://secundaria7.tesmor.example.otro.example/api/x',
    'https://secundaria7.tesmor.example:444/api/x',
    'data:text/plain,/api/',
  ])('%s learns nothing of who asks', async (direccion) => {
    abrirPagina('https://secundaria7.tesmor.example/admin/alumnos.html', TODOS);
    instalar();
    await fetch(direccion);
    expect(Object.keys(enviadas[0]?.cabeceras ?? {})).toEqual(['accept']);
    expect(enviadas[0]?.opciones.credentials).toBeUndefined();
  });

  test('a page opened from a file keeps its session to itself', async () => {
    abrirPagina('file:///admin/alumnos.html', TODOS);
    instalar();
    await fetch('datos.json');
    expect(enviadas[0]?.cabeceras).toEqual({});
  });

  test('what a screen says itself holds, in any letter case', async () => {
    abrirPagina('https://secundaria7.tesmor.example/profesor/alumnos.html', TODOS);
    instalar();
    await fetch('/api/x', { headers: { authorization: 'Bearer propio', 'x-tenant-id': 'otra' } });
    expect(enviadas[0]?.cabeceras).toMatchObject({ authorization: 'Bearer propio', 'x-tenant-id': 'otra' });
  });

  test('a stored school that no header can carry does not stop the request', async () => {
    abrirPagina('https://secundaria7.tesmor.example/admin/alumnos.html', { tesmor_tenant_id: 'orvic\n318 ñ€' });
    instalar();
    await fetch('/api/x');
    expect(enviadas[0]?.cabeceras).not.toHaveProperty('x-tenant-id');
    expect(getAuthHeaders()).not.toHaveProperty('X-Tenant-ID');
  });

  test('inside the phone app requests go to the hub, with cookies and the app named', async () => {
    abrirPagina('https://localhost/alumnos/dashboard.html', TODOS);
    enElTelefono();
    instalar();
    await fetch(new Request('https://localhost/api/alumno/dashboard', { method: 'POST', body: '{"a":1}' }));
    const [{ direccion, opciones, cabeceras } = {} as Enviada] = enviadas;
    expect(direccion).toBe(`${ORIGEN_CENTRAL}/api/alumno/dashboard`);
    expect(opciones).toMatchObject({ method: 'POST', credentials: 'include' });
    expect(await new Response(opciones.body).text()).toBe('{"a":1}');
    expect(cabeceras).toMatchObject({ authorization: 'Bearer alumno', 'x-client-platform': 'tesmor-movil' });
    expect(cabeceras).not.toHaveProperty('idempotency-key'); // another origin may refuse it
  });
});

test('headers for a screen replace its own of the same name', () => {
  abrirPagina('https://secundaria7.tesmor.example/tutor/clases.html', { ...TODOS, tenant_id: 'copia' });
  expect(getAuthHeaders({ 'x-portal-role': 'admin', 'content-type': 'text/plain', Otra: 'sí' })).toEqual({
    'content-type': 'text/plain',
    Otra: 'sí',
    Authorization: 'Bearer tutor',
    'X-Portal-Role': 'tutor',
    'X-Tenant-ID': 'copia',
  });
});

describe('an expired session', () => {
  const RENOVAR = `${ORIGEN_CENTRAL}/api/v2/auth/refresh`;
  const renovaciones = () => enviadas.filter(({ direccion }) => direccion === RENOVAR);

  beforeEach(() => {
    abrirPagina('https://localhost/profesor/dashboard.html', {
      tesmor_profesor_token: 'viejo',
      tesmor_refresh_token: 'renovar-1',
      tesmor_user_role: 'profesor',
    });
    enElTelefono();
    let vigente = 'nuevo-0';
    let renovable = 'renovar-1';
    servidor = ({ direccion, cabeceras, opciones }) => {
      if (direccion !== RENOVAR) {
        return new Response(null, { status: cabeceras.authorization === `Bearer ${vigente}` ? 200 : 401 });
      }
      if (JSON.parse(String(opciones.body)).refreshToken !== renovable) return new Response(null, { status: 401 });
      vigente = `nuevo-${renovaciones().length}`;
      renovable = `renovar-${renovaciones().length + 1}`;
      return Response.json({ success: true, accessToken: vigente, refreshToken: renovable });
    };
    instalarInterceptorComun();
  });

  test('is renewed once for all the requests that it stopped', async () => {
    let soltar = () => {};
    const lenta = new Promise<void>((resolver) => {
      soltar = resolver;
    });
    const responder = servidor;
    servidor = async (enviada) => {
      const respuesta = await responder(enviada);
      if (enviada.direccion.endsWith('/lenta') && respuesta.status === 401) await lenta;
      return respuesta;
    };
    const tardia = fetch('/api/lenta');
    const juntas = await Promise.all([fetch('/api/a'), fetch('/api/b', { method: 'POST', body: 'x' })]);
    soltar();
    expect([...juntas, await tardia].map(({ status }) => status)).toEqual([200, 200, 200]);
    expect(renovaciones()).toHaveLength(1);
    expect(enviadas.at(-1)?.cabeceras.authorization).toBe('Bearer nuevo-1');
    expect(localStorage.tesmor_refresh_token).toBe('renovar-2');
  });

  test('whose renewal never ends keeps nobody longer than they would wait, and serves whoever comes later', async () => {
    let soltar = () => {};
    const lenta = new Promise<void>((resolver) => {
      soltar = resolver;
    });
    const responder = servidor;
    servidor = async (enviada) => {
      if (enviada.direccion === RENOVAR) await lenta;
      return responder(enviada);
    };
    const paciencia = new AbortController();
    const pedida = fetch('/api/a', { signal: paciencia.signal });
    await vi.waitFor(() => expect(renovaciones()).toHaveLength(1));
    paciencia.abort(new Error('15 s'));
    await expect(pedida).rejects.toThrow('15 s');
    soltar();
    expect((await fetch('/api/b')).status).toBe(200);
    expect(renovaciones()).toHaveLength(1);
  });

  test('that cannot be renewed leaves the refusal to the screen', async () => {
    localStorage.tesmor_refresh_token = 'usado';
    expect((await fetch('/api/a')).status).toBe(401);
    expect(enviadas.filter(({ direccion }) => direccion.endsWith('/api/a'))).toHaveLength(1);
    expect(localStorage.tesmor_profesor_token).toBe('viejo');
  });

  test.each(['/api/auth-profesor/verify', '/api/login/unified', 'https://otro.example/api/x'])(
    'is no reason to ask %s twice',
    async (direccion) => {
      expect((await fetch(direccion)).status).toBe(401);
      expect(enviadas).toHaveLength(1);
    },
  );

  test('is never renewed in a browser', async () => {
    abrirPagina('https://secundaria7.tesmor.example/profesor/dashboard.html', { tesmor_refresh_token: 'renovar-1' });
    expect((await fetch('/api/a')).status).toBe(401);
    expect(enviadas).toHaveLength(1);
  });
});
