import type { Encargo } from '../../../area';
import type { Cuenta } from '../../../modelo/tipos';
import type { Tienda } from '../../../tienda/tienda';

export interface Respuesta {
  respuesta: string;
  downloadUrl?: string;
  fileName?: string;
  confirmationRequired?: boolean;
  actionId?: string;
  action?: string;
  chartData?: object;
}

/** A question, with what whoever asks may learn and have prepared. */
export interface Pregunta {
  tienda: Tienda;
  quien: Cuenta;
  /** Earlier messages, the oldest first. */
  dicho: string[];
  /** As it was written, and without accents and capitals. */
  escrita: string;
  texto: string;
  /** Gives another address's answer to this person. */
  leer: <Dato>(direccion: string, encargo?: Encargo) => Promise<Dato>;
  ofrecerArchivo: (nombre: string, direccion: string, consulta: Record<string, string>) => Partial<Respuesta>;
  preparar: (direccion: string, cuerpo: Record<string, unknown>) => Partial<Respuesta>;
}

/** Answers questions that have such words. Where it gives nothing, the next topic is asked. */
export type Tema = [si: RegExp, contestar: (pregunta: Pregunta) => Promise<Respuesta | undefined>];

export const lineas = (...partes: (string | false | undefined)[]) => partes.filter(Boolean).join('\n');
