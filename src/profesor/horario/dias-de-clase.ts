const DIAS = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes'];
export const DIAS_COMPLETOS = [...DIAS, 'Sábado'];

/** "Domingo" to "Sábado" */
export const getDiaActualNombre = (ahora = new Date()): string => ['Domingo', ...DIAS_COMPLETOS][ahora.getDay()] ?? '';

/** The days of the week to show; Saturday only where it has classes. */
export const diasConClases = (clases: { dia: string }[]): string[] =>
  clases.some(({ dia }) => dia === 'Sábado') ? DIAS_COMPLETOS : DIAS;
