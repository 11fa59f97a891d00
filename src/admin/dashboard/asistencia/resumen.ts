import { html } from 'lit-html';
import { escribirPorcentaje } from '../../../runtime/formato/cifra';
import { insignia } from '../../../runtime/insignia';
import type { Asistencia } from '../../comun/datos/estadisticas';
import { estadoDe } from './donas';

function tendencia(hoy: number, semana: number) {
  if (hoy === semana) return insignia('→ Estable');
  return hoy > semana ? insignia('↑ Mejorando', 'ok') : insignia('↓ Bajando', 'bad');
}

function estado(mes: number) {
  const { texto, tono } = estadoDe(mes);
  return insignia(texto, tono);
}

/** Says in words what the rings show; nothing where a figure is missing. */
export function resumenDePlantel({ hoy, semana, mes }: Asistencia) {
  if (hoy === undefined || semana === undefined || mes === undefined) return '';
  return html`
    <section id="resumen-plantel" class="mt-4">
      <h3 class="mb-2 text-sm font-semibold">Resumen Rápido - Asistencia al Plantel</h3>
      <dl class="tesmor-figures">
        <div><dt class="caption">Tendencia</dt><dd>${tendencia(hoy, semana)}</dd></div>
        <div><dt class="caption">Promedio General</dt><dd><strong>${escribirPorcentaje((hoy + semana + mes) / 3)}</strong></dd></div>
        <div><dt class="caption">Estado</dt><dd>${estado(mes)}</dd></div>
      </dl>
    </section>`;
}
