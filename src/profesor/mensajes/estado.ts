import type { Mensaje } from '../../runtime/datos/mensajes';
import { type Contacto, type Conversacion, claveDe, DESCONOCIDO, type Hilo } from '../comun/datos/mensajes';

/** What the screen knows of the teacher's conversations. */
export const bandeja: {
  hilos: Hilo[];
  contactos: Contacto[];
  abierta: Conversacion | undefined;
  /** What the open one holds, once that is known. */
  escritos?: readonly Mensaje[];
} = { hilos: [], contactos: [], abierta: undefined };

export const esLaAbierta = (una: Conversacion): boolean =>
  bandeja.abierta !== undefined && claveDe(una) === claveDe(bandeja.abierta);

/** With whom a conversation is. One about no student in particular goes by any child of the guardian. */
export function contactoDe(una: Conversacion): Contacto {
  const conocidos = [...bandeja.hilos, ...bandeja.contactos];
  return (
    conocidos.find((otro) => claveDe(otro) === claveDe(una)) ??
    conocidos.find((otro) => !una.idAlumnado && otro.idTutor === una.idTutor) ??
    DESCONOCIDO
  );
}
