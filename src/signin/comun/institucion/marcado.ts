import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

/** Names the device's school over the sign-in form. */
export const insigniaInstitucion: Markup = html`
<div id="mobile-tenant-badge" class="mb-4 flex items-center gap-2 rounded-control bg-sunken py-1 pr-1 pl-3 text-sm hidden">
<span class="tesmor-dot text-ok"></span>
<strong id="mobile-tenant-name" class="min-w-0 flex-1 wrap-anywhere">Institución</strong>
<button type="button" id="btn-change-tenant" class="tesmor-btn is-quiet px-3!" title="Cambiar de institución">Cambiar</button>
</div>`;

interface TextosDelSelector {
  explicacion: string;
  /** The example in the search field. */
  buscar: string;
}

export const dialogoInstitucion = ({ explicacion, buscar }: TextosDelSelector): Markup =>
  panelLateral({
    id: 'tenant-select-modal',
    titulo: 'Selecciona tu institución',
    contenido: html`
<p class="mb-4 text-ink-2">${explicacion}</p>
<label class="relative mb-4 block text-ink-2">
<span class="pointer-events-none absolute inset-y-0 left-3 grid place-items-center text-lg">${icono('search')}</span>
<input id="tenant-search-input" type="search" class="tesmor-input pl-10!" placeholder="${buscar}" aria-label="Buscar institución" autocomplete="off">
</label>
<div id="tenant-list-container"></div>`,
  });
