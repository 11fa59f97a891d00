import { beforeEach, expect, test, vi } from 'vitest';
import { clearApiCache, handlerFor } from './answers';
import { deleteStaleFiles, precacheShell } from './copies';

const WORKER = new URL('/velmar/service-worker.js', location.origin);
const absolute = (key: RequestInfo) => new URL(typeof key === 'string' ? key : key.url, WORKER).href;

/** Stands in for the browser's cache storage, as far as the worker uses it. */
function fakeCaches() {
  const stores = new Map<string, Map<string, Response>>();
  const open = async (name: string) => {
    const store = stores.get(name) ?? new Map<string, Response>();
    stores.set(name, store);
    return {
      match: async (key: RequestInfo) => store.get(absolute(key))?.clone(),
      put: async (key: RequestInfo, answer: Response) => void store.set(absolute(key), answer),
      delete: async (key: RequestInfo) => store.delete(absolute(key)),
      keys: async () => [...store.keys()].map((url) => new Request(url)),
    };
  };
  return { stores, open, delete: async (name: string) => stores.delete(name) };
}

let storage: ReturnType<typeof fakeCaches>;
beforeEach(() => {
  storage = fakeCaches();
  vi.stubGlobal('caches', storage);
  vi.stubGlobal('location', WORKER);
});

const SHELL = 'tesmor-velmar-shell-v2.2.0';
const API = 'tesmor-velmar-api-v2.2.0';
const keep = async (cache: string, address: string, text: string) =>
  (await storage.open(cache)).put(address, new Response(text));
const kept = (cache: string) => [...(storage.stores.get(cache)?.keys() ?? [])].map((url) => new URL(url).pathname);

/** Gives what a page gets, once everything that goes on behind the answer has ended. */
async function ask(address: string, init?: RequestInit): Promise<Response | undefined> {
  const tasks: Promise<unknown>[] = [];
  const request = new Request(absolute(address), init);
  const answer = await handlerFor(request)?.(request, (task) => tasks.push(task));
  for (const task of tasks) await task; // tasks add others
  return answer;
}

const network = (answer: (address: string) => Response | Promise<Response>) =>
  vi.stubGlobal('fetch', async (request: Request) => answer(new URL(absolute(request)).pathname));
const noNetwork = () => network(() => Promise.reject(new TypeError('network')));
const html = (text: string, status = 200) =>
  new Response(text, { status, headers: { 'Content-Type': 'text/html; charset=utf-8' } });

test('lists come from the copy when the network fails, and say so; whoever is refused or leaves takes the copies along', async () => {
  network(() => new Response('una'));
  expect(await (await ask('/api/velmar/tareas'))?.text()).toBe('una');
  noNetwork();
  const copy = await ask('/api/velmar/tareas');
  expect([await copy?.text(), copy?.headers.get('X-Velmar-Offline-Cache')]).toEqual(['una', 'hit']);
  network(() => new Response('', { status: 401 }));
  expect((await ask('/api/velmar/buzon'))?.status).toBe(401);
  expect(storage.stores.has(API)).toBe(false);
  network(async () => {
    await clearApiCache();
    return new Response('de quien se fue');
  });
  await ask('/api/velmar/tareas');
  expect(storage.stores.has(API)).toBe(false);
});

test.each([
  [true, 'El servidor tardó en responder. Usando datos locales.'],
  [false, 'Modo sin conexión activo. Cargando desde almacenamiento local.'],
])('without a copy the worker answers itself; the browser says online: %s', async (onLine, message) => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(onLine);
  noNetwork();
  const answer = await ask('/api/velmar/tareas');
  expect([answer?.status, await answer?.json()]).toEqual([503, { success: false, offline: !onLine, message }]);
});

test('a slow list gives way to its copy after 15 seconds', async () => {
  await keep(API, '/api/velmar/tareas', 'guardada');
  vi.useFakeTimers();
  vi.stubGlobal(
    'fetch',
    (_: Request, { signal }: RequestInit) =>
      new Promise((_, fail) => signal?.addEventListener('abort', () => fail(signal.reason))),
  );
  const answer = ask('/api/velmar/tareas');
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await (await answer)?.text()).toBe('guardada');
});

test('sessions and accepted terms never come from a copy', async () => {
  noNetwork();
  await keep(API, '/api/velmar/terminos/estado', 'guardada');
  await expect(ask('/api/velmar/terminos/estado')).rejects.toThrow('network');
});

test.each([
  ['POST', '/api/velmar/tareas'],
  ['GET', './service-worker.js'],
  ['GET', '/api/user'],
])('%s %s is left to the network', (method, address) => {
  expect(handlerFor(new Request(absolute(address), { method }))).toBeUndefined();
});

test('a page in the place of a script is not kept, and the copy goes on serving', async () => {
  await keep(SHELL, './assets/app-1.js', 'bueno');
  network(() => html('no existe'));
  expect(await (await ask('./assets/app-1.js'))?.text()).toBe('bueno');
  expect(await (await ask('./assets/app-1.js'))?.text()).toBe('bueno');
});

test('where no cache can be opened, the app comes from the network', async () => {
  vi.stubGlobal('caches', { open: async () => Promise.reject(new DOMException('Unexpected internal error')) });
  vi.spyOn(console, 'warn').mockReturnValue();
  network(() => new Response('de la red'));
  expect(await (await ask('./assets/app-1.js'))?.text()).toBe('de la red');
});

test('a picture of the brand is found from any folder, and the isologo is not the logo', async () => {
  await keep(SHELL, './Logo_Velmar.png', 'logo');
  await keep(SHELL, './Isologo_Velmar.png', 'isologo');
  noNetwork();
  expect(await (await ask('/otra/ISOLOGO_velmar.png'))?.text()).toBe('isologo');
  expect((await ask('/otra/foto.png'))?.status).toBe(404);
});

test('a page that fails on the server comes from its copy, else from the app’s', async () => {
  await keep(SHELL, './index.html', 'app');
  network(() => html('Error', 500));
  expect(await (await ask('./terminos.html'))?.text()).toBe('app');
  storage.stores.clear();
  expect(await (await ask('./terminos.html'))?.text()).toContain('Reconectando...');
});

test('a release that arrives in part leaves the earlier one whole; a whole one takes its place', async () => {
  await keep(SHELL, './index.html', 'anterior');
  await keep(SHELL, './?vista=agenda', 'anterior');
  await keep(SHELL, './assets/app-0.js', 'anterior');
  network((path) => (path.includes('/assets/') ? html('', 502) : html('nueva')));
  await precacheShell();
  await deleteStaleFiles();
  expect(kept(SHELL)).toEqual(['/velmar/index.html', '/velmar/', '/velmar/assets/app-0.js']);
  expect(await (await (await storage.open(SHELL)).match('./index.html'))?.text()).toBe('anterior');

  network(() => new Response('nueva'));
  await precacheShell();
  await deleteStaleFiles();
  expect(kept(SHELL)).toEqual(expect.arrayContaining(['/velmar/', '/velmar/index.html', '/velmar/assets/app-1.js']));
  expect([...(storage.stores.get(SHELL)?.keys() ?? [])].join()).not.toMatch(/app-0|vista/);
});
