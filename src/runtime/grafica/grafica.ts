import { html, nothing } from 'lit-html';
import { leyenda } from './leyenda';
import './lienzo';
import { resumenDe } from './resumen';
import { esRedonda, estaVacia, type Grafica } from './tipos';

export { colorDelServidor } from './tema';
export type { Color, Grafica, GraficaConEjes, GraficaRedonda } from './tipos';

/** Gives the height for lying bars: each row is as high as a finger, however many there are. */
const altoDeFilas = ({ nombres, series }: { nombres: string[]; series: unknown[] }) =>
  `${40 + nombres.length * (16 + series.length * 20)}px`;

/**
 * A chart, as a part of any template: `cargarEn(lugar, pedirDias, (dias) => grafica({ … }))`. Drawn again, it is
 * refilled. `--chart-height` on any element around it sets its height.
 */
export function grafica(datos: Grafica) {
  const { id, tipo, vacia = 'Sin datos disponibles' } = datos;
  if (vacia && estaVacia(datos)) return html`<p class="tesmor-chart-empty">${vacia}</p>`;
  const centro = esRedonda(datos) && datos.centro;
  return html`
    <figure
      class="tesmor-chart ${esRedonda(datos) ? 'is-round' : ''}"
      style=${!esRedonda(datos) && tipo === 'horizontales' ? `--rows-height:${altoDeFilas(datos)}` : nothing}
    >
      <tesmor-lienzo role="img" aria-label=${resumenDe(datos)} .grafica=${datos}>
        <canvas id=${id ?? nothing}></canvas>
        ${centro ? html`<p><strong>${centro[0]}</strong>${centro[1]}</p>` : ''}
      </tesmor-lienzo>
      ${leyenda(datos)}
    </figure>`;
}
