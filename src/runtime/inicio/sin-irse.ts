import { sesionCompartida } from '../sesion/compartida';

/**
 * Waits for what would be lost with the page, or for news of it: until it is done, the browser asks before the page is
 * left.
 */
export async function sinIrse<Dato>(trabajo: Promise<Dato>): Promise<Dato> {
  const preguntar = (evento: Event) => !sesionCompartida().saliendo && evento.preventDefault();
  addEventListener('beforeunload', preguntar);
  try {
    return await trabajo;
  } finally {
    removeEventListener('beforeunload', preguntar);
  }
}
