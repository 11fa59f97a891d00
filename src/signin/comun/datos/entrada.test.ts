import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { pedirEntrada } from './entrada';

beforeEach(() => abrirPagina('https://tolmera.tesmor.example/index.html', { tesmor_tenant_id: 'orvic318' }));

const CUERPO = { identifier: 'a' };
const PRIMERA = { portal: 'tutor', cuerpo: CUERPO };
const SEGUNDA = { cuerpo: CUERPO, estados: [404, 502, 503], sinRespuesta: true };

/** Makes a server that answers with these statuses in turn; 0 is no answer at all, and 500 one without a word. */
function contestar(...estados: number[]) {
  const servidor = vi.fn(async (_ruta: string, _opciones: RequestInit) => {
    const status = estados.shift();
    if (!status) throw new TypeError('Failed to fetch');
    if (status === 500) return Response.json({ success: false }, { status });
    if (status > 500) return new Response('<h1>Error</h1>', { status });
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
  [[504], 'Error del servidor. Status: 504', ['/api/v2/auth/tutor']],
  [[200], 'Error del servidor. Status: 200', ['/api/v2/auth/tutor']],
])('after %j the person gets %s', async (estados, fin, rutas) => {
  for (const salida of ['warn', 'error'] as const) vi.spyOn(console, salida).mockReturnValue();
  const servidor = contestar(...estados);
  const contestado = await pedirEntrada(PRIMERA, SEGUNDA).then(
    ({ datos }) => datos.message,
    (error) => error.message,
  );
  expect(contestado).toBe(fin);
  expect(servidor.mock.calls.map(([ruta]) => ruta)).toEqual(rutas);
  expect(servidor.mock.calls[0]?.[1].headers).toMatchObject({ 'X-Tenant-ID': 'tolmera' });
});
