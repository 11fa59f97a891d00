// The conversation with the assistant as data, and pure functions for what follows from it.
import type { Archivo, Dicho, Grafica } from '../../runtime/datos/asistente';
import { type Espera, enSuLugar, espera, nuevaEspera } from '../comun/espera';
import type { Opcion } from './bienvenida';
import { textoVisible } from './texto';

export interface DelAsistente {
  de: 'bot';
  texto: string;
  archivo?: Archivo;
  /** Id of what it would do once the person agrees. */
  accion?: string;
  grafica?: Grafica;
  /** Text of the button that starts this page's tour. */
  recorrido?: string;
  /** Questions that go with one click. */
  opciones?: Opcion[];
}

export type Mensaje = { de: 'user'; texto: string } | DelAsistente;

export type Conversacion = (Mensaje | Espera)[];

export const delAsistente = (texto: string, resto: Omit<Partial<DelAsistente>, 'texto'> = {}): DelAsistente => ({
  de: 'bot',
  ...resto,
  texto,
});

export function preguntando(conversacion: Conversacion, texto: string): { marca: Espera; conversacion: Conversacion } {
  const marca = nuevaEspera();
  return { marca, conversacion: [...conversacion, { de: 'user', texto }, marca] };
}

/** Takes the buttons from an answered question, and puts the mark for what comes of it in their place. */
export function decidiendo(
  conversacion: Conversacion,
  accion: string,
  alSalir?: string,
): { marca: Espera; conversacion: Conversacion } {
  const marca = nuevaEspera({ dice: 'Procesando...', alSalir });
  return {
    marca,
    conversacion: conversacion.flatMap((mensaje) =>
      !espera(mensaje) && mensaje.de === 'bot' && mensaje.accion === accion
        ? [{ ...mensaje, accion: undefined }, marca]
        : [mensaje],
    ),
  };
}

export const contestada = enSuLugar<Mensaje>;

/** Gives what of the conversation goes on to the next page. */
export const loQueSigue = (conversacion: Conversacion): Conversacion =>
  conversacion.map((mensaje) => (espera(mensaje) && mensaje.alSalir ? delAsistente(mensaje.alSalir) : mensaje));

export const loDicho = (conversacion: Conversacion): Mensaje[] =>
  conversacion.filter((mensaje): mensaje is Mensaje => !espera(mensaje));

const esPregunta = (mensaje?: Mensaje | Espera) => mensaje !== undefined && !espera(mensaje) && mensaje.de === 'user';

/** Finds where people read on: at the question above the new answer, or at a page's tip. */
export function desdeDonde(antes: Conversacion, ahora: Conversacion): number | undefined {
  const lugar = ahora.findIndex((mensaje, i) => mensaje !== antes[i]);
  const nuevo = ahora[lugar];
  if (lugar === 0) return Math.max(0, ahora.map(esPregunta).lastIndexOf(true));
  if (!nuevo) return undefined;
  return esPregunta(ahora[lugar - 1]) ? lugar - 1 : lugar;
}

const RECUERDA = 5;

/** Gives what the server is told of the conversation. */
export const ultimosDichos = (conversacion: Conversacion): Dicho[] =>
  loDicho(conversacion)
    .filter(({ texto }) => texto)
    .slice(-RECUERDA)
    .map(({ de, texto }) => ({ sender: de, text: de === 'user' ? texto : textoVisible(texto) }));
