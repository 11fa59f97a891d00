import { render } from 'lit-html';
import { porId } from '../../runtime/elementos';
import { grafica } from '../../runtime/grafica/grafica';
import type { Punto } from '../comun/datos/cifras';

const SEMANA = ['Lun', 'Mar', 'Mié', 'Jue', 'Vie'].map((dia): Punto => ({ dia, porcentaje: undefined }));

/** Attendance on the last days. Before there are any, a week without a line. */
export function renderizarGraficaTendencia(puntos: Punto[] = []): void {
  const dias = puntos.length ? puntos : SEMANA;
  render(
    grafica({
      tipo: 'lineas',
      nombres: dias.map(({ dia }) => dia),
      series: [{ nombre: '% Asistencia', valores: dias.map(({ porcentaje }) => porcentaje) }],
      unidad: '%',
      maximo: 100,
      valores: true,
      vacia: false,
      detalle: ({ valor }) => `${valor}% asistencia promedio`,
    }),
    porId('tendencia'),
  );
}
