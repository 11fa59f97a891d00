import { aLoSumo } from '../a-lo-sumo';

/** Longest time that a page waits for what the phone reads or writes. */
const ESPERA_MAXIMA = 1500;

export const esperarAlTelefono = (trabajo?: Promise<unknown>): Promise<unknown> => aLoSumo(ESPERA_MAXIMA, trabajo);
