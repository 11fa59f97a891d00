import { PeticionRechazada } from './contestacion';

/** A server that breaks down may have done before what it was asked for. */
const esNegativa = (error: unknown) => error instanceof PeticionRechazada && error.estado < 500;

/**
 * Has something done that may be done only once. What the server refuses was not done: whatever stands there is somebody
 * else's. Where no answer comes, `buscar` looks whether it was done all the same, and gives what is said then.
 */
export async function unaVez<Dato, Hallado = Dato>(
  pedido: Promise<Dato>,
  buscar: () => Promise<Hallado | undefined>,
): Promise<Dato | Hallado> {
  try {
    return await pedido;
  } catch (error) {
    const hecho = esNegativa(error) ? undefined : await buscar().catch(() => undefined);
    if (hecho === undefined) throw error;
    return hecho;
  }
}
