import { sobreDiez } from '../../comun/calificacion';

/** A level of the official school scale. */
interface NivelSep {
  clase: string;
  siglas: string;
  texto: string;
}

const NIVELES: [desde: number, nivel: NivelSep][] = [
  [9.5, { clase: 'sep-badge-e', siglas: 'E', texto: 'Excelente' }],
  [8.5, { clase: 'sep-badge-mb', siglas: 'MB', texto: 'Muy bien' }],
  [7.5, { clase: 'sep-badge-b', siglas: 'B', texto: 'Bien' }],
  [6, { clase: 'sep-badge-s', siglas: 'S', texto: 'Suficiente' }],
  [Number.NEGATIVE_INFINITY, { clase: 'sep-badge-na', siglas: 'NA', texto: 'No acreditado' }],
];

const SIN_CALIFICAR: NivelSep = { clase: 'sep-badge-none', siglas: '--', texto: 'Sin calificar' };

/** Gives the level of a grade. It does not round: 9.49 is not yet 9.5. */
export function nivelSep(val?: number | string | null): NivelSep {
  const valor = String(val ?? '').trim() === '' ? Number.NaN : sobreDiez(Number(val));
  return NIVELES.find(([desde]) => valor >= desde)?.[1] ?? SIN_CALIFICAR;
}
