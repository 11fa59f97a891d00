import { fondoDelEncabezado } from '../../../pages/encabezado';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

export const encabezado = html`
<header class="tesmor-hero-header">${fondoDelEncabezado}<div class="tesmor-hero-body flex items-center gap-2">
<div class="flex-1"><h1>Pase de lista</h1><p id="fecha-actual" class="min-h-5 text-sm text-ink-2 lg:text-xs first-letter:uppercase"></p></div>
<button type="button" id="btn-recargar" class="tesmor-btn is-quiet is-icon" aria-label="Recargar">${icono('refresh')}</button>
</div></header>`;

/** The week's days, and the classes of the chosen one. */
export const dia = html`
<aside id="dia" aria-label="Clases por día" class="grid grid-cols-1 gap-3 wrap-anywhere">
<div class="tesmor-card p-3">
<div class="mb-2 grid grid-cols-[1fr_auto_1fr] items-center">
<button type="button" id="btn-prev-week" class="tesmor-btn is-quiet is-icon justify-self-start" aria-label="Semana anterior">${icono('chevron_left')}</button>
<strong id="week-title" class="min-w-32 text-center text-sm"></strong>
<div class="flex justify-end"><button type="button" id="btn-hoy" class="tesmor-btn is-quiet hidden px-2!">Hoy</button><button type="button" id="btn-next-week" class="tesmor-btn is-quiet is-icon" aria-label="Semana siguiente">${icono('chevron_right')}</button></div>
</div>
<div id="week-days" class="grid min-h-18 auto-cols-fr grid-flow-col gap-1"></div>
</div>
<div id="banner-dia-inhabil-pase" class="tesmor-notice is-warn hidden">${icono('event_note')}<div class="grow"><strong id="texto-titulo-inhabil" class="block"></strong><span id="texto-desc-inhabil"></span></div></div>
<div class="flex items-baseline justify-between px-1">
<h2 class="text-lg"><span id="clases-titulo">Mis clases hoy</span> <span id="fecha-corta" class="text-sm font-normal text-ink-2"></span></h2>
<span id="contador-clases-proximas" class="hidden text-sm text-ink-2"></span>
</div>
<div id="clases-container" class="clases-container grid grid-cols-1 gap-2"></div>
</aside>`;
