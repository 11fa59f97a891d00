import { expect, test, vi } from 'vitest';
import { borrarCopiasAnteriores, guardarCopia, precargar } from './copias';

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

test('a page takes the place of an older one only in this release, and once the phone has all of it', async () => {
  const direccion = new URL('/index.html', location.origin).href;
  const guardadas = new Map([['/registro.html', 'registro']]);
  const copia = {
    keys: async () => [...guardadas.keys()].map((ruta) => new Request(new URL(ruta, location.origin))),
    put: async (ruta: string, respuesta: Response) => void guardadas.set(ruta, await respuesta.text()),
  };
  vi.stubGlobal('caches', {
    keys: async () => ['prueba'],
    open: async () => copia,
    match: async () => new Response('anterior'),
  });
  vi.stubGlobal('clients', { matchAll: async () => [] });
  const llega = async (marcado: string) => {
    await guardarCopia(new Request(direccion), new Response(marcado));
    return guardadas.get(direccion);
  };
  expect(await llega(pagina(GUION))).toBeUndefined(); // its script has yet to come
  for (const ruta of [GUION, '/index.html']) guardadas.set(ruta, 'de esta entrega');
  expect(await llega(pagina('/v/1111111111/js/login.js'))).toBeUndefined();
  expect(await llega(pagina(GUION))).toBe(pagina(GUION));
});
