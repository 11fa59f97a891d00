import { sesionCompartida } from '../sesion/compartida';

/** Has the browser ask before the page is left, until `trabajo` is done: it would be lost with the page. */
export async function sinIrse<Dato>(trabajo: Promise<Dato>): Promise<Dato> {
  const preguntar = (evento: Event) => !sesionCompartida().saliendo && evento.preventDefault();
  addEventListener('beforeunload', preguntar);
  try {
    return await trabajo;
  } finally {
    removeEventListener('beforeunload', preguntar);
  }
}
