import { mensajeDe } from '../../../runtime/controles';

/** "Error: El grupo ya tiene horario el lunes." */
export const escribirFallo = (error: unknown): string => `Error: ${mensajeDe(error)}`;

/** Puts these words before whatever goes wrong, wherever it shows. */
export const conError = <Dato>(respuesta: Promise<Dato>): Promise<Dato> =>
  respuesta.catch((error) => {
    throw new Error(escribirFallo(error), { cause: error });
  });
