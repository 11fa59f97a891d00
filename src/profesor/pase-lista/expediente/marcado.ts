import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

export const avisoDeEvasion = html`
<div id="banner-radar-evasion" class="tesmor-notice is-warn mb-3 hidden narrow:mb-2 narrow:gap-2 narrow:py-1 narrow:pr-1 narrow:text-xs">${icono('warning')}<span id="banner-radar-evasion-texto" class="grow"></span><button type="button" id="btn-banner-ver-evasion" class="tesmor-btn">Ver</button></div>`;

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

const pestana = ([nombre, texto]: (typeof PESTANAS)[number], i: number) => html`
<button type="button" role="tab" id="tab-btn-${nombre}" aria-controls="tab-panel-${nombre}" aria-selected="${String(i === 0)}">${texto}</button>`;

const panel = (nombre: (typeof PESTANAS)[number][0], contenido: ReturnType<typeof html>) => html`
<div role="tabpanel" id="tab-panel-${nombre}" aria-labelledby="tab-btn-${nombre}"${nombre !== 'ficha' && html` class="hidden"`}>${contenido}</div>`;

const dato = (id: string, nombre: string) => html`
<div class="py-2"><dt class="text-sm text-ink-2">${nombre}</dt><dd id="${id}">—</dd></div>`;

const cifra = (id: string, nombre: string) => html`
<div><span id="${id}" class="figure">0</span><span class="caption">${nombre}</span></div>`;

export const expediente = panelLateral({
  id: 'modal-expediente-360',
  titulo: 'Expediente 360°',
  idCierre: 'btn-cerrar-expediente-360',
  atiendeLaPantalla: true,
  contenido: html`
<div class="mb-4 flex items-center gap-3"><img id="exp360-foto" class="size-14 rounded-full object-cover" src="/IMG/default-avatar.png" alt=""><div><strong id="exp360-nombre" class="block"></strong><span id="exp360-control" class="text-sm text-ink-2"></span></div></div>
<div class="tesmor-segments mb-4 overflow-x-auto" role="tablist" aria-label="Expediente">${PESTANAS.map(pestana)}</div>
${panel(
  'ficha',
  html`<dl class="divide-y divide-line">
${dato('exp-curp', 'CURP')}${dato('exp-grupo', 'Grupo y turno')}${dato('exp-fechanac', 'Fecha de nacimiento')}${dato('exp-domicilio', 'Domicilio')}${dato('exp-tutor-nombre', 'Tutor')}
<div class="py-2"><dt class="text-sm text-ink-2">Teléfono del tutor</dt><dd><a id="exp-tutor-tel" class="text-action-ink">—</a></dd></div>
${dato('exp-tutor-correo', 'Correo del tutor')}</dl>`,
)}
${panel(
  'asistencia',
  html`<div class="tesmor-figures mb-4">${cifra('exp-total-clases', 'Clases')}${cifra('exp-total-asistencias', 'Asistencias')}${cifra('exp-total-retardos', 'Retardos')}${cifra('exp-total-faltas', 'Faltas')}</div>
<span id="exp-sep80-badge" class="tesmor-badge"></span><p id="exp-sep80-desc" class="mt-2 text-sm"></p>`,
)}
${panel('calificaciones', html`<div id="exp-calificaciones-container" class="divide-y divide-line"></div>`)}
${panel('ews', html`<div class="flex items-center gap-4"><span id="exp-ews-badge" class="tesmor-badge"><span id="exp-ews-score" class="text-2xl">0</span></span><span id="exp-ews-nivel"></span></div>`)}
${panel('bitacora', html`<div id="exp-bitacora-container" class="grid gap-3"></div>`)}`,
  pie: html`<button type="button" id="btn-cerrar-expediente-360-footer" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});
