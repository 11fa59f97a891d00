// How teachers write to guardians from any screen: idempotent, so a retry after a lost answer is no second message.
import { type Mensaje, propiosIguales } from '../../runtime/datos/mensajes';
import { crearUnaVez } from '../../runtime/una-vez/crear';
import { claveDe, type Escrito, enviarMensaje, type Hilo, pedirMensajes } from './datos/mensajes';

interface Envio {
  /** The conversation as the screen has it. */
  antes?: readonly Mensaje[];
  /** Gives the server's message. */
  enviar?: (escrito: Escrito) => Promise<string>;
}

/** Counts the same words that the guardian has answered, as the teacher sees: sent again, they are another message. */
const contestados = (antes: readonly Mensaje[] = [], texto: string): number =>
  propiosIguales(antes.slice(0, antes.map(({ esMio }) => esMio).lastIndexOf(false) + 1), texto).length;

/** Sends a message, and gives the server's words; empty where the conversation tells that it has arrived before. */
export const enviarMensajeUnaVez = (escrito: Escrito, { antes, enviar = enviarMensaje }: Envio = {}): Promise<string> =>
  crearUnaVez({
    que: ['mensaje', claveDe(escrito), escrito.texto, contestados(antes, escrito.texto)],
    iguales: async () => propiosIguales(await pedirMensajes(escrito), escrito.texto),
    antes: antes && propiosIguales(antes, escrito.texto),
    hacer: async (llegado) => (llegado ? '' : enviar(escrito)),
  });

/**
 * Sends a message where its conversation isn't open. One in which the guardian has written something new, or may have,
 * is not looked into, since that would count as read.
 */
export function enviarDesdeFuera(
  escrito: Escrito,
  hilos: readonly Hilo[] | undefined,
  enviar = enviarMensaje,
): Promise<string> {
  const tienePorLeer = !hilos || hilos.some((uno) => claveDe(uno) === claveDe(escrito) && uno.sinLeer > 0);
  return tienePorLeer ? enviar(escrito) : enviarMensajeUnaVez(escrito, { enviar });
}
