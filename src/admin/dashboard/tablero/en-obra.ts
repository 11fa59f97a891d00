import type { ClaveDeTarjeta } from './catalogo';

/** Cards that nobody can have on the board yet. */
export const EN_OBRA: readonly ClaveDeTarjeta[] = [
  // finanzas, academico
  'dash_calificaciones',
  // resoluciones, calendario, seguridad
  'dash_alertas_seguridad',
  'dash_seguridad_resumen',
  'dash_auditoria',
  'dash_salud_datos',
];
