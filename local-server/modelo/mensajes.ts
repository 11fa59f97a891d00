import type { Momento } from './tipos';

/** One conversation has these three: a guardian writes with a teacher about each child apart. */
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
