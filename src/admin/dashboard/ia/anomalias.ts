/*
 * Turns a diagnosis into the list of groups with unusual attendance, or into a sentence when there
 * are none, and writes their number beside the card's title.
 */
import { html } from 'lit-html';
import { escribir } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import type { Diagnostico } from '../../comun/datos/diagnostico-ia';

const anomalia = ({ grupo, descripcion, sugerencia }: Diagnostico['anomalias'][number]) => html`
  <li><strong>${grupo}</strong><p>${descripcion}</p><p class="sugerencia">${icono('target')}${sugerencia}</p></li>`;

/** The groups whose attendance isn't as usual. */
export function dibujarAnomalias({ anomalias }: Diagnostico) {
  // Runs before the empty case is told apart, so an empty list says '0 detectadas'.
  escribir('ai-anomalias-count', `${anomalias.length} detectadas`);
  return anomalias.length
    ? html`<ul class="anomalias">${anomalias.map(anomalia)}</ul>`
    : html`<p class="tesmor-chart-empty">Sin anomalías críticas detectadas el día de hoy.</p>`;
}
