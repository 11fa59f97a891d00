import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';

const cifra = (nombre: string, texto: string, ademas?: Markup) => html`
<button type="button" id="btn-stat-${nombre}" aria-pressed="false" title="Mostrar al inicio"><span id="stat-${nombre}" class="figure">0</span><span class="caption">${texto}</span>${ademas}</button>`;

/** The figures of the class. Pressed, each one brings its students to the top. */
export const cifras = html`
<div class="tesmor-figures cifras-clase">
${cifra('presentes', 'Presentes', html`<span id="stat-justificados" class="caption"></span>`)}
${cifra('ausentes', 'Ausentes')}
${cifra('retardos', 'Retardos')}
${cifra('sin-marcar', 'Sin marcar')}
</div>`;

const HERRAMIENTAS = [
  ['PROYECTAR_QR', 'Proyectar QR'],
  ['ESCANEAR_QR', 'Escanear credenciales'],
  ['PASE_VOZ', 'Pase por voz'],
  ['COPILOTO_IA', 'Resumen del grupo'],
  ['EXPORT_EXCEL', 'Descargar Excel'],
  ['EXPORT_PDF', 'Imprimir acta'],
];

/** The line over the list: marks for all, search, views and tools. */
export const barraDeLista = html`
<div id="barra-lista" class="barra-lista">
<button type="button" id="btn-todos-presentes" class="tesmor-btn is-primary hidden">Todos presentes</button>
<label class="tesmor-btn tesmor-pick narrow:px-3.5" tabindex="-1">${icono('done_all')}<span class="narrow:sr-only">Marcar a todos</span><select id="select-marcado-rapido" data-actua aria-label="Marcar a todos"><option value="" hidden></option><option value="PRESENTE">Todos presentes</option><option value="AUSENTE">Todos ausentes</option><option value="COTEJO_TORNIQUETES">Cotejar con torniquetes</option></select></label>
<div class="busca tesmor-input-icon">${icono('search')}<input id="buscar-alumno" class="tesmor-input" type="search" placeholder="Buscar alumno" aria-label="Buscar alumno" autocomplete="off"><button type="button" id="btn-limpiar-busqueda" class="tesmor-hero-util-btn absolute! right-0 top-0 hidden" aria-label="Limpiar búsqueda">${icono('close')}</button></div>
<div id="view-mode-selector" class="tesmor-segments p-[3px]!" role="group" aria-label="Vista">
<button type="button" id="btn-vista-lista" class="min-h-[38px]!" aria-pressed="true" aria-label="Lista">${icono('view_list')}<span class="narrow:hidden">Lista</span></button>
<button type="button" id="btn-vista-mapa" class="min-h-[38px]!" aria-pressed="false" aria-label="Mapa del aula">${icono('grid_view')}<span class="narrow:hidden">Mapa</span></button>
</div>
<label class="tesmor-btn tesmor-pick narrow:hidden" tabindex="-1">${icono('build')}Herramientas<select id="select-ajustes-herramientas" data-actua aria-label="Herramientas"><option value="" hidden></option>${HERRAMIENTAS.map(([valor, texto]) => html`<option value="${valor}">${texto}</option>`)}</select></label>
<button type="button" id="btn-ajustes-menu" class="tesmor-btn is-icon" aria-label="Ajustes y herramientas" aria-expanded="false" aria-controls="modal-ajustes-pase-lista">${icono('tune')}</button>
</div>`;

export const lista = html`
<button type="button" id="badge-orden-activo" class="tesmor-chip mx-5 mb-2 hidden narrow:mx-4" title="Restablecer orden"></button>
<div id="lista-alumnos-container">
<div id="lista-alumnos" class="tesmor-register border-t border-line"></div>
</div>
<div id="mapa-aula-container" class="hidden border-t border-line p-4"><div id="mapa-aula-grid" class="grid grid-cols-[repeat(auto-fill,minmax(150px,1fr))] gap-2"></div></div>`;
