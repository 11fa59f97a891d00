import { tiraDeCifras } from '../../../src/runtime/cifras';
import { grafica } from '../../../src/runtime/grafica/grafica';
import { cargarJuntos } from '../../../src/runtime/listas/cargar-juntos';
import { pedirResumen } from './datos';

/** Fills the figures and the chart from one answer. */
export const cargarResumen = () =>
  cargarJuntos(pedirResumen, {
    cifras: ({ total, activos, huerfanos }) =>
      tiraDeCifras([
        { leyenda: 'Total general', valor: total },
        { leyenda: 'Activos', valor: activos },
        { leyenda: 'Huérfanos', valor: huerfanos },
      ]),
    'por-grado': ({ grados }) =>
      grafica({
        tipo: 'horizontales',
        nombres: grados.map(({ nombre }) => nombre),
        series: [{ nombre: 'Alumnos', valores: grados.map(({ alumnos }) => alumnos) }],
        valores: true,
      }),
  });
