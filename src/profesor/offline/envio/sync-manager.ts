// When `entregas.ts` flushes the outbox: as a page opens, when the network is back, and every minute.
import { decirSiHayOtraVersion } from '../../../runtime/con-modulo';
import { deUnoEnUno } from '../../../runtime/de-uno-en-uno';
import { red } from '../../../runtime/plataforma/telefono';
import type { Copias } from '../almacen/copias';
import { hapticFeedback, playAudioBeep } from '../senales';
import { escucharBotonAtras } from './boton-atras';
import type { Entregas } from './entregas';

export type EstadoDeEnvio =
  | { state: 'synced'; count: number }
  | { state: 'syncing' | 'pending'; pendientes: number }
  | { state: 'offline'; pendientes: null };

const REINTENTO_MS = 60_000;

type Oyente = (estado: EstadoDeEnvio) => void;

async function registrar(escuchar: () => unknown): Promise<void> {
  try {
    await escuchar();
  } catch (error) {
    console.warn('[SyncManager] El teléfono no avisará de todo:', error);
  }
}

/** A mutex with sending: does something while no tab flushes the outbox. */
export const entreEnvios = <T>(hacer: () => Promise<T>): Promise<T> => deUnoEnUno('tesmor-docente-envio', hacer);

export class SyncManager {
  isSyncing = false;
  listeners: Oyente[] = [];
  playAudioBeep = playAudioBeep;
  hapticFeedback = hapticFeedback;
  readonly #almacen: Copias;
  readonly #alTerminar: () => Promise<void>;
  #entregas: Entregas | undefined;
  #pedidaMientras = false;

  constructor(almacen: Copias, alTerminar: () => Promise<void>) {
    this.#almacen = almacen;
    this.#alTerminar = alTerminar;
    this.initListeners();
  }

  initListeners(): void {
    window.addEventListener('online', () => void this.sincronizarTodo());
    // A line that had stopped answering comes back without a word, and so does the server.
    setInterval(() => void this.#reintentar(), REINTENTO_MS);
    void registrar(() =>
      red()?.addListener('networkStatusChange', ({ connected }) => {
        if (connected) void this.sincronizarTodo();
        else this.notify({ state: 'offline', pendientes: null });
      }),
    );
    void registrar(escucharBotonAtras);
  }

  onStatusChange(listener: Oyente): void {
    if (typeof listener === 'function') this.listeners.push(listener);
  }

  notify(estado: EstadoDeEnvio): void {
    for (const listener of this.listeners) {
      try {
        listener(estado);
      } catch (error) {
        console.error('[SyncManager] Un oyente falló:', error);
      }
    }
  }

  /**
   * Flushes the outbox. Called during a flush it returns at once, and what was captured meanwhile is sent by another
   * one after it. `explicaTodo`: the teacher has asked for it, and hears once more why something stays.
   */
  async sincronizarTodo({ explicaTodo = false } = {}): Promise<void> {
    if (this.isSyncing) this.#pedidaMientras = true;
    if (this.isSyncing || !navigator.onLine) return;
    this.isSyncing = true;
    this.#pedidaMientras = false;
    let hayNuevas = false;
    try {
      if (await this.#hayAlgo()) hayNuevas = await this.#entregar(explicaTodo);
      else this.notify({ state: 'synced', count: 0 });
    } finally {
      this.isSyncing = false;
      await this.#alTerminar();
    }
    if (hayNuevas && this.#pedidaMientras) await this.sincronizarTodo();
  }

  async #reintentar(): Promise<void> {
    if (!document.hidden && (await this.#hayAlgo())) await this.sincronizarTodo();
  }

  #hayAlgo = async (): Promise<boolean> => Object.values(await this.#almacen.leerColas()).flat().length > 0;

  /** Flushes the outbox once, and tells whether something was captured meanwhile. */
  async #entregar(explicaTodo: boolean): Promise<boolean> {
    try {
      this.#entregas ??= new (await import('./entregas')).Entregas(this.#almacen, this);
    } catch (error) {
      console.warn('[SyncManager] Lo pendiente espera a su script:', error);
      decirSiHayOtraVersion(error);
      this.notify({ state: 'pending', pendientes: await this.#almacen.contarPorEnviar() });
      return false;
    }
    const entregas = this.#entregas;
    return entreEnvios(() => entregas.recorrer(explicaTodo));
  }
}
