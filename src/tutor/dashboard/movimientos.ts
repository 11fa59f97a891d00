import { html, type TemplateResult } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { escribirDiaYMes } from '../../runtime/formato/fecha';
import type { Panel, Paso } from '../comun/datos/panel';
import { conPunto, escribirHoras, tonoDe } from './paso';

/** Writes a day as "13 oct"; of what is no date, as much as there is room for. */
export const escribirFecha = (fecha: string): string => escribirDiaYMes(fecha).slice(0, 10);

function fila({ estado, fecha, entrada, salida, tipo }: Paso) {
  const horas = escribirHoras([entrada, salida], ' — ');
  return html`
    <li class="flex items-start gap-3 py-2.5 pr-4">
      <span class="key">${escribirFecha(fecha)}</span>
      ${conPunto(tonoDe(estado), estado || 'Sin estado', [horas, tipo || 'Plantel'].filter(Boolean).join(' · '))}
    </li>`;
}

const sinMovimientos = vacio({
  title: 'Sin historial reciente',
  description: 'Las bitácoras de asistencia aparecerán conforme se generen registros en el plantel',
});

export const ultimosMovimientos = ({ movimientos }: Panel): TemplateResult => html`
  <section class="tesmor-card is-list overflow-hidden">
    <h2 class="border-b border-line p-4 font-bold">Últimos movimientos</h2>
    <ul id="movimientos-list" class="tesmor-register [--margin:72px]">
      ${movimientos.length ? movimientos.map(fila) : html`<li>${sinMovimientos}</li>`}
    </ul>
  </section>`;
