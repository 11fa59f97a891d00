import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';

/** The server's plain no. An expired session, too many requests and a server in trouble say nothing about what was asked. */
export const esNegativa = (error: unknown): error is PeticionRechazada =>
  error instanceof PeticionRechazada && (error.estado < 400 || error.estado === 404);

/** Why the server said no. Empty where it gave no reason, and where nobody answered. */
export const motivoDeNegativa = (error: unknown): string => (error instanceof PeticionRechazada ? error.message : '');

/** For lists of which a plain no says that there is nothing in them. Anything else stays a failure. */
export const siHayNegativa =
  <Dato>(nada: Dato) =>
  (error: unknown): Dato => {
    if (esNegativa(error)) return nada;
    throw error;
  };
