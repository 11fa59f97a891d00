import { escribirDia } from '../../runtime/formato/fecha';
import type { Justificacion } from '../comun/datos/justificaciones';

/** Writes the days of a justification: "04/03/2025 - 06/03/2025", or its only one. */
export const escribirDias = ({ inicio, fin }: Justificacion): string =>
  [...new Set([inicio, fin].map(escribirDia))].join(' - ');
