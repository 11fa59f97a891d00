import { ACREDITA } from '../../comun/calificacion';

/** An activity is passed with the share of its points that a final grade needs of 10. */
export const acreditaActividad = (puntos: number, maximo: number): boolean => 10 * puntos >= ACREDITA * maximo;
