import type { Mensaje } from '../../runtime/datos/mensajes';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { claveDe, type Escrito, enviarMensaje, type Hilo, pedirMensajes } from './datos/mensajes';

/** Of each message that got no answer: how many like it the conversation had before. */
const sinNoticia = new Map<string, number>();

interface Entrega {
  /** The conversation as the screen has it. */
  antes?: readonly Mensaje[];
  /** Gives the server's message. */
  enviar?: (escrito: Escrito) => Promise<string>;
}

/**
 * Sends a message, once. Where the answer got lost the conversation tells whether the message arrived all the same: then,
 * or when it is sent again.
 */
export async function enviarUnaVez(escrito: Escrito, { antes, enviar = enviarMensaje }: Entrega = {}): Promise<string> {
  const clave = `${claveDe(escrito)} ${escrito.texto}`;
  const contar = (mensajes: readonly Mensaje[]) =>
    mensajes.filter(({ esMio, texto }) => esMio && texto === escrito.texto).length;
  const haLlegado = async (habia: number) => contar(await pedirMensajes(escrito)) > habia;
  const pendiente = sinNoticia.get(clave);
  let respuesta = '';
  if (pendiente === undefined || !(await haLlegado(pendiente))) {
    const conocidos = antes ?? (await pedirMensajes(escrito).catch(() => undefined));
    try {
      respuesta = await enviar(escrito);
    } catch (error) {
      if (!(error instanceof SinRespuesta && conocidos)) throw error;
      const habia = contar(conocidos);
      sinNoticia.set(clave, habia);
      if (!(await haLlegado(habia).catch(() => false))) throw error;
    }
  }
  sinNoticia.delete(clave);
  return respuesta;
}

/**
 * The same for whoever doesn't have the conversation open: one in which the guardian has written something new is not
 * looked into, since that would count as read.
 */
export function enviarDesdeFuera(escrito: Escrito, hilos: readonly Hilo[], enviar = enviarMensaje): Promise<string> {
  const tienePorLeer = hilos.some((uno) => claveDe(uno) === claveDe(escrito) && uno.sinLeer > 0);
  return tienePorLeer ? enviar(escrito) : enviarUnaVez(escrito, { enviar });
}
