import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { nombreDelDia } from '../comun/horas';

const DIAS = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes'];
export const DIAS_COMPLETOS = [...DIAS, 'Sábado'];

export const diaDeHoy = (ahora = enLaEscuela()): string => nombreDelDia(ahora);

/** Gives the days to show, with Saturday and Sunday only if they have classes. */
export const diasConClases = (clases: { dia: string }[]): string[] => [
  ...DIAS,
  ...['Sábado', 'Domingo'].filter((finDeSemana) => clases.some(({ dia }) => dia === finDeSemana)),
];
