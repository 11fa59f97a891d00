import { conMotivo } from '../../../runtime/controles';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/**
 * Begins a failure's text: "No se puede eliminar" if the server refuses, "Error al eliminar" if a second try may do.
 */
export async function explicando<Dato>(que: string, pedido: Promise<Dato>): Promise<Dato> {
  try {
    return await pedido;
  } catch (error) {
    const siFalla = error instanceof PeticionRechazada ? `No se puede ${que}` : `Error al ${que}`;
    throw conMotivo(siFalla, error);
  }
}
