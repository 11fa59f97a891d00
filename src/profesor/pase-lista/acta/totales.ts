import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import { estadoDe, state } from '../estado';

type Marca = EstadoAsistencia | 'SIN MARCAR';

const CUENTAS: [titulo: string, marca: Marca][] = [
  ['Presentes', 'PRESENTE'],
  ['Ausentes', 'AUSENTE'],
  ['Retardos', 'RETARDO'],
  ['Justificados', 'JUSTIFICADO'],
  ['Sin marcar', 'SIN MARCAR'],
];

/** Gives the totals for the spreadsheet and for paper. Who is out of the room counts only in the last one. */
export function totales(): [titulo: string, cuantos: number][] {
  const marcas = state.alumnos.map((alumno): Marca => estadoDe(alumno) ?? 'SIN MARCAR');
  return [
    ...CUENTAS.map(([titulo, marca]): [string, number] => [titulo, marcas.filter((una) => una === marca).length]),
    ['Total', marcas.length],
  ];
}
