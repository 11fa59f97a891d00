import type { PuntoAcceso } from '../../runtime/tipos/asistencia';

/** Points where students may register, in the order of the list. */
export const PUNTOS = [
  ['ENTRADA_PLANTEL', 'Entrada al plantel'],
  ['SALIDA_PLANTEL', 'Salida del plantel'],
  ['ENTRADA_CLASE', 'Entrada a clase'],
  ['SALIDA_CLASE', 'Salida de clase'],
] as const satisfies [PuntoAcceso, string][];

/** Whether the codes of a point belong to one class. */
export const esDeClase = (punto: PuntoAcceso): boolean => punto.endsWith('_CLASE');
