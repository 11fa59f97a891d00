/** From the build: the addresses in `precarga.ts` as pages ask for them, and a name that changes with any of their files. */
declare const SIN_RED: { nombre: string; direcciones: string[] };
const { nombre: CACHE, direcciones: PRECARGA } = SIN_RED;

/** What the phone has need not come again over a bad line: under the name of its content it is good, else the server says so. */
const frescura = (direccion: string) => (direccion.includes('?v=') ? 'default' : 'no-cache');

export async function precargar(): Promise<void> {
  try {
    const cache = await caches.open(CACHE);
    await cache.addAll(
      PRECARGA.map((direccion) => new Request(direccion, { cache: frescura(direccion), priority: 'low' })),
    );
  } catch (error) {
    console.warn('[Service Worker] Algunos recursos no se pudieron pre-cachear:', error);
  }
}

/** Drops earlier releases, once this one can stand in for them. The companion app keeps its own caches. */
export async function borrarCopiasAnteriores(): Promise<void> {
  const actual = await caches.open(CACHE);
  const precargadas = await Promise.all(PRECARGA.map((direccion) => actual.match(direccion)));
  if (!precargadas.every(Boolean)) return;
  const sobrantes = (await caches.keys()).filter((nombre) => nombre !== CACHE && !nombre.startsWith('tesmor-velmar-'));
  await Promise.all(sobrantes.map((nombre) => caches.delete(nombre)));
}

/** A page is the same under every query, and a query may name people. */
function direccionDe({ url }: Request): string {
  const direccion = new URL(url);
  if (/(\/|\.html)$/.test(direccion.pathname)) direccion.search = '';
  return direccion.href;
}

export async function guardarCopia(peticion: Request, respuesta: Response): Promise<void> {
  try {
    await (await caches.open(CACHE)).put(direccionDe(peticion), respuesta);
  } catch (error) {
    console.warn('[Service Worker] No se pudo guardar la copia de', peticion.url, error);
  }
}

/** The copy of this very address. Another query is another version of a file, but the same page. */
export const copiaExacta = async (peticion: Request): Promise<Response | undefined> =>
  (await caches.open(CACHE)).match(direccionDe(peticion));

/** The copy of this very address; else the newest under another query; else one of an earlier release. */
export const buscarCopia = async (peticion: Request): Promise<Response | undefined> =>
  (await copiaExacta(peticion)) ??
  (await (await caches.open(CACHE)).matchAll(peticion, { ignoreSearch: true })).at(-1) ??
  (await caches.match(peticion, { ignoreSearch: true }));
