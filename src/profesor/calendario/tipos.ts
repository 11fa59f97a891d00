// The calendar's colours, by type of event, and the legend that explains them.

const CLASES = new Map([
  ['VACACIONES', 'is-vacaciones'],
  ['FESTIVO', 'is-festivo'],
  ['EVENTO', 'is-evento'],
  ['EVALUACION', 'is-evaluacion'],
  ['EXAMEN', 'is-evaluacion'],
]);

export const colorDeEvento = (tipo = ''): string => CLASES.get(tipo) ?? 'is-otro';

export const colorDePunto = (tipo = ''): string => (tipo === 'CLASE' ? 'is-clase' : (CLASES.get(tipo) ?? 'is-evento'));

export const LEYENDA = [
  ['is-clase', 'Mis clases'],
  ['is-vacaciones', 'Vacaciones'],
  ['is-evento', 'Eventos escolares'],
  ['is-evaluacion', 'Evaluaciones'],
  ['is-festivo', 'Días festivos'],
] as const;
