// The conversation with the copilot, as pure functions.
import { type Espera, enSuLugar, espera, nuevaEspera } from '../../assistant/comun/espera';
import type { Dicho, Respuesta } from '../comun/datos/copiloto';

export type Mensaje =
  | { de: 'docente'; texto: string }
  | ({ de: 'copiloto' } & Pick<Respuesta, 'texto' | 'acciones'>)
  /** A text of the page's own, which the server is not sent. */
  | { de: 'pantalla'; texto: string };

export interface Conversacion {
  /** What was said on earlier pages. It is sent to the server, but not shown again. */
  antes: Dicho[];
  mensajes: (Mensaje | Espera)[];
}

const BIENVENIDA = `**¡Hola! Soy tu Copiloto Docente Tesmor ⚡**

Estoy conectado en tiempo real con tus clases, listas y alertas de tus alumnos. ¿En qué te puedo apoyar hoy?`;

const REINICIADA = `**Conversación reiniciada**

¿En qué puedo ayudarte ahora? Puedes consultar asistencia, alumnos en riesgo o redactar citatorios.`;

export const empezar = (antes: Dicho[]): Conversacion => ({
  antes,
  mensajes: [{ de: 'pantalla', texto: BIENVENIDA }],
});

export const deNuevo = (): Conversacion => ({ antes: [], mensajes: [{ de: 'pantalla', texto: REINICIADA }] });

/** Gives the cleared conversation, with what has been said since. */
export const recuperar = (borrada: Conversacion, actual: Conversacion): Conversacion => ({
  ...borrada,
  mensajes: [...borrada.mensajes, ...actual.mensajes.slice(1)],
});

export function preguntando({ antes, mensajes }: Conversacion, texto: string) {
  const marca = nuevaEspera();
  return { marca, conversacion: { antes, mensajes: [...mensajes, { de: 'docente' as const, texto }, marca] } };
}

export const contestada = ({ antes, mensajes }: Conversacion, marca: Espera, respuesta: Mensaje): Conversacion => ({
  antes,
  mensajes: enSuLugar(mensajes, marca, respuesta),
});

export const historialDe = ({ antes, mensajes }: Conversacion): Dicho[] => [
  ...antes,
  ...mensajes.flatMap((mensaje): Dicho[] => {
    if (espera(mensaje) || mensaje.de === 'pantalla') return [];
    return [{ role: mensaje.de === 'docente' ? 'user' : 'assistant', content: mensaje.texto }];
  }),
];
