import type { HorarioClase } from './horarios';
import type { Dia, Hora, Momento } from './tipos';

export type EstadoMarca = 'PRESENTE' | 'AUSENTE' | 'RETARDO' | 'JUSTIFICADO' | 'EN_PAUSA';

/** Gives the word in which students and guardians read a mark. */
export const paraFamilias = (estado: EstadoMarca) => (estado === 'AUSENTE' ? 'FALTA' : estado);

/** One lesson on one day, from its activation on. */
export interface LeccionDada {
  id_clase: number;
  Id_Horario_Clase: number;
  /** The lesson as the timetable had it for whoever opened it. */
  horario: HorarioClase;
  fecha: Dia;
  hora_activacion: Hora;
  /** When the school heard of that, in milliseconds. */
  sabida?: number;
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
  /** Families are to hear of it. */
  seCuenta?: boolean;
  /** Made for many at once: it yields to any other. */
  cede?: boolean;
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

/** Something that happened on a student's school day, or that the office says of it. It is written down once, and never changed. */
export interface Hecho {
  /**
   * At the gate he came in, `ENTRADA` or after the tolerance `RETARDO`, and went out. With `CLASE` he has read the code of a
   * lesson. The office says that he was there, or not, and deletes the day.
   */
  tipo: 'ENTRADA' | 'RETARDO' | 'SALIDA' | 'CLASE' | 'ASISTENCIA' | 'FALTA' | 'BORRADO';
  momento: Momento;
  metodo: 'HUELLA' | 'QR' | 'BLE' | 'NFC' | 'BARRA' | 'MANUAL' | 'DOCENTE';
  /** By how much he came after his hour, or left before it, as the school had it then. */
  minutos: number;
}

/** A student's day at the school gate, as it follows from what happened. */
export interface Acceso {
  Id_Asistencia: number;
  Id_Alumnado: number;
  Fech_Asis: Dia;
  Hora_ingreso: Hora | null;
  Hora_salida: Hora | null;
  Edo_de_asistencia: 'ASISTENCIA' | 'RETARDO' | 'FALTA' | 'JUSTIFICADO';
  Metodo_Verificacion: Hecho['metodo'];
  Retrasos: number;
  Adelantos: number;
  /** The fact by which he is known to have come. */
  llegada?: Hecho['tipo'];
}
