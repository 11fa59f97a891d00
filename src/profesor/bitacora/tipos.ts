/** Kinds of entries: their code, and what the form calls them. */
export const TIPOS = [
  ['Merito', 'Mérito (positivo)'],
  ['Demerito', 'Demérito (negativo)'],
  ['Observacion', 'Observación (neutro)'],
] as const;

/** The server adds the points. */
export const SEVERIDADES = [
  ['LEVE', 'Leve (+2 pts EWS)'],
  ['MODERADA', 'Moderada (+5 pts EWS)'],
  ['GRAVE', 'Grave (+10 pts EWS)'],
  ['CRITICA', 'Crítica (+15 pts EWS)'],
] as const;
