// The colours of what stands in the calendar. The legend says what they mean.

const CLASES = new Map([
  ['VACACIONES', 'is-vacaciones'],
  ['FESTIVO', 'is-festivo'],
  ['EVENTO', 'is-evento'],
  ['EVALUACION', 'is-evaluacion'],
  ['EXAMEN', 'is-evaluacion'],
]);

/** A school event in the month. */
export const getEventoBgClass = (tipo = ''): string => CLASES.get(tipo) ?? 'is-otro';

/** The same event's dot in a list. */
export const getTipoClass = (tipo = ''): string => (tipo === 'CLASE' ? 'is-clase' : (CLASES.get(tipo) ?? 'is-evento'));

export const LEYENDA = [
  ['is-clase', 'Mis clases'],
  ['is-vacaciones', 'Vacaciones'],
  ['is-evento', 'Eventos escolares'],
  ['is-evaluacion', 'Evaluaciones'],
  ['is-festivo', 'Días festivos'],
] as const;
