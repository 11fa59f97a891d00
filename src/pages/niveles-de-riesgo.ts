/** Levels of a student's risk to choose from, the highest first. */
export const NIVELES_DE_RIESGO = [
  ['CRITICO', 'Crítico'],
  ['ALTO', 'Alto'],
  ['MEDIO', 'Medio'],
  ['BAJO', 'Bajo'],
  ['SIN_RIESGO', 'Sin riesgo'],
] as const;
