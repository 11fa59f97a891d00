import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';
import { pestanas } from '../../../pages/pestanas';

export const avisoDeEvasion = html`
<div id="banner-radar-evasion" class="tesmor-notice is-warn hidden" title="Alumnos en el plantel que no están en el aula">${icono('warning')}<span id="banner-radar-evasion-texto"></span><button type="button" id="btn-banner-ver-evasion" class="tesmor-btn">Ver</button></div>`;

export const radarEvasion = panelLateral({
  id: 'modal-radar-evasion',
  titulo: 'Radar de evasión',
  idCierre: 'btn-cerrar-radar-evasion',
  atiendeLaPantalla: true,
  contenido: html`<div id="radar-evasion-list" class="grid gap-3"></div>`,
  pie: html`<button type="button" id="btn-cerrar-radar-evasion-footer" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});

const PESTANAS = [
  ['ficha', 'Ficha'],
  ['asistencia', 'Asistencia'],
  ['calificaciones', 'Notas'],
  ['ews', 'Riesgo'],
  ['bitacora', 'Bitácora'],
] as const;

export const expediente = panelLateral({
  id: 'modal-expediente-360',
  titulo: 'Expediente 360°',
  idCierre: 'btn-cerrar-expediente-360',
  atiendeLaPantalla: true,
  contenido: html`
<div class="mb-4 flex items-center gap-3"><img id="exp360-foto" loading="lazy" class="size-14 rounded-full object-cover" src="/IMG/default-avatar.png" alt=""><div><strong id="exp360-nombre" class="block"></strong><span id="exp360-control" class="text-sm text-ink-2"></span></div></div>
${pestanas(
  'Expediente',
  PESTANAS.map(([nombre, texto]) => ({ id: `tab-panel-${nombre}`, idBoton: `tab-btn-${nombre}`, texto })),
)}`,
  pie: html`<button type="button" id="btn-cerrar-expediente-360-footer" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});
