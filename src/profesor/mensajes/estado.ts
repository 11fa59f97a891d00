import type { Recado } from '../../runtime/conversacion/caja';
import { type Mensaje, propiosIguales } from '../../runtime/datos/mensajes';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { leerMomento } from '../../runtime/formato/fecha';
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

/** Time in which a message may still arrive although its page was left. */
const LLEGADA_MS = 15_000;

/** Counts the messages in these words that may have been written since they left the box. */
export function contarLlegados({ texto, cuando }: Recado, escritos: readonly Mensaje[] = []): number {
  const desde = enLaEscuela(cuando - 60_000); // servers may leave out the seconds
  const desdeEntonces = escritos.filter(({ fecha }) => leerMomento(fecha) >= desde);
  return propiosIguales(desdeEntonces, texto).length;
}

/** Tells whether the conversation has a text that an earlier page was sending; undefined while it may still arrive. */
export function haLlegado(recado: Recado, escritos: readonly Mensaje[]): boolean | undefined {
  if (contarLlegados(recado, escritos) > (recado.repetido ?? 0)) return true;
  return Math.abs(Date.now() - recado.cuando) < LLEGADA_MS ? undefined : false;
}
