import { expect, test, vi } from 'vitest';
import { borrarCopiasAnteriores, precargar } from './copias';

const GUION = '/v/0eefdb58cb/js/login.js';
const pagina = (guion: string) => `<script src="${guion}"></script>`;

test('the worker keeps no page that the server has yet to replace, and no file that it has yet to get', async () => {
  const servidos = new Map([
    ['/index.html', pagina(GUION)],
    ['/registro.html', pagina('/v/1111111111/js/login.js')],
  ]);
  vi.stubGlobal('fetch', async ({ url }: Request) => {
    const contenido = servidos.get(new URL(url).pathname);
    return new Response(contenido, { status: contenido ? 200 : 404 });
  });
  const guardadas = new Map<string, Response>();
  const copia = {
    keys: async () => [...guardadas.keys()].map((ruta) => new Request(new URL(ruta, location.origin))),
    put: async (ruta: string, respuesta: Response) => void guardadas.set(ruta, respuesta),
  };
  vi.stubGlobal('caches', { keys: async () => ['prueba'], open: async () => copia });
  vi.stubGlobal('clients', { matchAll: async () => [] });
  vi.spyOn(console, 'warn').mockReturnValue();

  await precargar();
  expect([...guardadas.keys()]).toEqual([]);
  servidos.set(GUION, 'login');
  await precargar();
  expect([...guardadas.keys()]).toEqual([GUION, '/index.html']);
  servidos.set('/registro.html', pagina(GUION));
  await precargar();
  expect([...guardadas.keys()]).toEqual([GUION, '/index.html', '/registro.html']);
});

test('the worker drops earlier releases, but not while a newer one arrives', async () => {
  const copias = new Set(['tesmor-pwa-otra', 'tesmor-velmar-shell-v1']);
  const completa = {
    keys: async () =>
      ['/index.html', '/registro.html', GUION].map((ruta) => new Request(new URL(ruta, location.origin))),
  };
  vi.stubGlobal('caches', {
    keys: async () => [...copias],
    open: async () => completa,
    delete: async (nombre: string) => copias.delete(nombre),
  });
  vi.stubGlobal('clients', { matchAll: async () => [] });
  for (const llega of ['installing', 'waiting']) {
    vi.stubGlobal('registration', { [llega]: {} });
    await borrarCopiasAnteriores();
    expect(copias.size).toBe(2);
  }
  vi.stubGlobal('registration', {});
  await borrarCopiasAnteriores();
  expect([...copias]).toEqual(['tesmor-velmar-shell-v1']);
});
