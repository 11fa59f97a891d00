import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

export const vistaSabana = html`
<div class="flex flex-wrap items-center gap-x-2 gap-y-3 p-4">
<div class="flex-1 basis-64"><h2 class="text-base">Sábana general de calificaciones</h2><p class="text-sm text-ink-2">Matriz detallada de actividades, criterios y promedios oficiales.</p></div>
<button type="button" id="btn-exportar-excel" class="tesmor-btn narrow:px-2.5" title="Descargar libro en Excel">${icono('download')}Excel</button>
<button type="button" id="btn-imprimir-acta" class="tesmor-btn narrow:px-2.5" title="Imprimir actas">${icono('print')}Imprimir</button>
<button type="button" id="btn-cierre-ciclo" class="tesmor-btn narrow:px-2.5" title="Promediar todos los parciales del ciclo y generar nota final">${icono('lock')}Cierre de ciclo</button>
</div>
<div id="tabla-sabana" class="tesmor-room"></div>`;

/** The official record, which only the printer gets: on paper nothing else of the page appears. */
export const acta = html`
<section id="acta" class="hidden print:block"></section>`;
