import { mantenerPantallaEncendida } from '../../runtime/plataforma/pantalla-encendida';
import { bluetooth } from '../../runtime/plataforma/telefono';
import { idDe } from '../../runtime/registro';
import { idDeAlumno } from '../comun/datos/id-de-alumno';
import { Antena } from './antena';
import { Aula } from './aula';
import { type Anuncio, idDeBaliza, intensidad } from './baliza';
import { seHaIdo } from './presencia';

const REVISION_MS = 12_000;
/** When a check comes later than this, the phone has slept and heard nobody meanwhile. */
const REVISION_TARDIA_MS = 18_000;
const entero = (desde: number, hasta: number) => desde + Math.floor(Math.random() * (hasta - desde + 1));

/**
 * Listens to the phones of a class's students, and tells who is in the room, who leaves and who comes back. The roll
 * call does the marking.
 */
export class BleAttendanceEngine extends Aula {
  isScanning = false;
  isInitialized = false;
  readonly scanDurationLimit = 15 * 60_000;
  presenceMonitorTimer?: ReturnType<typeof setInterval>;
  autoStopTimer?: ReturnType<typeof setTimeout>;

  readonly #antena = new Antena();
  #corrida?: AbortController;
  #arranque?: Promise<void>;
  #ultimaRevision = 0;
  #escuchaDesde = 0;

  /** Whether phones can be heard now. A radar on a device that hears none runs all the same, for simulations. */
  get oyeTelefonos(): boolean {
    return this.#antena.escucha;
  }

  /** Prepares the Bluetooth, and tells whether this device can hear phones. */
  async init(): Promise<boolean> {
    if (this.isInitialized) return true;
    const capacidad = await window.TesmorBridge?.checkBleCapabilities();
    console.log('[TesmorBLE] Bluetooth:', capacidad?.label ?? 'sin puente');
    const telefono = bluetooth();
    try {
      await telefono?.iniciar();
      this.isInitialized = true;
      return Boolean(telefono ?? capacidad?.supported);
    } catch (error) {
      console.warn('[TesmorBLE] El teléfono no preparó su Bluetooth:', error);
      return capacidad?.supported ?? false; // the next start tries again: the teacher may have switched it on
    }
  }

  /** Starts the radar. Ends once it listens, or was stopped meanwhile. */
  startRadar({ rssiThreshold }: { rssiThreshold?: number } = {}): Promise<void> {
    if (!this.#corrida) {
      this.#corrida = new AbortController();
      this.#arranque = this.#arrancar(this.#corrida.signal, rssiThreshold);
    }
    return this.#arranque ?? Promise.resolve();
  }

  async #arrancar(fin: AbortSignal, rssiThreshold?: number): Promise<void> {
    await this.init();
    if (fin.aborted) return;
    if (rssiThreshold) this.rssiThreshold = Number(rssiThreshold);
    this.isScanning = true;
    mantenerPantallaEncendida(fin);
    this.notifyStatus('active');
    this.#ultimaRevision = this.#escuchaDesde = Date.now();
    this.presenceMonitorTimer = setInterval(() => this._evaluateClassroomPresence(), REVISION_MS);
    this.autoStopTimer = setTimeout(() => {
      console.log('[TesmorBLE] Límite de tiempo de escaneo alcanzado (15 min). Auto-deteniendo radar...');
      void this.stopRadar('timeout');
    }, this.scanDurationLimit);
    await this.#antena.encender(fin, {
      alOir: (anuncio) => this.#alOir(anuncio),
      alFallar: (mensaje) => this.notifyError(mensaje),
    });
  }

  async stopRadar(reason = 'user'): Promise<void> {
    if (!this.#corrida) return;
    this.#corrida.abort();
    this.#corrida = undefined;
    this.isScanning = false;
    clearInterval(this.presenceMonitorTimer);
    clearTimeout(this.autoStopTimer);
    const apagada = this.#antena.apagar();
    this.notifyStatus('stopped', { reason, totalDetectados: this.detectedStudents.size });
    await apagada;
  }

  notifyStatus(status: string, extra: { reason?: string; totalDetectados?: number } = {}): void {
    this.avisar('onStatusChange', { status, isScanning: this.isScanning, ...extra });
  }

  notifyError(mensaje: string): void {
    this.avisar('onError', mensaje);
  }

  #alOir(anuncio: Anuncio): void {
    if (!this.isScanning) return;
    const id = idDeBaliza(anuncio);
    if (id) this._processStudentPayload(id, intensidad(anuncio));
  }

  /**
   * Reports students whose phones have fallen silent as gone. If this device was asleep, their silence counts from now.
   */
  _evaluateClassroomPresence(): void {
    if (!this.isScanning) return;
    const ahora = Date.now();
    if (ahora - this.#ultimaRevision > REVISION_TARDIA_MS) this.#escuchaDesde = ahora;
    this.#ultimaRevision = ahora;
    for (const presencia of this.trackedPresence.values()) {
      if (!seHaIdo(presencia, this.#escuchaDesde)) continue;
      window.TesmorBridge?.haptic('warning');
      window.TesmorBridge?.playBeep('warning');
      this.despedir(presencia, presencia.lastSeenEpoch, 'SIGNAL_LOST');
    }
  }

  // Simulations, for devices that can't hear phones.

  /** Has a student be heard close by: the one with this id, else any who was not heard yet. */
  simulateDetection(alumnoId?: unknown): void {
    if (!this.isScanning) return;
    const porDetectar = this.currentClassStudents.filter((alumno) => !this.detectedStudents.has(idDeAlumno(alumno)));
    const alumno = alumnoId ? this._findStudentInClass(alumnoId) : porDetectar[entero(0, porDetectar.length - 1)];
    if (alumno) this.oirAlumno(alumno, idDeAlumno(alumno), entero(-52, -43));
  }

  /** Has a student leave: the one with this id, else the first in the room. Gives the id. */
  simulateStudentDeparture(alumnoId?: unknown): string | undefined {
    const presencias = [...this.trackedPresence.values()];
    const presencia = alumnoId
      ? this.trackedPresence.get(idDe(alumnoId))
      : presencias.find(({ status }) => status === 'IN_CLASS');
    if (!this.isScanning || !presencia) return undefined;
    this.despedir(presencia, Date.now(), 'SIMULATED_DEPARTURE');
    return presencia.id_alumnado;
  }

  /** Has a student who was away come back, and gives the id. */
  simulateStudentReturn(alumnoId: unknown): string | undefined {
    const presencia = this.trackedPresence.get(idDe(alumnoId));
    if (!this.isScanning || presencia?.status !== 'AWAY') return undefined;
    this._handleTrackedStudentSignal(presencia.id_alumnado, -55);
    return presencia.id_alumnado;
  }
}
