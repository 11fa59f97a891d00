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

/** What is asked, and what whoever asks may learn and have prepared. */
export interface Pregunta {
  tienda: Tienda;
  quien: Cuenta;
  /** What was said before, oldest first. */
  dicho: string[];
  /** As it was written, and without accents and capitals. */
  escrita: string;
  texto: string;
  /** What another address answers this person. */
  leer: <Dato>(direccion: string, encargo?: Encargo) => Promise<Dato>;
  ofrecerArchivo: (nombre: string, direccion: string, consulta: Record<string, string>) => Partial<Respuesta>;
  preparar: (direccion: string, cuerpo: Record<string, unknown>) => Partial<Respuesta>;
}

/** What answers a question that has such words. Nothing leaves it to the next. */
export type Tema = [si: RegExp, contestar: (pregunta: Pregunta) => Promise<Respuesta | undefined>];

export const lineas = (...partes: (string | false | undefined)[]) => partes.filter(Boolean).join('\n');
