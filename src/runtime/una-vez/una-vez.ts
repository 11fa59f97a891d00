import { fueRechazado } from './noticia';

/**
 * Makes a request idempotent, on servers without `Idempotency-Key` too. Where no answer comes, `buscar` looks whether
 * it was carried out, and gives what is said then. After a refusal nothing is looked for: whatever stands there is
 * somebody else's.
 */
export async function unaVez<Dato, Hallado = Dato>(
  pedido: Promise<Dato>,
  buscar: () => Promise<Hallado | undefined>,
): Promise<Dato | Hallado> {
  try {
    return await pedido;
  } catch (error) {
    const hecho = fueRechazado(error) ? undefined : await buscar().catch(() => undefined);
    if (hecho === undefined) throw error;
    return hecho;
  }
}
