// Sends what a teacher has written, or leaves it in the device's outbox until the school can take it.
import { seNego } from '../../runtime/pendientes/negativa';
import { PeticionRechazada, terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { encolar, sinConexion } from './dispositivo';

/** Why something waits on the device. */
type Espera = 'sin red' | 'sin sesión' | 'sin respuesta';

/**
 * Tells whether the school has refused it. Else it may go later: nobody answered, or the server wants a new sign-in.
 */
export const esNegativa = (error: unknown): error is PeticionRechazada =>
  error instanceof PeticionRechazada && seNego(error.estado) && !terminoLaSesion(error);

/** Gives the answer, or why it waits. Fails with the school's reason for a refusal, which its author reads at once. */
export async function enviarODejar<Dato>(
  enviar: () => Promise<Dato>,
  dejar: () => Promise<unknown> | undefined,
): Promise<{ llegada: Dato } | { espera: Espera }> {
  if (sinConexion() && (await encolar(dejar))) return { espera: 'sin red' };
  try {
    return { llegada: await enviar() };
  } catch (error) {
    if (esNegativa(error) || !(await encolar(dejar))) throw error;
    return { espera: terminoLaSesion(error) ? 'sin sesión' : 'sin respuesta' };
  }
}
