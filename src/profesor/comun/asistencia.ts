import type { TemplateResult } from 'lit-html';
import { barra } from '../../runtime/barra';
import type { EstadoAsistencia } from '../../runtime/tipos/asistencia';

/** Marks in words, for lists that are read later. */
export const MARCA_EN_PALABRAS: Record<EstadoAsistencia, string> = {
  PRESENTE: 'Presente',
  AUSENTE: 'Falta',
  RETARDO: 'Retardo',
  JUSTIFICADO: 'Justificado',
  EN_PAUSA: 'Fuera del aula',
};

/** The share of classes, in percent, that a student must attend to be graded. */
export const ASISTENCIA_MINIMA = 80;

/** The bar's colour. Below 60 % nobody can make up for it any more. */
const tintaDe = (porcentaje: number) =>
  porcentaje >= ASISTENCIA_MINIMA ? 'text-ok' : porcentaje >= 60 ? 'text-warn' : 'text-bad';

/** A bar for the share of classes that somebody attended. The figure stands beside it. */
export const barraDeAsistencia = (porcentaje: number): TemplateResult => barra(porcentaje, tintaDe(porcentaje));
