import { tiraDeCifras } from '../../../runtime/cifras';
import type { Diagnostico } from '../../comun/datos/diagnostico-ia';

/** Estimates from the critical alerts how many more students are at some risk, and how many of a hundred stay. */
export const proyectar = (criticos: number) => ({
  moderados: Math.round(1.5 * criticos),
  retencion: Math.min(99, Math.max(70, 100 - Math.round(0.4 * criticos))),
});

export function dibujarProyeccion({ alertas }: Diagnostico) {
  const proyeccion = alertas === undefined ? undefined : proyectar(alertas);
  return tiraDeCifras([
    { valor: alertas, leyenda: 'Riesgo alto (crítico)', detalle: 'Requieren tutoría prioritaria' },
    { valor: proyeccion?.moderados, leyenda: 'Riesgo moderado', detalle: 'Estimado a partir del riesgo alto' },
    { valor: proyeccion?.retencion, unidad: '%', leyenda: 'Retención proyectada', detalle: 'Permanencia estimada' },
  ]);
}
