import type { TemplateResult } from 'lit-html';
import { barra } from '../../runtime/barra';

/** Whoever attends less than this share of the classes is not graded. */
export const ASISTENCIA_MINIMA = 80;

/** Below 60 % nothing can be made up for. */
const tintaDe = (porcentaje: number) =>
  porcentaje >= ASISTENCIA_MINIMA ? 'text-ok' : porcentaje >= 60 ? 'text-warn' : 'text-bad';

/** How much of the classes somebody attended, as a bar. The figure stands beside it. */
export const barraDeAsistencia = (porcentaje: number): TemplateResult => barra(porcentaje, tintaDe(porcentaje));
