import { API_DATA_CACHE, APP_SHELL_CACHE, BRAND_PICTURES, keepCopy, STATIC_ASSETS_CACHE } from './copies';

const API_PATIENCE_MS = 15_000;
const PAGE_PATIENCE_MS = 6000;

/** Keeps the worker awake until a task has ended. */
type InBackground = (task: Promise<unknown>) => void;
type Handler = (request: Request, inBackground: InBackground) => Promise<Response>;

/** Gives up where no answer begins in time; one that has begun may take longer. */
async function fetchWithTimeout(request: Request, milliseconds: number): Promise<Response> {
  const patience = new AbortController();
  const timer = setTimeout(() => patience.abort(), milliseconds);
  try {
    return await fetch(request, { signal: patience.signal });
  } finally {
    clearTimeout(timer);
  }
}

let wipes = 0;

/** Deletes the copies of answers. Those that are still on their way to whoever leaves aren't kept either. */
export function clearApiCache(): Promise<boolean> {
  wipes++;
  return caches.delete(API_DATA_CACHE);
}

/** Tells whether no copy may answer: who somebody is, and what they accepted, only the server says. */
const shouldBypassApiCache = (path: string) => /\/api\/(v1\/)?velmar\/(auth|terminos)\//i.test(path);

async function askApi(request: Request, inBackground: InBackground): Promise<Response> {
  const wipesBefore = wipes;
  const answer = await fetchWithTimeout(request, API_PATIENCE_MS);
  if (answer.status === 401) inBackground(clearApiCache());
  if (answer.ok && wipes === wipesBefore) inBackground(keepCopy(API_DATA_CACHE, request, answer.clone()));
  return answer;
}

function unreachable(): Response {
  const offline = !navigator.onLine;
  const message = offline
    ? 'Modo sin conexión activo. Cargando desde almacenamiento local.'
    : 'El servidor tardó en responder. Usando datos locales.';
  return new Response(JSON.stringify({ success: false, offline, message }), {
    status: 503,
    headers: { 'Content-Type': 'application/json; charset=utf-8', 'X-Velmar-Offline-Cache': 'miss' },
  });
}

/** Finds the first copy that there is. A cache that fails, as on a full phone, answers like one that is empty. */
async function findCopy(cacheNames: string[], keys: RequestInfo[]): Promise<Response | undefined> {
  for (const name of cacheNames) {
    const cache = await caches.open(name).catch(() => undefined);
    for (const key of keys) {
      const copy = await cache?.match(key).catch(() => undefined);
      if (copy) return copy;
    }
  }
  return undefined;
}

async function handleApiGetRequest(request: Request, inBackground: InBackground): Promise<Response> {
  if (shouldBypassApiCache(new URL(request.url).pathname)) return fetch(request);
  const answer = navigator.onLine && (await askApi(request, inBackground).catch(() => undefined));
  if (answer) return answer;
  const copy = await findCopy([API_DATA_CACHE], [request]);
  if (!copy) return unreachable();
  const headers = new Headers(copy.headers);
  headers.set('X-Velmar-Offline-Cache', 'hit');
  return new Response(copy.body, { status: copy.status, statusText: copy.statusText, headers });
}

/** Tells whether an answer is the file itself: servers send a page in the place of a script that is gone. */
const hasValidAssetMime = (path: string, answer: Response) =>
  !/\.(m?js|css)$/.test(path) || !answer.headers.get('Content-Type')?.includes('text/html');

/** Finds a picture of the brand by its longest name: the isologo's ends like the logo's. */
function findBrandPicture(path: string): Promise<Response | undefined> {
  const [picture] = BRAND_PICTURES.map((address) => address.slice(2))
    .filter((name) => path.toLowerCase().endsWith(name.toLowerCase()))
    .sort((a, b) => b.length - a.length);
  return findCopy([APP_SHELL_CACHE], picture ? [`./${picture}`, `/${picture}`] : []);
}

async function handleStaticAssetRequest(request: Request, inBackground: InBackground): Promise<Response> {
  const { pathname } = new URL(request.url);
  const [asset] = pathname.match(/\/assets\/.*/) ?? [];
  const places = asset ? [`.${asset}`, asset, pathname] : [pathname];
  const copy = await findCopy([APP_SHELL_CACHE, STATIC_ASSETS_CACHE], [request, ...places]);
  const refreshed = fetch(request)
    .then((answer) => {
      if (answer.ok && hasValidAssetMime(pathname, answer)) {
        inBackground(keepCopy(STATIC_ASSETS_CACHE, request, answer.clone()));
        if (asset) inBackground(keepCopy(APP_SHELL_CACHE, `.${asset}`, answer.clone()));
      }
      return answer;
    })
    .catch(() => undefined);
  inBackground(refreshed);
  return (
    copy ??
    (await refreshed) ??
    (await findBrandPicture(pathname)) ??
    new Response(null, { status: 404, statusText: 'Offline Asset Not Cached' })
  );
}

const OFFLINE_PAGE = `<!doctype html>
<html lang="es">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Tesmor Velmar Offline</title>
<body style="display:grid;place-content:center;min-height:90vh;font-family:system-ui,sans-serif;text-align:center">
<h1>Tesmor Velmar - Modo sin conexión</h1>
<p>Reconectando...</p>
</body>
</html>`;

async function handleNavigationRequest(request: Request, inBackground: InBackground): Promise<Response> {
  const { pathname } = new URL(request.url);
  const answer = await fetchWithTimeout(request, PAGE_PATIENCE_MS).catch(() => undefined);
  if (answer?.ok) {
    inBackground(keepCopy(APP_SHELL_CACHE, request, answer.clone()));
    if (/^\/$|\/index\.html$/.test(pathname)) inBackground(keepCopy(APP_SHELL_CACHE, './index.html', answer.clone()));
    return answer;
  }
  if (answer?.type === 'opaqueredirect') return answer; // the browser goes there itself
  const copy = await findCopy([APP_SHELL_CACHE], [request, pathname, './index.html', '/index.html', './']);
  return copy ?? new Response(OFFLINE_PAGE, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
}

const isStaticAssetRequest = ({ destination }: Request, path: string) =>
  path.includes('/assets/') ||
  /\.(m?js|css|png|jpe?g|gif|svg|webp|ico|woff2?|ttf|eot)$/.test(path) ||
  ['style', 'script', 'image', 'font'].includes(destination);

/** Chooses who answers a request; `undefined` leaves it to the network. */
export function handlerFor(request: Request): Handler | undefined {
  const { protocol, pathname } = new URL(request.url);
  const path = pathname.toLowerCase();
  if (request.method !== 'GET' || !/^https?:$/.test(protocol)) return undefined;
  if (/\/(service-worker|sw)\.js$/.test(path)) return undefined; // the browser looks for its updates
  if (/^\/api\/(v1\/)?velmar\//.test(path)) return handleApiGetRequest;
  if (request.mode === 'navigate' || request.destination === 'document' || path.endsWith('.html'))
    return handleNavigationRequest;
  if (isStaticAssetRequest(request, path) || path.endsWith('manifest.json')) return handleStaticAssetRequest;
  return undefined;
}
