import type { MetodoCaptura } from '../../runtime/tipos/asistencia';

/** A student whose phone was recognised in the room. Signals are dBm. */
export interface Deteccion {
  id_alumnado: string;
  nombre: string;
  nro_control: string;
  rssi: number;
  rawRssi: number;
  samples: number;
  /** Epoch milliseconds. */
  timestamp: number;
  isoDate: string;
  method: MetodoCaptura;
}

/** The radar's events, with what each tells its listeners. */
export interface Avisos {
  onDetected: Deteccion;
  onStatusChange: { status: string; isScanning: boolean; reason?: string; totalDetectados?: number };
  onError: string;
  onLeftClassroom: {
    id_alumnado: string;
    nombre: string;
    /** Epoch milliseconds. */
    lastSeen: number;
    reason: 'SIGNAL_LOST' | 'SIMULATED_DEPARTURE';
  };
  /** `duracionFuera` in seconds. */
  onReturnedClassroom: { id_alumnado: string; nombre: string; rssi: number; duracionFuera: number };
}

type Oyente<Aviso extends keyof Avisos> = (aviso: Avisos[Aviso]) => void;

export class Oyentes {
  readonly listeners: { [Aviso in keyof Avisos]: Oyente<Aviso>[] } = {
    onDetected: [],
    onStatusChange: [],
    onError: [],
    onLeftClassroom: [],
    onReturnedClassroom: [],
  };

  protected avisar<Aviso extends keyof Avisos>(lista: Aviso, aviso: Avisos[Aviso]): void {
    for (const oyente of this.listeners[lista]) {
      try {
        oyente(aviso);
      } catch (error) {
        console.warn(`[TesmorBLE] Falló un oyente de ${lista}:`, error);
      }
    }
  }

  #escuchar<Aviso extends keyof Avisos>(lista: Aviso, oyente: Oyente<Aviso>): void {
    if (typeof oyente === 'function') this.listeners[lista].push(oyente);
  }

  onStudentDetected = (oyente: Oyente<'onDetected'>) => this.#escuchar('onDetected', oyente);
  onStatusChange = (oyente: Oyente<'onStatusChange'>) => this.#escuchar('onStatusChange', oyente);
  onError = (oyente: Oyente<'onError'>) => this.#escuchar('onError', oyente);
  onStudentLeftClassroom = (oyente: Oyente<'onLeftClassroom'>) => this.#escuchar('onLeftClassroom', oyente);
  onStudentReturnedClassroom = (oyente: Oyente<'onReturnedClassroom'>) => this.#escuchar('onReturnedClassroom', oyente);
}
