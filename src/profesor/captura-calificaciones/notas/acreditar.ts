import { ACREDITA } from '../../comun/calificacion';

/** Tells whether an activity is passed. It takes the same share of its points as a final grade needs of 10. */
export const acreditaActividad = (puntos: number, maximo: number): boolean => 10 * puntos >= ACREDITA * maximo;
