import { nombreDelDia } from '../comun/horas';

const DIAS = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes'];
export const DIAS_COMPLETOS = [...DIAS, 'Sábado'];

export const diaDeHoy = (ahora = new Date()): string => nombreDelDia(ahora);

/** Gives the days to show, with Saturday only if it has classes. */
export const diasConClases = (clases: { dia: string }[]): string[] =>
  clases.some(({ dia }) => dia === 'Sábado') ? DIAS_COMPLETOS : DIAS;
