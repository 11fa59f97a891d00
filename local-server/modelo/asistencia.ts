import type { HorarioClase } from './horarios';
import type { Dia, Hora, Momento } from './tipos';

export type EstadoMarca = 'PRESENTE' | 'AUSENTE' | 'RETARDO' | 'JUSTIFICADO' | 'EN_PAUSA';

/** Gives the word in which students and guardians read a mark. */
export const paraFamilias = (estado: EstadoMarca) => (estado === 'AUSENTE' ? 'FALTA' : estado);

/** One lesson on one day, from its activation on. */
export interface SesionClase {
  id_clase: number;
  Id_Horario_Clase: number;
  /** The lesson as the timetable had it for whoever opened it. */
  horario: HorarioClase;
  fecha: Dia;
  hora_activacion: Hora;
  /** When the school heard of that, in milliseconds. */
  sabida?: number;
  /** When its code for check-ins was shown first. */
  codigo_mostrado?: Hora;
  /** Hour at which the lesson began that day: the timetable may have been adjusted. */
  inicio: Hora;
  clase_cerrada: boolean;
  es_cierre_automatico: boolean;
  /** Opened by nobody here: its marks follow from the school's past. */
  simulada: boolean;
}

export interface Marca {
  Id_Alumnado: number;
  Estado_Asistencia: EstadoMarca;
  observaciones: string | null;
  hora: Hora;
  metodo: string;
  /** When it was made, in milliseconds of the school's clock. */
  capturada: number;
  /** Milliseconds by which the device's clock was behind the school's when the mark arrived. */
  desfase?: number;
  /** That device, where its requests name it. */
  equipo?: string;
  /** The lesson whose mark was copied here. */
  copiadaDe?: number;
  /** The mark that a student who is out on a pass had in the room. */
  enAula?: Marca;
}

export interface Movimiento {
  Id_Horario_Clase: number;
  fecha: Dia;
  Id_Alumnado: number;
  tipo_movimiento: 'ENTRADA_INICIAL' | 'SALIDA_TEMPORAL' | 'REINGRESO';
  motivo: string;
  /** Minutes. */
  tiempo_tolerado: number;
  estado_restaurar: EstadoMarca | null;
  momento: Momento;
}

/** A student's day at the school gate. */
export interface Acceso {
  Id_Asistencia: number;
  Id_Alumnado: number;
  Fech_Asis: Dia;
  Hora_ingreso: Hora | null;
  Hora_salida: Hora | null;
  Edo_de_asistencia: 'ASISTENCIA' | 'RETARDO' | 'FALTA' | 'JUSTIFICADO';
  Metodo_Verificacion: 'HUELLA' | 'QR' | 'BLE' | 'NFC' | 'BARRA' | 'MANUAL' | 'DOCENTE';
  Retrasos: number;
  Adelantos: number;
  /** Written by the absence robot, not by a person: a class that had the student says more. */
  porRobot?: true;
  /** The lesson by whose code alone he is known to be there: the gate has not seen him come. */
  enClase?: number;
  /** Put down by the office for whom nobody had seen come: without it he is missing as before. */
  aMano?: true;
}
