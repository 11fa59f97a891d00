import { isNativeHost } from './direcciones/anfitrion';
import type { Eventos, NombreEvento } from './tipos/eventos';

const DIRECCION = '/api/v1/events/stream';
const ESPERA_PARA_INSISTIR = 5000;
/** Pause before a new try where the browser has given up: a gateway whose server begins anew answers with an error. */
const ESPERA_TRAS_RENDIRSE = 30_000;

/** Reactions by event. Any field of the data may be missing; unreadable data is `undefined`. */
type Reacciones = { [E in NombreEvento]?: (datos: Partial<Eventos[E]> | undefined) => void };

interface Opciones {
  /** Runs whenever the page begins to hear, also for the first time: what came before is on the server. */
  alOir?: () => void;
  /** Runs when the page hears again after it was hidden or cut off: what it missed is on the server. */
  alVolver?: () => void;
  /** Session of a page whose cookies may be gone. */
  token?: string;
  /** Opens a new connection soon after every failure. */
  insistir?: boolean;
  /** Lets one of the hidden pages that name the same turn go on listening. */
  turnoOculto?: string;
  /** Listens inside the phone and Windows apps too. */
  tambienEnApps?: boolean;
}

interface Oyente extends Opciones {
  reacciones: Reacciones;
}

declare global {
  interface Window {
    /** Open event streams by address. Every script has its own copy of this module, a page one stream. */
    _tesmorEventos?: Map<string, Conexion>;
  }
}

/** Subscribes to the server's live events, which come as server-sent events. Gives a function that ends it. */
export function escucharEventos(reacciones: Reacciones, opciones: Opciones = {}): () => void {
  if (typeof EventSource === 'undefined' || (isNativeHost() && !opciones.tambienEnApps)) return () => undefined;
  const direccion = opciones.token ? `${DIRECCION}?token=${encodeURIComponent(opciones.token)}` : DIRECCION;
  window._tesmorEventos ??= new Map();
  const conexion = window._tesmorEventos.get(direccion) ?? new Conexion(direccion);
  window._tesmorEventos.set(direccion, conexion);
  return conexion.agregar({ ...opciones, reacciones });
}

/** Tells whether events come now. The apps get none, nor does a browser that was closed since somebody signed in. */
export const seOyenEventos = (): boolean => [...(window._tesmorEventos?.values() ?? [])].some(({ oye }) => oye);

/** An event stream, let go while the page is hidden: a browser has six connections for all pages of a host. */
class Conexion {
  readonly #direccion: string;
  readonly #oyentes = new Set<Oyente>();
  #fuente?: EventSource;
  #reintento?: ReturnType<typeof setTimeout>;
  /** Aborted when the page is shown again. */
  #oculta?: AbortController;
  #seSolto = false;
  #seCorto = false;

  constructor(direccion: string) {
    this.#direccion = direccion;
    document.addEventListener('visibilitychange', () => (document.hidden ? this.#alOcultar() : this.#alMostrar()));
  }

  get oye(): boolean {
    return this.#fuente?.readyState === EventSource.OPEN;
  }

  agregar(oyente: Oyente): () => void {
    this.#oyentes.add(oyente);
    if (this.#fuente) this.#conectar(oyente, this.#fuente);
    else if (document.hidden) this.#alOcultar();
    else this.#abrir();
    return () => {
      this.#oyentes.delete(oyente);
      if (this.#oyentes.size === 0) this.#cerrar();
    };
  }

  #abrir() {
    if (this.#fuente || this.#oyentes.size === 0) return;
    try {
      this.#fuente = new EventSource(this.#direccion, { withCredentials: true });
    } catch (error) {
      console.warn('[SSE] No se pudo abrir la conexión en tiempo real:', error);
      return;
    }
    this.#fuente.addEventListener('open', () => {
      for (const oyente of this.#oyentes) oyente.alOir?.();
      if (this.#seCorto) this.#ponerAlDia();
    });
    this.#fuente.addEventListener('error', () => this.#alFallar());
    for (const oyente of this.#oyentes) this.#conectar(oyente, this.#fuente);
    if (this.#seSolto) this.#ponerAlDia();
  }

  #ponerAlDia() {
    this.#seSolto = false;
    this.#seCorto = false;
    for (const oyente of this.#oyentes) oyente.alVolver?.();
  }

  #cerrar() {
    clearTimeout(this.#reintento);
    this.#fuente?.close();
    this.#fuente = undefined;
  }

  #conectar(oyente: Oyente, fuente: EventSource) {
    for (const [nombre, reaccion] of Object.entries(oyente.reacciones))
      fuente.addEventListener(nombre, ({ data }: MessageEvent<string>) => {
        if (this.#oyentes.has(oyente)) reaccion(leerDatos(nombre, data));
      });
  }

  #alFallar() {
    console.warn('[SSE] Conexión en tiempo real interrumpida');
    this.#seCorto = true;
    const insiste = [...this.#oyentes].some(({ insistir }) => insistir);
    if (!insiste && this.#fuente?.readyState !== EventSource.CLOSED) return;
    this.#cerrar();
    this.#reintento = setTimeout(() => this.#abrir(), insiste ? ESPERA_PARA_INSISTIR : ESPERA_TRAS_RENDIRSE);
  }

  #alMostrar() {
    this.#oculta?.abort();
    this.#oculta = undefined;
    this.#abrir();
  }

  #soltar() {
    this.#cerrar();
    this.#seSolto = true;
  }

  async #alOcultar() {
    if (this.#oculta) return;
    const turno = [...this.#oyentes].find(({ turnoOculto }) => turnoOculto)?.turnoOculto;
    if (!turno || !navigator.locks) return this.#soltar();
    this.#oculta = new AbortController();
    await this.#escucharPorTurno(turno, this.#oculta.signal);
  }

  /** Goes on listening without a gap if the turn is free; else lets go and waits for it. */
  async #escucharPorTurno(turno: string, mostrada: AbortSignal) {
    const hastaMostrar = new Promise<void>((listo) => mostrada.addEventListener('abort', () => listo()));
    const escuchar = async () => {
      if (!mostrada.aborted) this.#abrir();
      await hastaMostrar;
    };
    const loTuvo = await navigator.locks.request(turno, { ifAvailable: true }, async (libre) => {
      if (libre) await escuchar();
      return libre !== null;
    });
    if (loTuvo || mostrada.aborted) return;
    this.#soltar();
    await navigator.locks.request(turno, { signal: mostrada }, escuchar).catch(() => undefined);
  }
}

function leerDatos(nombre: string, texto: string): object | undefined {
  try {
    return JSON.parse(texto) ?? {};
  } catch (error) {
    console.warn(`[SSE] Datos ilegibles en ${nombre}:`, error);
    return undefined;
  }
}
