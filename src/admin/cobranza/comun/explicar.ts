import { mensajeDe } from '../../../runtime/controles';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** Tells "No se puede eliminar", which the server says, from "Error al eliminar", which may do the next time. */
export async function explicando<Dato>(que: string, pedido: Promise<Dato>): Promise<Dato> {
  try {
    return await pedido;
  } catch (error) {
    const siFalla = error instanceof PeticionRechazada ? `No se puede ${que}` : `Error al ${que}`;
    throw new Error(`${siFalla}: ${mensajeDe(error)}`, { cause: error });
  }
}
