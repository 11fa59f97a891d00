import { html } from 'lit-html';
import { grafica } from '../../../runtime/grafica/grafica';
import type { Seguimiento } from '../../comun/datos/riesgo';

/** How the student's score has moved. */
export const historial = (puntos: Seguimiento['historial']) => html`
  <section class="tesmor-card tesmor-chart-card [--chart-height:200px]" aria-labelledby="historial-titulo">
    <header><h2 id="historial-titulo">Historial</h2></header>
    ${grafica({
      tipo: 'lineas',
      nombres: puntos.map(({ fecha }) => fecha),
      series: [{ nombre: 'Score de Riesgo', valores: puntos.map(({ score }) => score), color: '#EF4444' }],
      maximo: 1,
      vacia: 'Sin historial de riesgo disponible.',
    })}
  </section>`;
