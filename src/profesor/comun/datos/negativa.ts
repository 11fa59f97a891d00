import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** Tells a plain refusal from an expired session, too many requests and a server in trouble. */
export const esNegativa = (error: unknown): error is PeticionRechazada =>
  error instanceof PeticionRechazada && (error.estado < 400 || error.estado === 404);

/** Gives the server's reason for a refusal. Empty where it gave none, and where nobody answered. */
export const motivoDeNegativa = (error: unknown): string => (error instanceof PeticionRechazada ? error.message : '');

/**
 * Gives `nada` after a plain refusal, which with some lists means that they are empty. Other failures stay failures.
 */
export const siHayNegativa =
  <Dato>(nada: Dato) =>
  (error: unknown): Dato => {
    if (esNegativa(error)) return nada;
    throw error;
  };
