import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, notificaciones } from '../../../../runtime/pagina-de-prueba';
import { apiRequest } from './api-request';
import { pedirConAvisos } from './peticion';

const servidor = vi.fn<(direccion: string, opciones: RequestInit) => Promise<Response>>();

beforeEach(() => {
  abrirPagina('https://tolmera.tesmor.example/admin/cobranza/cargos.html', {
    token: 'abc',
    tesmor_tenant_id: 'tolmera',
  });
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockReturnValue();
  vi.stubGlobal('fetch', servidor.mockReset());
});

const json = (cuerpo: unknown, status: number) => Response.json(cuerpo, { status });
const HASTA_LUEGO = 'Tu sesión ha expirado. Serás redirigido al login.';
const ESPERA = 'Demasiadas solicitudes. Intenta de nuevo en unos segundos.';
const SIN_PERMISO = 'No tienes permisos para esta operación';

test.each([
  [
    'an ended session',
    () => json({ message: 'Token inválido' }, 401),
    HASTA_LUEGO,
    'Sesión expirada',
    'Sesión expirada',
  ],
  [
    'a missing right',
    () => json({ message: 'Prohibido' }, 403),
    SIN_PERMISO,
    'Permisos insuficientes',
    'Permisos insuficientes',
  ],
  ['too many requests', () => json({ message: 'Espera 5 s' }, 429), 'Espera 5 s', 'Espera 5 s', 'Espera 5 s'],
  ['too many, without a word', () => json({}, 429), ESPERA, 'Rate limit excedido', 'Rate limit excedido'],
  [
    'too many, in plain text',
    () => new Response('Too many requests', { status: 429 }),
    ESPERA,
    'Rate limit excedido',
    'Rate limit excedido',
  ],
  [
    'a refusal',
    () => json({ success: false, message: 'Código repetido' }, 409),
    '',
    'Código repetido',
    { success: false, message: 'Código repetido' },
  ],
  ['a fault', () => json({}, 500), '', 'No se pudo', 'Error 500'],
])('%s', async (_, respuesta, avisado, dicho, publicado) => {
  servidor.mockImplementation(async () => respuesta());
  const esperados = avisado ? [avisado] : [];
  await expect(pedirConAvisos('/api/cobranza/x', { siSeNiega: 'No se pudo' })).rejects.toThrow(dicho);
  expect(notificaciones()).toEqual(esperados);
  expect(localStorage.getItem('token')).toBe(avisado === HASTA_LUEGO ? null : 'abc');
  document.querySelector('.tesmor-toasts')?.remove();
  expect(await apiRequest('/x').catch((error) => error.message)).toEqual(publicado);
  expect(notificaciones()).toEqual(esperados);
});

test('scripts from elsewhere ask with the token of these pages and a content type, whatever they say themselves', async () => {
  servidor.mockResolvedValue(json({ success: true, data: [1] }, 200));
  expect(await apiRequest('/conceptos', { headers: { authorization: 'otro', 'X-Propia': '1' } })).toEqual({
    success: true,
    data: [1],
  });
  const [direccion, opciones] = servidor.mock.lastCall ?? [];
  expect(direccion).toBe('/api/cobranza/conceptos');
  const cabeceras = new Headers(opciones?.headers);
  expect(['authorization', 'content-type', 'x-propia'].map((una) => cabeceras.get(una))).toEqual([
    'Bearer abc',
    'application/json',
    '1',
  ]);
});
