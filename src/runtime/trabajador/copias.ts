import { sinVersion, tieneVersion } from '../version-de-archivo';
import { carpetaDe } from './carpeta';

declare const self: ServiceWorkerGlobalScope;

/**
 * The service worker's cache. The build writes in what the pages in `precarga.ts` load, by folder, and a name that
 * changes with any of it.
 */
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

/** Spares the line what the phone has: under a version's own address it is good, else the server says so. */
const frescura = (direccion: string) => (tieneVersion(direccion) ? 'default' : 'no-cache');

const esPagina = (direccion: string) => /(\/|\.html)$/.test(new URL(direccion, location.origin).pathname);

const VERSIONES = new Map(
  Object.values(PRECARGA).flatMap((direcciones = []) => direcciones.map((una) => [sinVersion(una), una])),
);

/** Tells whether a page asks for other versions of its files: the server has yet to get this release's. */
const esDeOtraEntrega = (marcado: string): boolean =>
  [...marcado.matchAll(/ (?:src|href)="(\/v\/[^"]+)"/g)].some(
    ([, pedida = '']) => (VERSIONES.get(sinVersion(pedida)) ?? pedida) !== pedida,
  );

async function traer(direccion: string): Promise<Response> {
  const respuesta = await fetch(new Request(direccion, { cache: frescura(direccion), priority: 'low' }));
  const sirve = respuesta.ok && !(esPagina(direccion) && esDeOtraEntrega(await respuesta.clone().text()));
  if (!sirve) throw new Error(`${direccion}: ${respuesta.status}`);
  return respuesta;
}

/** Keeps all that comes, and fails if something got lost on the way: the next visit goes on from there. */
async function guardarTodas(direcciones: string[]): Promise<void> {
  const copia = await caches.open(CACHE);
  const llegadas = direcciones.map(async (direccion) => copia.put(direccion, await traer(direccion)));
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

/**
 * Drops earlier releases, once this one can stand in for them. While a newer one arrives, its copies are among them.
 */
export async function borrarCopiasAnteriores(): Promise<void> {
  const anteriores = await copiasAnteriores();
  const { installing, waiting } = self.registration;
  if (!anteriores.length || installing || waiting || (await faltantes()).length) return;
  await Promise.all(anteriores.map((nombre) => caches.delete(nombre)));
}

/** Gives the address for the copy. A page is the same under every query, and a query may name people. */
function direccionDe({ url }: Request): string {
  const direccion = new URL(url);
  if (esPagina(url)) direccion.search = '';
  return direccion.href;
}

/** Tells whether a page is of this release, and the phone has all that this release's pages load. */
const tieneLoSuyo = async (pagina: Response): Promise<boolean> =>
  !esDeOtraEntrega(await pagina.text()) && (await faltantes()).length === 0;

/** Keeps an answer. A page takes an older one's place only with its scripts: else it would open and answer nobody. */
export async function guardarCopia(peticion: Request, respuesta: Response): Promise<void> {
  try {
    const direccion = direccionDe(peticion);
    if (esPagina(direccion) && (await caches.match(direccion)) && !(await tieneLoSuyo(respuesta.clone()))) return;
    await (await caches.open(CACHE)).put(direccion, respuesta);
  } catch (error) {
    console.warn('[Service Worker] No se pudo guardar la copia de', peticion.url, error);
  }
}

/** Finds the copy of this very address. An earlier release's pages stay with their scripts until this one is whole. */
export async function copiaExacta(peticion: Request): Promise<Response | undefined> {
  const direccion = direccionDe(peticion);
  return (await (await caches.open(CACHE)).match(direccion)) ?? caches.match(direccion);
}

const archivoDe = (url: string) => sinVersion(new URL(url).pathname);

/** Finds the copy of a file in whichever version this cache has it. */
async function otraVersion({ url }: Request, nombre: string): Promise<Response | undefined> {
  const copia = await caches.open(nombre);
  const hallada = (await copia.keys()).filter((guardada) => archivoDe(guardada.url) === archivoDe(url)).at(-1);
  return hallada && copia.match(hallada);
}

/** Finds a copy of this file in whichever version the phone has it. */
export async function copiaDeOtraVersion(peticion: Request): Promise<Response | undefined> {
  for (const nombre of [CACHE, ...(await copiasAnteriores())]) {
    const otra = await otraVersion(peticion, nombre);
    if (otra) return otra;
  }
  return undefined;
}
