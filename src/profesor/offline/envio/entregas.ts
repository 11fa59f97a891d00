// Flushes the outbox of a teacher's device, and tells what the school did not take. Loaded lazily.
import { decirSiHayOtraVersion } from '../../../runtime/con-modulo';
import { type Cola, type EnColas, porEnviar } from '../almacen/capturas';
import type { Copias } from '../almacen/copias';
import { avisarSincronizado } from './avisos';
import { Corrida, type Negadas } from './corrida';
import { entreEnvios, type SyncManager } from './sync-manager';

/** Gives undefined where the dialogs' script did not load: the next flush tries again. */
const traerDialogos = () =>
  import('../dialogos').catch((error) => {
    console.warn('[SyncManager] Sin sus diálogos:', error);
    decirSiHayOtraVersion(error);
  });

/** Tells screens that something has left these queues. */
const avisarA = (colas: Iterable<Cola>) =>
  document.dispatchEvent(new CustomEvent('tesmor:cola-enviada', { detail: { colas: [...new Set(colas)] } }));

const idsDe = (colas: EnColas) =>
  new Set(
    Object.values(colas)
      .flat()
      .map(({ id }) => id),
  );

export class Entregas {
  readonly #almacen: Copias;
  readonly #envio: SyncManager;
  /** Refused captures that the teacher has not been told of yet. */
  readonly #rechazadas: Negadas = new Map();
  #mostrandoRechazadas = false;
  #avisoDeSesion = false;

  constructor(almacen: Copias, envio: SyncManager) {
    this.#almacen = almacen;
    this.#envio = envio;
  }

  /** Flushes all queues once. Tells whether something was captured meanwhile. */
  async recorrer(explicaTodo: boolean): Promise<boolean> {
    const colas = await this.#almacen.leerColas();
    const leidas = idsDe(colas);
    const pendientes = porEnviar(colas).length;
    if (pendientes) this.#envio.notify({ state: 'syncing', pendientes });
    const corrida = new Corrida(this.#almacen, this.#rechazadas, explicaTodo);
    const sesionViva = await corrida.enviar(colas);
    const restantes = await this.#almacen.leerColas();
    const quedan = porEnviar(restantes).length;
    const esperaUnRepaso = !pendientes && !quedan && idsDe(restantes).size > 0;
    // Listeners of `synced` may start another flush. While a mark waits for its `repaso`, that would go on for ever.
    if (!esperaUnRepaso) this.#anunciar(corrida, quedan);
    if (!sesionViva) void this.#pedirSesion(quedan, explicaTodo);
    void this.#mostrarRechazadas();
    void this.#preguntarPorAplazadas(corrida.aplazadas);
    return sesionViva && [...idsDe(restantes)].some((id) => !leidas.has(id));
  }

  #anunciar({ enviadas, colas }: Corrida, quedan: number): void {
    this.#envio.notify(quedan ? { state: 'pending', pendientes: quedan } : { state: 'synced', count: enviadas });
    if (!enviadas) return;
    avisarA(colas);
    if (quedan) return;
    this.#envio.hapticFeedback('success');
    avisarSincronizado(enviadas);
  }

  /** Says once that the session has ended, and again to a teacher who asks why nothing is sent. */
  async #pedirSesion(pendientes: number, loPregunta: boolean): Promise<void> {
    if (this.#avisoDeSesion && !loPregunta) return;
    this.#avisoDeSesion = true;
    const dialogos = await traerDialogos();
    if (dialogos) await dialogos.avisarSesionExpirada(pendientes);
    else this.#avisoDeSesion = false;
  }

  /** Has the author read why captures were refused, and deletes them after that. */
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
    await this.#envio.sincronizarTodo();
  }

  /** Deletes what the school doesn't take for now, where its author gives it up. */
  async #preguntarPorAplazadas(aplazadas: Negadas): Promise<void> {
    const dialogos = aplazadas.size ? await traerDialogos() : undefined;
    if (!(await dialogos?.preguntarPorAplazadas([...aplazadas.values()]))) return;
    await entreEnvios(async () => {
      for (const [id, { cola }] of aplazadas) {
        // Grades may have arrived since the question came up: then the capture is their publication, without `motivo`.
        const sigue = (await this.#almacen.leerCola(cola)).some((una) => una.id === id && una.motivo);
        if (sigue) await this.#almacen.eliminarDeCola(cola, id);
      }
    });
    avisarA([...aplazadas.values()].map(({ cola }) => cola));
    await this.#envio.sincronizarTodo();
  }
}
