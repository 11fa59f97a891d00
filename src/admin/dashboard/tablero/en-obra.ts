import type { ClaveDeTarjeta } from './catalogo';

/** Cards that nobody can have on the board yet. */
export const EN_OBRA: readonly ClaveDeTarjeta[] = [
  // finanzas, academico
  'dash_calificaciones',
  // resoluciones, calendario, seguridad
];
