import type { Clase, Dia, Momento } from './tipos';

/** What proves a reason: a doctor's note, a ticket. */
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
  /** Who decided it, when, and why not. */
  dictamen: { quien: string; momento: Momento; motivo: string } | null;
}

/** A student whom a teacher refers to another area of the school. */
export interface Canalizacion {
  Id_Canalizacion: number;
  Id_Alumnado: number;
  Id_Profesor: string;
  Id_Horario_Clase: number | null;
  destinatario: string;
  motivo: string;
  observaciones: string;
  Fecha: Momento;
}

/** A teacher looks after a class as a whole. */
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
  Fecha: Momento;
}

/** What a teacher reports about a student to the school. The student signs that he has read it. */
export interface Reporte {
  Id_Incidencia: number;
  Id_Alumnado: number;
  Id_Profesor: string;
  Tipo_Incidencia: string;
  Severidad: 'Baja' | 'Media' | 'Alta' | 'Crítica';
  Estado: 'pendiente' | 'firmado';
  Descripcion: string;
  Fecha_Registro: Momento;
}
