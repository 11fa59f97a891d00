import { render } from 'lit-html';
import { porId } from '../../runtime/elementos';
import { grafica } from '../../runtime/grafica/grafica';
import type { Punto } from '../comun/datos/cifras';

const SEMANA = ['Lun', 'Mar', 'Mié', 'Jue', 'Vie'].map((dia): Punto => ({ dia, porcentaje: undefined }));

/** Draws the attendance of the last days, or an empty week while there is none. */
export function mostrarTendencia(puntos: Punto[] = []): void {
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
