import type { PuntoAcceso } from '../../runtime/tipos/asistencia';

/** Where students may register, in the order in which staff choose. */
export const PUNTOS = [
  ['ENTRADA_PLANTEL', 'Entrada al plantel'],
  ['SALIDA_PLANTEL', 'Salida del plantel'],
  ['ENTRADA_CLASE', 'Entrada a clase'],
  ['SALIDA_CLASE', 'Salida de clase'],
] as const satisfies [PuntoAcceso, string][];

/** These codes belong to one class. */
export const esDeClase = (punto: PuntoAcceso): boolean => punto.endsWith('_CLASE');
