import type { Registro } from '../../../runtime/registro';
import type { Propietario } from '../../comun/propietario';

/** What every capture carries that waits on the device. It leaves its queue whole. */
interface Comun extends Propietario {
  id: string;
  /** Epoch milliseconds of its queueing. */
  timestamp: number;
  /** The same moment as ISO text. */
  isoDate: string;
  estado_sync: 'PENDIENTE';
  /** Why the school did not take it yet, as its author has been told. */
  motivo?: string;
  /** It has been on its way before, and nobody knows how that ended. */
  pudoLlegar?: boolean;
  /** How many in the same words have reached the service while it waited. */
  iguales?: number;
}

interface ConIntentos extends Comun {
  intentos: 0;
}

export interface CapturaDeAsistencia extends ConIntentos {
  id_horario_clase: string | number;
  fecha: string;
  asistencias: Registro[];
  /** The server has it, but an older request may still undo it: then it goes once more. */
  repaso?: true;
}

/** Queued by outside callers only. In the roll call, who goes out or comes back waits as a mark in `asistencia`. */
interface CapturaDeMovimiento extends Comun {
  id_horario_clase: string | number;
  id_alumnado: string | number;
  tipo_movimiento: string;
  metodo_verificacion: string;
  observaciones: string | null;
}

interface CapturaDeAgenda extends Comun {
  payload: Registro;
  tipo_accion: 'CREAR' | 'ACTUALIZAR';
}

interface CapturaConDatos extends ConIntentos {
  payload: Registro;
}

/** Whose grades these are, for a teacher who has to write them again. */
export interface Calificados {
  clase: string;
  /** Names by student id. */
  nombres: Record<string, string>;
  /**
   * Where the server has the rows of these students, if the capture holds only what the teacher wrote of each. The rest
   * goes out as it stands there by then.
   */
  filas?: string;
}

export interface CapturaDeCalificaciones extends CapturaConDatos {
  /** `CONSOLIDACION`: the grades have arrived, and only their publication is still to be asked for. */
  tipo: 'ACTIVIDAD' | 'PARCIAL' | 'CONSOLIDACION';
  id_actividad?: string | number;
  calificaciones?: Registro[];
  de?: Calificados;
}

/** What waits in each queue. */
export interface Capturas {
  asistencia: CapturaDeAsistencia;
  movimientos: CapturaDeMovimiento;
  agenda: CapturaDeAgenda;
  justificaciones: CapturaConDatos;
  calificaciones: CapturaDeCalificaciones;
  bitacora: CapturaConDatos;
}

export type Cola = keyof Capturas;

export type EnColas = { [C in Cola]: Capturas[C][] };

/** What the server does not have yet. What only goes once more, to be safe, is nobody's concern. */
export const porEnviar = (colas: Partial<EnColas>): Capturas[Cola][] =>
  Object.values(colas)
    .flat()
    .filter((captura) => !('repaso' in captura));

/** What a capture has besides what every capture carries. */
export type Propios<C extends Cola> = Omit<Capturas[C], keyof Comun>;
