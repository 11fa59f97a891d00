// Messages between a teacher and a guardian, as either side reads them.
import { type Registro, siNo, texto } from '../registro';

export interface Mensaje {
  /** The person who reads it has written it. */
  esMio: boolean;
  fecha: string;
  tipo: string;
  asunto: string;
  texto: string;
  /** The other side has read it. */
  leido: boolean;
  profesor: string;
}

/** Gives one's own messages in these words, or in any of these, by their place: they have no id. */
export const propiosIguales = (mensajes: readonly Mensaje[], ...escritos: string[]): { id: string }[] =>
  mensajes.filter(({ esMio, texto }) => esMio && escritos.includes(texto)).map((_, lugar) => ({ id: String(lugar) }));

export const esDe = (lector: 'Profesor' | 'Tutor', crudo: Registro): boolean => texto(crudo, 'Remitente') === lector;

export const leerMensajeDe =
  (lector: 'Profesor' | 'Tutor') =>
  (crudo: Registro): Mensaje => ({
    esMio: esDe(lector, crudo),
    fecha: texto(crudo, 'Fecha_Envio'),
    tipo: texto(crudo, 'Tipo_Mensaje') || 'DIRECTO',
    asunto: texto(crudo, 'Asunto'),
    texto: texto(crudo, 'Mensaje'),
    leido: siNo(crudo, 'Leido'),
    profesor: texto(crudo, 'Profesor_Nombre'),
  });
