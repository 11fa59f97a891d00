import type { Momento } from './tipos';

/** A guardian writes with a teacher about each child apart: the three together are one conversation. */
export interface Conversacion {
  Id_Profesor: string;
  Id_Tutor: number;
  /** `null`: about no child in particular. */
  Id_Alumnado: number | null;
}

export interface Mensaje extends Conversacion {
  Remitente: 'Profesor' | 'Tutor';
  Tipo_Mensaje: string;
  Asunto: string;
  Mensaje: string;
  Fecha_Envio: Momento;
  Leido: boolean;
}
