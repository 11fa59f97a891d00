import { escribirCifra } from '../../../runtime/formato/cifra';
import type { AlumnoConRiesgo } from '../../comun/datos/riesgo';

/** Sums up a student's behaviour; where nothing is known of it, what he owes. */
export function resumirConducta({ incidencias, observaciones, totalIncidencias, deuda }: AlumnoConRiesgo): string {
  if (incidencias !== undefined || observaciones !== undefined)
    return `${incidencias ?? 0} inc. / ${observaciones ?? 0} obs.`;
  if (totalIncidencias) return `${totalIncidencias} inc.`;
  return deuda ? escribirCifra(deuda, '$') : '0 inc.';
}

export const llamaLaAtencion = ({ incidencias = 0, pilarC, totalIncidencias }: AlumnoConRiesgo): boolean =>
  incidencias > 0 || pilarC > 0 || totalIncidencias > 0;
