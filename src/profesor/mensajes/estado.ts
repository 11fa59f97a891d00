import type { Mensaje } from '../../runtime/datos/mensajes';
import { type Contacto, type Conversacion, claveDe, DESCONOCIDO, type Hilo } from '../comun/datos/mensajes';

/** The teacher's conversations, and the open one. */
export const bandeja: {
  hilos: Hilo[];
  contactos: Contacto[];
  abierta: Conversacion | undefined;
  /** Messages of the open conversation; missing while they load. */
  escritos?: readonly Mensaje[];
} = { hilos: [], contactos: [], abierta: undefined };

export const esLaAbierta = (una: Conversacion): boolean =>
  bandeja.abierta !== undefined && claveDe(una) === claveDe(bandeja.abierta);

/** Tells whether the student is still the teacher's. While the guardians load, the server alone knows. */
export const puedeEscribir = (una: Conversacion): boolean =>
  !una.idAlumnado || !bandeja.contactos.length || bandeja.contactos.some((otro) => claveDe(otro) === claveDe(una));

/** Gives the people of a conversation. If it names no student, any child of the guardian will do. */
export function contactoDe(una: Conversacion): Contacto {
  const conocidos = [...bandeja.hilos, ...bandeja.contactos];
  return (
    conocidos.find((otro) => claveDe(otro) === claveDe(una)) ??
    conocidos.find((otro) => !una.idAlumnado && otro.idTutor === una.idTutor) ??
    DESCONOCIDO
  );
}
