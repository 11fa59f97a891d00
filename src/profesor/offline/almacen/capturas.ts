import type { Registro } from '../../../runtime/registro';
import type { Propietario } from '../../comun/propietario';

/** The fields of every capture. */
interface Comun extends Propietario {
  id: string;
  /** When it was queued, in epoch milliseconds. */
  timestamp: number;
  /** The same moment as ISO text. */
  isoDate: string;
  estado_sync: 'PENDIENTE';
  /** Why the school did not take it yet, as its author has been told. */
  motivo?: string;
  /** When the school first refused it for good, in epoch milliseconds. It gets one retry before it is given up. */
  negadaEn?: number;
  /** It has been sent before, without an answer: it may have arrived. */
  pudoLlegar?: boolean;
  /** How many captures with the same content have reached the school while this one waited. */
  iguales?: number;
}

interface ConIntentos extends Comun {
  intentos: 0;
}

export interface CapturaDeAsistencia extends ConIntentos {
  id_horario_clase: string | number;
  fecha: string;
  /** Empty where the capture only says that the class was opened. */
  asistencias: Registro[];
  /** The school has it, but an older request may still undo it: it is sent a second time, see `repaso.ts`. */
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

/** The class and the students of captured grades, for a teacher who has to write them again. */
export interface Calificados {
  clase: string;
  /** Names by student id. */
  nombres: Record<string, string>;
  /**
   * The address of these students' rows, where the capture has only what the teacher wrote of each. The rest is sent as
   * the server has it by then.
   */
  filas?: string;
}

export interface CapturaDeCalificaciones extends CapturaConDatos {
  /** `CONSOLIDACION`: the grades have arrived, and have yet to be published. */
  tipo: 'ACTIVIDAD' | 'PARCIAL' | 'CONSOLIDACION';
  id_actividad?: string | number;
  calificaciones?: Registro[];
  de?: Calificados;
}

/** The kind of capture in each queue. */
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

/** Gives the captures that the school does not have yet. */
export const porEnviar = (colas: Partial<EnColas>): Capturas[Cola][] =>
  Object.values(colas)
    .flat()
    .filter((captura) => !('repaso' in captura));

/** The fields that only the captures of this queue have. */
export type Propios<C extends Cola> = Omit<Capturas[C], keyof Comun>;
