import { render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { escribir, porId } from '../../runtime/elementos';
import { redondear } from '../../runtime/formato/redondear';
import { conMiles } from '../../runtime/formato/texto';
import { grafica } from '../../runtime/grafica/grafica';
import type { Color } from '../../runtime/grafica/tipos';
import { cargarJuntos } from '../../runtime/listas/cargar-juntos';
import { type EstadisticasDeCalificaciones, pedirEstadisticasDeCalificaciones } from '../comun/datos/calificaciones';

const conDecimal = (valor: number | undefined, unidad = '') =>
  valor ? `${redondear(valor).toFixed(1)}${unidad}` : '-';

function titular({ promedio, calificados }: EstadisticasDeCalificaciones): string {
  if (promedio) return `${redondear(promedio).toFixed(1)} Prom`;
  return calificados ? `${conMiles(calificados)} Evaluados` : 'En curso';
}

/** Shows the figures; "—" until there is an answer. */
function mostrarCifras(estadisticas?: EstadisticasDeCalificaciones): void {
  if (estadisticas) escribir('titular', titular(estadisticas));
  const { periodo, calificados, alumnos, promedio, reprobados, asistencia } = estadisticas ?? {};
  render(
    tiraDeCifras([
      {
        leyenda: 'Alumnos calificados',
        valor: calificados,
        detalle: alumnos === undefined ? undefined : `de ${conMiles(alumnos)} totales`,
      },
      {
        leyenda: 'Promedio general',
        valor: estadisticas && conDecimal(promedio),
        detalle: periodo || 'Período actual',
      },
      { leyenda: 'Reprobados', valor: reprobados, detalle: 'Requieren atención' },
      {
        leyenda: 'Asistencia promedio',
        valor: estadisticas && conDecimal(asistencia, '%'),
        detalle: 'Vinculada a notas',
      },
    ]),
    porId('cifras'),
  );
}

interface Barras {
  nombre: string;
  materias: EstadisticasDeCalificaciones['mejoresPromedios'];
  maximo?: number;
  color?: Color;
}

const barras = ({ nombre, materias, maximo, color }: Barras) =>
  grafica({
    tipo: 'horizontales',
    nombres: materias.map(({ materia }) => materia),
    series: [{ nombre, valores: materias.map(({ valor }) => valor), color }],
    maximo,
    valores: true,
    vacia: 'Sin datos disponibles',
  });

/** Fills the figures and both charts with one answer. */
export function cargarEstadisticas(): Promise<void> {
  mostrarCifras();
  return cargarJuntos(pedirEstadisticasDeCalificaciones, {
    'mejores-promedios': (estadisticas) => {
      mostrarCifras(estadisticas);
      return barras({ nombre: 'Promedio', materias: estadisticas.mejoresPromedios, maximo: 10 });
    },
    'mas-reprobados': ({ masReprobados }) => barras({ nombre: 'Reprobados', materias: masReprobados, color: 'bad' }),
  });
}
