import type { Icono } from '../../../estilos/iconos';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

const cifra = (nombre: string, texto: string, dibujo?: Icono, color = '') => html`
<button type="button" id="btn-stat-${nombre}" aria-pressed="false" title="Mostrar al inicio"><span id="stat-${nombre}" class="figure">0</span><span class="caption">${dibujo && html`<span class="contents ${color} narrow:hidden">${icono(dibujo)}</span>`}${texto}</span></button>`;

const CIRCUNFERENCIA = (2 * Math.PI * 45).toFixed(2);
const circulo = (atributos: string) =>
  html`<circle cx="50" cy="50" r="45" fill="none" stroke-width="9" ${{ markup: atributos }}/>`;

/** Who is there at a glance. Each figure brings its students to the top. */
export const cifras = html`
<div class="my-3 flex items-stretch gap-3 narrow:my-2 narrow:gap-2">
<div class="relative grid w-[76px] flex-none place-items-center narrow:w-[52px]"><svg viewBox="0 0 100 100" class="w-full -rotate-90" aria-hidden="true">${circulo('stroke="var(--color-sunken)"')}${circulo(`id="progress-ring" stroke="currentColor" stroke-linecap="round" stroke-dasharray="${CIRCUNFERENCIA}" stroke-dashoffset="${CIRCUNFERENCIA}"`)}</svg><strong id="stat-porcentaje" class="absolute text-lg narrow:text-[0.75rem]">0%</strong></div>
<div class="tesmor-figures flex-1">
${cifra('presentes', 'Presentes', 'check', 'text-ok')}
${cifra('ausentes', 'Ausentes', 'close', 'text-bad')}
${cifra('retardos', 'Retardos', 'schedule')}
${cifra('sin-marcar', 'Sin marcar')}
</div>
</div>
<div class="mb-3 flex items-center gap-3 text-sm text-ink-2 narrow:hidden"><span id="quorum-badge" class="tesmor-badge"></span><span id="quorum-meta-text"></span><span class="quorum" aria-hidden="true"><span id="quorum-progress-bar"></span></span></div>`;

export const buscador = html`
<div class="mb-3 flex gap-2">
<div class="tesmor-input-icon flex-1">${icono('search')}<input id="buscar-alumno" class="tesmor-input" type="search" placeholder="Buscar alumno" aria-label="Buscar alumno" autocomplete="off"><button type="button" id="btn-limpiar-busqueda" class="tesmor-hero-util-btn absolute! right-0 top-0 hidden" aria-label="Limpiar búsqueda">${icono('close')}</button></div>
<div id="view-mode-selector" class="tesmor-segments p-[3px]!" role="group" aria-label="Vista">
<button type="button" id="btn-vista-lista" class="min-h-[38px]!" aria-pressed="true" aria-label="Lista">${icono('view_list')}<span class="narrow:hidden">Lista</span></button>
<button type="button" id="btn-vista-mapa" class="min-h-[38px]!" aria-pressed="false" aria-label="Mapa del aula">${icono('grid_view')}<span class="narrow:hidden">Mapa</span></button>
</div>
<label class="tesmor-btn tesmor-pick narrow:px-3.5">${icono('done_all')}<span class="narrow:sr-only">Marcar a todos</span><select id="select-marcado-rapido" aria-label="Marcar a todos"><option value="" hidden></option><option value="PRESENTE">Todos presentes</option><option value="AUSENTE">Todos ausentes</option><option value="COTEJO_TORNIQUETES">Cotejar con torniquetes</option></select></label>
<button type="button" id="btn-ajustes-menu" class="tesmor-btn is-icon" aria-label="Ajustes y herramientas" aria-expanded="false" aria-controls="modal-ajustes-pase-lista">${icono('tune')}</button>
</div>`;

export const lista = html`
<button type="button" id="badge-orden-activo" class="tesmor-chip mx-5 mb-3 hidden narrow:mx-4" title="Restablecer orden"></button>
<div id="lista-alumnos-container">
<div id="barra-marcar-todos" class="action-bar hidden">
<button type="button" id="btn-todos-presentes" class="tesmor-btn is-primary">${icono('done_all')}Todos presentes</button>
<button type="button" id="btn-todos-ausentes" class="tesmor-btn">Todos ausentes</button>
<button type="button" id="btn-smart-delta" class="tesmor-btn">Cotejar con torniquetes</button>
</div>
<div id="lista-alumnos" class="tesmor-register border-t border-line"></div>
</div>
<div id="mapa-aula-container" class="hidden border-t border-line p-4"><div id="mapa-aula-grid" class="grid grid-cols-[repeat(auto-fill,minmax(150px,1fr))] gap-2"></div></div>`;
