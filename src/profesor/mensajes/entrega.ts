import type { Mensaje } from '../../runtime/datos/mensajes';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type Escrito, enviarMensaje, pedirMensajes } from '../comun/datos/mensajes';
import { claveDe } from './estado';

/** Of each message that got no answer: how many like it the conversation had before. */
const sinNoticia = new Map<string, number>();

/**
 * Sends a message, once. Where the answer got lost the conversation tells whether the message arrived all the same: then,
 * or when it is sent again. `antes` is the conversation as the screen has it.
 */
export async function enviarUnaVez(escrito: Escrito, antes?: readonly Mensaje[]): Promise<void> {
  const clave = `${claveDe(escrito)} ${escrito.texto}`;
  const contar = (mensajes: readonly Mensaje[]) =>
    mensajes.filter(({ esMio, texto }) => esMio && texto === escrito.texto).length;
  const haLlegado = async (habia: number) => contar(await pedirMensajes(escrito)) > habia;
  const pendiente = sinNoticia.get(clave);
  if (pendiente === undefined || !(await haLlegado(pendiente))) {
    const conocidos = antes ?? (await pedirMensajes(escrito).catch(() => undefined));
    try {
      await enviarMensaje(escrito);
    } catch (error) {
      if (!(error instanceof SinRespuesta && conocidos)) throw error;
      const habia = contar(conocidos);
      sinNoticia.set(clave, habia);
      if (!(await haLlegado(habia).catch(() => false))) throw error;
    }
  }
  sinNoticia.delete(clave);
}
