import { nombreDelDia } from '../comun/horas';

const DIAS = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes'];
export const DIAS_COMPLETOS = [...DIAS, 'Sábado'];

export const getDiaActualNombre = (ahora = new Date()): string => nombreDelDia(ahora);

/** The days of the week to show; Saturday only where it has classes. */
export const diasConClases = (clases: { dia: string }[]): string[] =>
  clases.some(({ dia }) => dia === 'Sábado') ? DIAS_COMPLETOS : DIAS;
