import type { Clase, Dia, Momento } from './tipos';

/** A file that proves a reason: a doctor's note, a ticket. */
export interface Comprobante {
  nombre: string;
  /** Media type, as its content tells. */
  tipo: string;
  contenido: Buffer;
}

export interface Justificacion {
  Id_Justificacion: number;
  Id_Alumnado: number;
  Fecha_Inicio: Dia;
  Fecha_Fin: Dia;
  Tipo: string;
  Motivo: string;
  comprobante: Comprobante | null;
  Estado: 'Pendiente' | 'Aprobada' | 'Rechazada';
  Fecha_Registro: Momento;
  Usuario_Registro: string;
  /** The student himself asks to be excused: what he has written is for the office alone. */
  esDelAlumno?: boolean;
  /** Who decided it, when, and why not. */
  dictamen: { quien: string; momento: Momento; motivo: string } | null;
}

/** A class that a teacher looks after as a whole. */
export interface Tutoria extends Clase {
  Id_Asignacion: string;
  Id_Profesor: string;
}

/** An entry of a teacher's own calendar. */
export interface EntradaAgenda {
  Id_Evento: number;
  Id_Profesor: string;
  Titulo: string;
  Descripcion: string;
  Fecha_Inicio: Momento;
  Fecha_Fin: Momento;
  Color: string;
}

/** A teacher's note about a student's behaviour. */
export interface Anotacion {
  Id_Bitacora: number;
  Id_Alumnado: number;
  Id_Profesor: string;
  Tipo: string;
  Categoria: string;
  Severidad: 'LEVE' | 'MODERADA' | 'GRAVE' | 'CRITICA';
  Descripcion: string;
  NotificarTutor: boolean;
  CanalizarOrientacion: boolean;
  /** Present once it was reported to the school: the student signs that he has read it. */
  firma?: 'pendiente' | 'firmado';
  Fecha: Momento;
}
