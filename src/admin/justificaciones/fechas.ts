import { formatearFechaCorta } from '../../runtime/formato/fecha';
import type { Justificacion } from '../comun/datos/justificaciones';

/** "04/03/2025": the day that a value begins with. What is no date is shown as it came. */
export const escribirDia = (fecha: string): string =>
  /^\d{4}-\d\d-\d\d/.test(fecha) ? formatearFechaCorta(fecha.slice(0, 10)) : fecha;

/** "04/03/2025 - 06/03/2025", or the one day. */
export const escribirDias = ({ inicio, fin }: Justificacion): string =>
  [...new Set([inicio, fin].map(escribirDia))].join(' - ');
