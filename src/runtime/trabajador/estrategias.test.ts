import { expect, test, vi } from 'vitest';
import { guardarCopia } from './copias';
import { estrategiaDe, responder } from './estrategias';

const propia = (ruta: string) => new URL(ruta, location.origin).href;

test.each([
  ['/profesor/pase-lista.html?id=3', 'red', 503],
  ['/components/sidebar-profesor.html', 'red', 503],
  ['/js/tesmor-utils.js?v=20260922', 'red', 408],
  ['/v/0eefdb58cb/js/tesmor-utils.js', 'copia', 408],
  ['/js/admin/alumnos.js', 'red', 503],
  ['/IMG/LOGO.png', 'copia', 408],
  ['/manifest.webmanifest', 'copia', 408],
  ['https://portal.tesmor.example/IMG/LOGO.png', 'copia', 408],
])('%s asks the %s first and ends in a %i', (ruta, primero, status) => {
  const estrategia = estrategiaDe({ method: 'GET', url: propia(ruta) });
  expect(estrategia?.primero).toBe(primero);
  expect(estrategia?.sinRespuesta().status).toBe(status);
});

test.each([
  ['GET', '/api/user'],
  ['GET', '/movil/api/user.json'],
  ['GET', '/velmar/index.html'],
  ['GET', '/verificar-certificado?folio=TESMOR-2026-50H-00004'],
  ['GET', '/v1/create-qr-code/?size=120x120&data=x'],
  ['POST', '/index.html'],
  ['GET', 'https://otro.example/foto.png'],
  ['GET', 'https://otrotesmor.example/foto.png'],
  ['GET', 'chrome-extension://abc/foto.png'],
])('%s %s is left to the network', (method, ruta) => {
  expect(estrategiaDe({ method, url: propia(ruta) })).toBeNull();
});

test('a picture in a new version comes from the network, and from an older copy where there is none', async () => {
  const peticion = new Request(propia('/v/2222222222/IMG/iconos.svg'));
  const vieja = new Request(propia('/v/1111111111/IMG/iconos.svg'));
  const match = async (pedida: unknown) => (pedida === vieja ? new Response('v1') : undefined);
  const cache = { match, keys: async () => [vieja], put: async () => {} };
  vi.stubGlobal('caches', { open: async () => cache, match, keys: async () => [] });
  const pedir = async () => {
    const estrategia = estrategiaDe(peticion);
    return estrategia && (await responder(peticion, estrategia, () => {})).text();
  };
  vi.stubGlobal('fetch', async () => new Response('v2'));
  expect(await pedir()).toBe('v2');
  vi.stubGlobal('fetch', async () => Promise.reject(new TypeError('network')));
  expect(await pedir()).toBe('v1');
});

test.each([
  ['/profesor/pase-lista.html', 3000],
  ['/v/0eefdb58cb/js/login.js', 0],
])('where no answer comes, %s of an earlier release opens after %i ms', async (ruta, ms) => {
  vi.useFakeTimers();
  const deAntes = async (direccion: string) => (direccion === propia(ruta) ? new Response('de antes') : undefined);
  vi.stubGlobal('caches', { open: async () => ({ match: async () => undefined }), match: deAntes });
  vi.stubGlobal('fetch', () => new Promise(() => {}));
  const peticion = new Request(propia(ruta));
  const estrategia = estrategiaDe(peticion);
  const leer = vi.fn();
  if (estrategia)
    void responder(peticion, estrategia, () => {}).then(async (respuesta) => leer(await respuesta.text()));
  await vi.advanceTimersByTimeAsync(ms);
  expect(leer).toHaveBeenCalledWith('de antes');
});

test.each([
  ['/v/0eefdb58cb/js/login.js', async () => new Response('de la red'), 200],
  ['/v/0eefdb58cb/js/login.js', async () => Promise.reject(new TypeError('network')), 408],
  ['/profesor/pase-lista.html', async () => new Response('502', { status: 502 }), 502],
])('where the cache can not be opened, %s comes from the network alone', async (ruta, red, status) => {
  const noAbre = async () => Promise.reject(new DOMException('Unexpected internal error', 'UnknownError'));
  vi.stubGlobal('caches', { open: noAbre, match: noAbre, keys: noAbre });
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('fetch', red);
  const peticion = new Request(propia(ruta));
  const estrategia = estrategiaDe(peticion);
  expect((estrategia && (await responder(peticion, estrategia, () => {})))?.status).toBe(status);
});

test.each([
  ['does not answer', () => new Promise<Response>(() => {}), 'copia'],
  ['is away behind its gateway', async () => new Response('502', { status: 502 }), 'copia'],
  ['refuses', async () => new Response('404', { status: 404 }), '404'],
])('a visited page opens when the server %s: %3$s', async (_, servidor, texto) => {
  vi.useFakeTimers();
  const match = vi.fn(async (direccion: string) => new Response(direccion.endsWith('.html') ? 'copia' : 'otra'));
  vi.stubGlobal('caches', { open: async () => ({ match }) });
  vi.stubGlobal('fetch', servidor);
  const peticion = new Request(propia('/profesor/pase-lista.html?id=3'));
  const estrategia = estrategiaDe(peticion);
  const respuesta = estrategia && responder(peticion, estrategia, () => {});
  await vi.advanceTimersByTimeAsync(3000);
  expect(await (await respuesta)?.text()).toBe(texto);
});

test.each([
  ['/profesor/bitacora.html?nombre=Ana', '/profesor/bitacora.html'],
  ['/js/login.js?v=2', '/js/login.js?v=2'],
])('the copy of %s is kept as %s', async (ruta, guardada) => {
  const put = vi.fn();
  vi.stubGlobal('caches', { open: async () => ({ put }), match: async () => undefined });
  await guardarCopia(new Request(propia(ruta)), new Response());
  expect(put).toHaveBeenCalledExactlyOnceWith(propia(guardada), expect.anything());
});
