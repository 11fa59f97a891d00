import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { destinoPermitido } from './destino-permitido';
import { detectEnvironment, getCurrentTenantId, isMobileAppEnvironment } from './institucion/entorno';
import { pedir, pedirConRespaldo } from './peticion';

beforeEach(() => abrirPagina('https://tolmera.tesmor.example/index.html', { tesmor_tenant_id: 'orvic318' }));

const CUERPO = { identifier: 'a' };
const RESPALDO = { ruta: '/api/login/unified', cuerpo: CUERPO, estados: [404, 502, 503], sinRespuesta: true };

/** Answers with these statuses in turn; 0 is no answer at all. */
function contestar(...estados: number[]) {
  const servidor = vi.fn(async (_ruta: string, _opciones: RequestInit) => {
    const status = estados.shift();
    if (!status) throw new TypeError('Failed to fetch');
    if (status === 500) return new Response('<h1>Error</h1>', { status });
    return Response.json(status === 200 ? null : { message: 'No' }, { status });
  });
  vi.stubGlobal('fetch', servidor);
  return servidor;
}

test.each([
  [[401], 'No', ['/api/v2/auth/tutor']],
  [[503, 401], 'No', ['/api/v2/auth/tutor', '/api/login/unified']],
  [[0, 404], 'No', ['/api/v2/auth/tutor', '/api/login/unified']],
  [[0, 0], 'No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.', expect.anything()],
  [[500], 'Error del servidor. Status: 500', ['/api/v2/auth/tutor']],
  [[200], 'Error del servidor. Status: 200', ['/api/v2/auth/tutor']],
])('after %j the person gets %s', async (estados, fin, rutas) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const servidor = contestar(...estados);
  const contestado = await pedirConRespaldo(['/api/v2/auth/tutor', CUERPO], RESPALDO).then(
    ({ datos }) => datos.message,
    (error) => error.message,
  );
  expect(contestado).toBe(fin);
  expect(servidor.mock.calls.map(([ruta]) => ruta)).toEqual(rutas);
  expect(servidor.mock.calls[0]?.[1].headers).toMatchObject({ 'X-Tenant-ID': 'tolmera' });
});

test('a line that brings no answer keeps nobody waiting for ever', async () => {
  const plazo = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort());
  vi.stubGlobal('fetch', (_: string, { signal }: RequestInit) =>
    signal?.aborted ? Promise.reject(signal.reason) : new Promise(() => {}),
  );
  await expect(pedir('/api/auth/recover/solicitar')).rejects.toThrow('No hay conexión con el servidor.');
  expect(plazo).toHaveBeenCalledOnce();
});

test.each([
  ['https://tolmera.tesmor.example/?mode=app', 'tolmera', false, true],
  ['https://portal.tesmor.example/', 'orvic318', true, false],
  ['https://movil.tesmor.example/', 'orvic318', true, true],
  ['http://localhost:8090/', 'orvic318', true, false],
  ['http://192.168.1.20/?app=true', 'orvic318', true, true],
  ['https://www.tesmor.example/', 'orvic318', false, false],
  ['https://tesmor.example/', 'orvic318', false, false],
])('%s signs in at %s', (direccion, institucion, eligeEnAparato, esApp) => {
  abrirPagina(direccion, { tenant_id: ' ORVIC318 ' });
  expect(getCurrentTenantId()).toBe(institucion);
  expect(detectEnvironment().isMobileApp).toBe(eligeEnAparato);
  expect(isMobileAppEnvironment()).toBe(esApp);
});

test.each([
  ['/tutor/pagos.html', 'https://tolmera.tesmor.example/tutor/pagos.html'],
  ['https://portal.tesmor.example/x', 'https://portal.tesmor.example/x'],
  ['//otro.example/x', '/siNo'],
  ['https://tesmor.example.otro.example/', '/siNo'],
  ['javascript:alert(1)', '/siNo'],
  ['https://', '/siNo'],
  [undefined, '/siNo'],
])('the server may send people to %s: they go to %s', (direccion, destino) => {
  expect(destinoPermitido(direccion, '/siNo')).toBe(destino);
});
