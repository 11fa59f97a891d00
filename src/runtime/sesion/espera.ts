import { aLoSumo } from '../a-lo-sumo';

/** A page does not wait longer than this for what the phone reads or writes. */
const ESPERA_MAXIMA = 1500;

/** Settled when the phone is done, or when it has taken too long. */
export const esperarAlTelefono = (trabajo?: Promise<unknown>): Promise<unknown> => aLoSumo(ESPERA_MAXIMA, trabajo);
