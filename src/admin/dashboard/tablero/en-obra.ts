import type { ClaveDeTarjeta } from './catalogo';

/** Cards that nobody can have on the board yet. */
export const EN_OBRA: readonly ClaveDeTarjeta[] = [
  // finanzas, academico
  'dash_cobranza',
  'dash_cobranza_dia',
  'dash_adeudos',
  'dash_becas',
  'dash_resumen_financiero',
  'dash_calificaciones',
  'dash_alumnos_riesgo',
  // resoluciones, calendario, seguridad
  'dash_resoluciones',
  'dash_calendario',
  'dash_alertas_seguridad',
  'dash_seguridad_resumen',
  'dash_auditoria',
  'dash_salud_datos',
];
