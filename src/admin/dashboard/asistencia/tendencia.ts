import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { grafica } from '../../../runtime/grafica/grafica';
import type { Estadisticas } from '../../comun/datos/estadisticas';
import { modoDe } from './modo';

const SERIES = {
  plantel: { nombre: 'Asistencia al plantel (%)', color: 1 },
  clases: { nombre: 'Asistencia a clases (%)', color: 2 },
} as const;

/** Draws attendance on each of the last seven days. */
export function graficaDeTendencia({ tendencia }: Estadisticas) {
  const modo = modoDe('tendencia');
  const dias = tendencia[modo];
  return grafica({
    id: 'tendenciaAsistenciaChart',
    tipo: 'lineas',
    nombres: dias.map(({ nombre }) => nombre),
    series: [{ ...SERIES[modo], valores: dias.map(({ porcentaje }) => porcentaje) }],
    unidad: '%',
    maximo: 100,
    vacia: false,
    detalle: ({ valor, lugar }) => [
      `Asistencia: ${escribirPorcentaje(valor)}`,
      `Asistencias: ${dias[lugar]?.asistencias}`,
      `Faltas: ${dias[lugar]?.faltas}`,
    ],
  });
}
