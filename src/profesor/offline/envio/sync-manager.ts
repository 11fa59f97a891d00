import { decirSiHayOtraVersion } from '../../../runtime/con-modulo';
import { red } from '../../../runtime/plataforma/telefono';
import { porTurno } from '../../../runtime/turno';
import { type Cola, type EnColas, porEnviar } from '../almacen/capturas';
import type { Colas } from '../almacen/colas';
import { COLAS } from '../datos/por-cola';
import { hapticFeedback, playAudioBeep } from '../senales';
import { avisarSincronizado } from './avisos';
import { escucharBotonAtras } from './boton-atras';
import { Corrida, type Negadas } from './corrida';
import { SesionExpirada } from './enviar';

/** How the captures of this device stand. */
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

/** Nothing when they did not come: the next run asks again. */
const traerDialogos = () =>
  import('../dialogos').catch((error) => {
    console.warn('[SyncManager] Sin sus diálogos:', error);
    decirSiHayOtraVersion(error);
  });

/** Does something while nothing is being sent, from this tab or another one. */
export const entreEnvios = <T>(hacer: () => Promise<T>): Promise<T> => porTurno('tesmor-docente-envio', hacer);

/** Sends what was captured without a network: queue by queue, one capture at a time, on one tab at a time. */
export class SyncManager {
  isSyncing = false;
  listeners: Oyente[] = [];
  playAudioBeep = playAudioBeep;
  hapticFeedback = hapticFeedback;
  readonly #almacen: Colas;
  readonly #alTerminar: () => Promise<void>;
  /** Refused captures that the teacher has not been told of yet. */
  readonly #rechazadas: Negadas = new Map();
  #mostrandoRechazadas = false;
  #avisoDeSesion = false;
  #pedidaMientras = false;

  constructor(almacen: Colas, alTerminar: () => Promise<void>) {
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
   * Ends with the run. Asked for during one, it answers at once; what was captured meanwhile then has a run of its own.
   * `explicaTodo`: the teacher asks for it, and hears once more why something stays.
   */
  async sincronizarTodo({ explicaTodo = false } = {}): Promise<void> {
    if (this.isSyncing) this.#pedidaMientras = true;
    if (this.isSyncing || !navigator.onLine) return;
    this.isSyncing = true;
    this.#pedidaMientras = false;
    let hayNuevas = false;
    try {
      hayNuevas = await entreEnvios(() => this.#recorrer(explicaTodo));
    } finally {
      this.isSyncing = false;
      await this.#alTerminar();
    }
    if (hayNuevas && this.#pedidaMientras) await this.sincronizarTodo();
  }

  async #reintentar(): Promise<void> {
    if (!document.hidden && idsDe(await this.#almacen.leerColas()).size) await this.sincronizarTodo();
  }

  /** Tells whether something was captured meanwhile. */
  async #recorrer(explicaTodo: boolean): Promise<boolean> {
    const colas = await this.#almacen.leerColas();
    const leidas = idsDe(colas);
    if (!leidas.size) {
      this.notify({ state: 'synced', count: 0 });
      return false;
    }
    const pendientes = porEnviar(colas).length;
    if (pendientes) this.notify({ state: 'syncing', pendientes });
    const corrida = new Corrida(this.#almacen, this.#rechazadas, explicaTodo);
    let sesionViva = true;
    try {
      for (const cola of COLAS) await corrida.enviarCola(cola, colas[cola]);
    } catch (error) {
      if (!(error instanceof SesionExpirada)) throw error;
      sesionViva = false;
    }
    const restantes = await this.#almacen.leerColas();
    const quedan = porEnviar(restantes).length;
    const esperaUnRepaso = !pendientes && !quedan && idsDe(restantes).size > 0;
    // Who hears that everything is sent may ask for another run, which would find the same again.
    if (!esperaUnRepaso) this.#anunciar(corrida, quedan);
    if (!sesionViva) void this.#pedirSesion(quedan);
    void this.#mostrarRechazadas();
    void this.#preguntarPorAplazadas(corrida.aplazadas);
    return sesionViva && [...idsDe(restantes)].some((id) => !leidas.has(id));
  }

  #anunciar({ enviadas, colas }: Corrida, quedan: number): void {
    this.notify(quedan ? { state: 'pending', pendientes: quedan } : { state: 'synced', count: enviadas });
    if (!enviadas) return;
    avisarA(colas);
    if (quedan) return;
    this.hapticFeedback('success');
    avisarSincronizado(enviadas);
  }

  async #pedirSesion(pendientes: number): Promise<void> {
    if (this.#avisoDeSesion) return;
    this.#avisoDeSesion = true;
    const dialogos = await traerDialogos();
    if (dialogos) await dialogos.avisarSesionExpirada(pendientes);
    else this.#avisoDeSesion = false;
  }

  /** A refused capture goes only when its author has read why. */
  async #mostrarRechazadas(): Promise<void> {
    if (this.#mostrandoRechazadas || !this.#rechazadas.size) return;
    this.#mostrandoRechazadas = true;
    const mostradas = [...this.#rechazadas];
    const dialogos = await traerDialogos();
    const leidas = await dialogos?.mostrarRechazadas(mostradas.map(([, rechazada]) => rechazada));
    this.#mostrandoRechazadas = false;
    if (!leidas) return;
    for (const [id, { cola }] of mostradas) {
      await this.#almacen.eliminarDeCola(cola, id);
      this.#rechazadas.delete(id);
    }
    avisarA(mostradas.map(([, { cola }]) => cola));
    await this.sincronizarTodo();
  }

  async #preguntarPorAplazadas(aplazadas: Negadas): Promise<void> {
    const dialogos = aplazadas.size ? await traerDialogos() : undefined;
    if (!(await dialogos?.preguntarPorAplazadas([...aplazadas.values()]))) return;
    await entreEnvios(async () => {
      for (const [id, { cola }] of aplazadas) {
        // It may have been taken since the question came up, and wait for its publication only.
        const sigue = (await this.#almacen.leerCola(cola)).some((una) => una.id === id && una.motivo);
        if (sigue) await this.#almacen.eliminarDeCola(cola, id);
      }
    });
    avisarA([...aplazadas.values()].map(({ cola }) => cola));
    await this.sincronizarTodo();
  }
}

/** Screens show these queues differently now: something has left them. */
const avisarA = (colas: Iterable<Cola>) =>
  document.dispatchEvent(new CustomEvent('tesmor:cola-enviada', { detail: { colas: [...new Set(colas)] } }));

const idsDe = (colas: EnColas) =>
  new Set(
    Object.values(colas)
      .flat()
      .map(({ id }) => id),
  );
