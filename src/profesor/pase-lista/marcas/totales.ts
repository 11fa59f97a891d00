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

/** The class as it leaves the screen, for the spreadsheet and on paper: who is out of the room counts in the total only. */
export function totales(): [titulo: string, cuantos: number][] {
  const marcas = state.alumnos.map((alumno): Marca => estadoDe(alumno) ?? 'SIN MARCAR');
  return [
    ...CUENTAS.map(([titulo, marca]): [string, number] => [titulo, marcas.filter((una) => una === marca).length]),
    ['Total', marcas.length],
  ];
}
