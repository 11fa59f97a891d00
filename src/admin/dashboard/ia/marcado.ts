/*
 * Builds the markup of the three AI cards and of the banner that suggests a board. The loaders in
 * this folder fill them in by id, so the ids here and there must agree. The banner starts hidden
 * and its apply button disabled: sugerencia.ts shows the one when a suggested card is missing from
 * the board, and enables the other once the suggestion has arrived.
 */
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { enlaceDeTarjeta, tarjeta } from '../tablero/tarjeta';

/**
 * The button shows an icon alone, so aria-label gives it its name for screen readers.
 * diagnostico.ts listens to it by its id and marks it busy during a load.
 */
export const diagnostico = tarjeta('dash_ai_diagnostico', {
  id: 'ai-diagnostico',
  titulo: 'Diagnóstico ejecutivo con IA',
  etiqueta: 'IA',
  texto: 'Evaluación heurística integral y análisis de tendencias en tiempo real',
  mientras: 'Evaluando registros de asistencia, faltas y justificaciones...',
  alto: 71,
  controles: html`<button type="button" id="btn-refresh-ai" class="tesmor-btn is-quiet is-icon" title="Regenerar análisis con IA" aria-label="Regenerar análisis con IA">${icono('refresh')}</button>`,
});

/**
 * The counter starts empty, since a number would claim a result before the analysis is in. It lies
 * among the controls, outside the list that gets redrawn.
 */
export const anomalias = tarjeta('dash_ai_anomalias', {
  id: 'ai-anomalias-container',
  titulo: 'Radar de anomalías de asistencia',
  etiqueta: 'Detección IA',
  texto: 'Desviaciones estadísticas inusuales detectadas en grupos y turnos',
  mientras: 'Identificando grupos o asignaturas con dispersión de inasistencias...',
  alto: 200,
  controles: html`<span id="ai-anomalias-count" class="text-sm text-ink-2"></span>`,
});

/**
 * The figures are drawn by dibujarProyeccion into 'ai-ews', from the same answer as the two cards
 * above.
 */
export const proyeccion = tarjeta('dash_ai_predictivo_ews', {
  id: 'ai-ews',
  titulo: 'Modelo predictivo EWS (sistema de alerta temprana)',
  etiqueta: 'Score IA ABC',
  texto: 'Detección de patrones tempranos de abandono escolar basados en el modelo ABC',
  alto: 200,
  controles: enlaceDeTarjeta('Ver EWS completo', '/admin/Seguimiento_ABC/index.html'),
});

/** Suggested board. It stands in its place while the suggestion is on its way: the board under it doesn't move. */
export const sugerencia = html`
<section id="dashboard-ai-suggestion-banner" class="tesmor-card hidden" aria-labelledby="ai-suggestion-title">
<header>${icono('wand_stars')}<h2 id="ai-suggestion-title">Sugerencia IA</h2><span id="ai-suggestion-role-badge" class="tesmor-badge is-info hidden">Rol</span></header>
<p id="ai-suggestion-reason">Cargando recomendación del copiloto...</p>
<div id="ai-interactive-chips-wrapper" data-scrolls role="group" tabindex="0" aria-label="Tarjetas recomendadas"><span>Recomendadas:</span><div id="ai-interactive-chips"></div></div>
<div class="acciones"><button type="button" id="btn-apply-ai-layout" class="tesmor-btn" disabled>Aplicar</button>
<button type="button" id="btn-dismiss-ai-layout" class="tesmor-btn is-quiet is-icon" title="Descartar sugerencia" aria-label="Descartar sugerencia">${icono('close')}</button></div>
</section>`;
