/** Fields of the plan. `ejemplo` stands in the field, and in the plan, until something is written there. */
const CAMPOS = {
  planNombrePlantel: { etiqueta: 'Nombre del plantel', ejemplo: 'Centro de Bachillerato Tecnológico' },
  planMatriculaInicial: { etiqueta: 'Matrícula inicial', ejemplo: '1200' },
  planDesercionHistorica: { etiqueta: 'Abandono histórico (%)', ejemplo: '18.4' },
  planMetaRetencion: { etiqueta: 'Meta de retención (%)', ejemplo: '93.5' },
  planRespDireccion: { etiqueta: 'Dirección y liderazgo habilitador', ejemplo: 'Dirección del plantel' },
  planRespOrientacion: { etiqueta: 'Coordinación operativa y triaje', ejemplo: 'Coordinación de orientación' },
  planRespDocente: { etiqueta: 'Enlace académico y tutorías', ejemplo: 'Representante docente' },
  planRespFamilia: { etiqueta: 'Corresponsabilidad familiar', ejemplo: 'Asociación de padres' },
  planAccionN1: { etiqueta: 'Nivel 1: para todo el plantel', ejemplo: '' },
  planAccionN2: { etiqueta: 'Nivel 2: para quien está en amarillo o naranja', ejemplo: '' },
  planAccionN3: { etiqueta: 'Nivel 3: para quien está en rojo o lleva varios días sin venir', ejemplo: '' },
} as const;

export type CampoDelPlan = keyof typeof CAMPOS;

export const CAMPOS_DEL_PLAN: Record<CampoDelPlan, { etiqueta: string; ejemplo: string }> = CAMPOS;

/** Fields that only the school itself can fill in: an example must not pass for its own data. */
export const DATOS_DEL_PLANTEL: readonly CampoDelPlan[] = [
  'planNombrePlantel',
  'planMatriculaInicial',
  'planDesercionHistorica',
  'planMetaRetencion',
];
