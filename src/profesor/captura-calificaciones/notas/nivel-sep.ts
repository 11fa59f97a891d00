import { sobreDiez } from '../../comun/calificacion';

/** The band of the official school scale that a grade falls into. */
interface NivelSep {
  badgeClass: string;
  label: string;
  text: string;
}

const NIVELES: [desde: number, nivel: NivelSep][] = [
  [9.5, { badgeClass: 'sep-badge-e', label: 'E', text: 'Excelente' }],
  [8.5, { badgeClass: 'sep-badge-mb', label: 'MB', text: 'Muy bien' }],
  [7.5, { badgeClass: 'sep-badge-b', label: 'B', text: 'Bien' }],
  [6, { badgeClass: 'sep-badge-s', label: 'S', text: 'Suficiente' }],
  [Number.NEGATIVE_INFINITY, { badgeClass: 'sep-badge-na', label: 'NA', text: 'No acreditado' }],
];

const SIN_CALIFICAR: NivelSep = { badgeClass: 'sep-badge-none', label: '--', text: 'Sin calificar' };

/** Takes the grade as it is shown: it does not round. */
export function getSepInfo(val?: number | string | null): NivelSep {
  const valor = String(val ?? '').trim() === '' ? Number.NaN : sobreDiez(Number(val));
  return NIVELES.find(([desde]) => valor >= desde)?.[1] ?? SIN_CALIFICAR;
}
