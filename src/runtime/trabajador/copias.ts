import { carpetaDe } from './carpeta';

declare const self: ServiceWorkerGlobalScope;

/** Written in by the build: what the pages in `precarga.ts` load, by folder, and a name that changes with any of it. */
declare const SIN_RED: { nombre: string; direcciones: Partial<Record<string, string[]>> };
const { nombre: CACHE, direcciones: PRECARGA } = SIN_RED;

/** Names the caches of earlier releases. Velmar keeps its own. */
const copiasAnteriores = async (): Promise<string[]> =>
  (await caches.keys()).filter((nombre) => nombre !== CACHE && !nombre.startsWith('tesmor-velmar-'));

const guardadasEn = async (nombre: string): Promise<string[]> =>
  (await (await caches.open(nombre)).keys()).map(({ url }) => url);

/**
 * Finds what the phone lacks of the portals that it uses: one of their pages is open, or an earlier release kept it.
 */
async function faltantes(): Promise<string[]> {
  const ventanas = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  const anteriores = await Promise.all((await copiasAnteriores()).map(guardadasEn));
  const usadas = [...ventanas.map(({ url }) => url), ...anteriores.flat()];
  const carpetas = new Set(['/', ...usadas.map((url) => carpetaDe(new URL(url).pathname))]);
  const direcciones = new Set([...carpetas].flatMap((carpeta) => PRECARGA[carpeta] ?? []));
  const guardadas = new Set(await guardadasEn(CACHE));
  return [...direcciones].filter((direccion) => !guardadas.has(new URL(direccion, location.origin).href));
}

/** Spares the line what the phone has: under the name of its content it is good, else the server says so. */
const frescura = (direccion: string) => (direccion.includes('?v=') ? 'default' : 'no-cache');

const esPagina = (direccion: string) => /(\/|\.html)$/.test(new URL(direccion, location.origin).pathname);

/** Keeps all that comes, and fails if something got lost on the way: the next visit goes on from there. */
async function guardarTodas(direcciones: string[]): Promise<void> {
  const copia = await caches.open(CACHE);
  const llegadas = direcciones.map((direccion) =>
    copia.add(new Request(direccion, { cache: frescura(direccion), priority: 'low' })),
  );
  await Promise.allSettled(llegadas);
  await Promise.all(llegadas);
}

async function traerFaltantes(): Promise<void> {
  try {
    const faltan = await faltantes();
    await guardarTodas(faltan.filter((direccion) => !esPagina(direccion)));
    await guardarTodas(faltan.filter(esPagina)); // without its scripts a page would open and answer nobody
  } catch (error) {
    console.warn('[Service Worker] Algunos recursos no se pudieron pre-cachear:', error);
  }
}

let ultima = Promise.resolve();

/** Fetches what the phone lacks. Pages that open at the same moment ask one after the other, so nothing comes twice. */
export function precargar(): Promise<void> {
  ultima = ultima.then(traerFaltantes);
  return ultima;
}

/** Drops earlier releases, once this one can stand in for them. */
export async function borrarCopiasAnteriores(): Promise<void> {
  const anteriores = await copiasAnteriores();
  if (!anteriores.length || (await faltantes()).length) return;
  await Promise.all(anteriores.map((nombre) => caches.delete(nombre)));
}

/** Gives the address for the copy. A page is the same under every query, and a query may name people. */
function direccionDe({ url }: Request): string {
  const direccion = new URL(url);
  if (esPagina(url)) direccion.search = '';
  return direccion.href;
}

export async function guardarCopia(peticion: Request, respuesta: Response): Promise<void> {
  try {
    await (await caches.open(CACHE)).put(direccionDe(peticion), respuesta);
  } catch (error) {
    console.warn('[Service Worker] No se pudo guardar la copia de', peticion.url, error);
  }
}

/** Finds the copy of this very address. Another query is another version of a file, but the same page. */
export const copiaExacta = async (peticion: Request): Promise<Response | undefined> =>
  (await caches.open(CACHE)).match(direccionDe(peticion));

/** Finds any copy: of this address, of an earlier release, whose pages need its scripts, or of another query. */
export const buscarCopia = async (peticion: Request): Promise<Response | undefined> =>
  (await copiaExacta(peticion)) ??
  (await caches.match(direccionDe(peticion))) ??
  (await (await caches.open(CACHE)).matchAll(peticion, { ignoreSearch: true })).at(-1) ??
  (await caches.match(peticion, { ignoreSearch: true }));
