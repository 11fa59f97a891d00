import { isOldCache } from './old-caches';

/** Written by the build: the files that the pages load, and a version that changes with any of them. */
declare const BUILT: { version: string; assets: string[] };

export const VELMAR_SW_VERSION = `tesmor-velmar-sw-v2.2.0-${BUILT.version}`;
export const APP_SHELL_CACHE = 'tesmor-velmar-shell-v2.2.0';
export const STATIC_ASSETS_CACHE = 'tesmor-velmar-assets-v2.2.0';
export const API_DATA_CACHE = 'tesmor-velmar-api-v2.2.0';
const VALID_CACHES = [VELMAR_SW_VERSION, APP_SHELL_CACHE, STATIC_ASSETS_CACHE, API_DATA_CACHE];

export const BRAND_PICTURES = [
  './Logo_Velmar.png',
  './Isologo_Velmar.png',
  './icono_velmar.png',
  './icon-192.png',
  './icon-512.png',
  './icon-maskable-512.png',
  './apple-touch-icon.png',
  './favicon-32x32.png',
  './favicon.ico',
];

const CORE_ASSETS = [
  './',
  './index.html',
  './manifest.json',
  ...BRAND_PICTURES,
  './aviso-privacidad.html',
  './privacidad.html',
  './terminos-condiciones.html',
  './terminos.html',
];

/** Copies an answer as if it hadn't been redirected: browsers open no page from one that was. */
const asFresh = (answer: Response) =>
  answer.redirected
    ? new Response(answer.body, { status: answer.status, statusText: answer.statusText, headers: answer.headers })
    : answer;

export async function keepCopy(name: string, key: RequestInfo, answer: Response): Promise<void> {
  try {
    await (await caches.open(name)).put(key, asFresh(answer));
  } catch (error) {
    console.warn('[Velmar] No se pudo guardar la copia de', answer.url, error);
  }
}

async function precache(address: string, cache: RequestCache): Promise<boolean> {
  const answer = await fetch(new Request(address, { cache })).catch(() => undefined);
  if (answer?.ok) await keepCopy(APP_SHELL_CACHE, address, answer);
  return answer?.ok ?? false;
}

/** Fetches the app's files ahead, its pages last: if the line breaks, the earlier version stays whole. */
export async function precacheShell(): Promise<void> {
  const assets = await Promise.all(BUILT.assets.map((address) => precache(address, 'default')));
  if (assets.every(Boolean)) await Promise.all(CORE_ASSETS.map((address) => precache(address, 'reload')));
}

export async function deleteOldCaches(): Promise<void> {
  const names = await caches.keys();
  const isOld = (name: string) =>
    isOldCache(name) || (name.startsWith('tesmor-velmar-') && !VALID_CACHES.includes(name));
  await Promise.all(names.filter(isOld).map((name) => caches.delete(name)));
}

/** Deletes files of earlier versions, and the pages that load them, once this version is there whole. */
export async function deleteStaleFiles(): Promise<void> {
  const shell = await caches.open(APP_SHELL_CACHE);
  const assets = await Promise.all(BUILT.assets.map((address) => shell.match(address)));
  if (!assets.every(Boolean)) return;
  const valid = new Set([...CORE_ASSETS, ...BUILT.assets].map((address) => new URL(address, location.href).href));
  const isStale = ({ url }: Request) => !valid.has(url) && /\/assets\/|\.html$|\/(\?.*)?$/.test(url);
  for (const cache of [shell, await caches.open(STATIC_ASSETS_CACHE)])
    await Promise.all((await cache.keys()).filter(isStale).map((request) => cache.delete(request)));
}
