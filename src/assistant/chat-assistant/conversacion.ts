// What was said to the assistant and what it answered, and what follows from it.
import type { Archivo, Dicho, Grafica } from '../../runtime/datos/asistente';
import { type Espera, enSuLugar, espera, nuevaEspera } from '../comun/espera';
import type { Opcion } from './bienvenida';
import { textoVisible } from './texto';

export interface DelAsistente {
  de: 'bot';
  texto: string;
  archivo?: Archivo;
  /** What it would do once the person agrees. */
  accion?: string;
  grafica?: Grafica;
  /** What the button says that starts this page's tour. */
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

/** The box has been answered: its buttons go, and what comes of it will stand in their place. */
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

/** What of it goes on to the next page. */
export const loQueSigue = (conversacion: Conversacion): Conversacion =>
  conversacion.map((mensaje) => (espera(mensaje) && mensaje.alSalir ? delAsistente(mensaje.alSalir) : mensaje));

export const loDicho = (conversacion: Conversacion): Mensaje[] =>
  conversacion.filter((mensaje): mensaje is Mensaje => !espera(mensaje));

const esPregunta = (mensaje?: Mensaje | Espera) => mensaje !== undefined && !espera(mensaje) && mensaje.de === 'user';

/** From which message on people read what is new: the question stands above its answer. A tip for the page moves nothing. */
export function desdeDonde(antes: Conversacion, ahora: Conversacion): number | undefined {
  const lugar = ahora.findIndex((mensaje, i) => mensaje !== antes[i]);
  const nuevo = ahora[lugar];
  if (lugar === 0) return Math.max(0, ahora.findLastIndex(esPregunta));
  if (!nuevo || (!espera(nuevo) && !nuevo.texto)) return undefined;
  return esPregunta(ahora[lugar - 1]) ? lugar - 1 : lugar;
}

const RECUERDA = 5;

/** What the server is told of the conversation. */
export const ultimosDichos = (conversacion: Conversacion): Dicho[] =>
  loDicho(conversacion)
    .filter(({ texto }) => texto)
    .slice(-RECUERDA)
    .map(({ de, texto }) => ({ sender: de, text: de === 'user' ? texto : textoVisible(texto) }));
