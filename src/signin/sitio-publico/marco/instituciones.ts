import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { PLANTELES } from '../../comun/institucion/catalogo';

/** The menu through which people who belong to a school get there. */
export const menuInstituciones = html`
<div class="sm:relative">
<button type="button" id="institutionBtn" class="tesmor-btn group px-3! max-sm:gap-1!" aria-expanded="false" aria-controls="institutionMenu"><span class="contents max-sm:hidden">${icono('school')}</span>Mi institución<span class="contents *:transition-transform group-[.active]:*:rotate-180">${icono('keyboard_arrow_down')}</span></button>
<div id="institutionMenu" class="sitio-desplegable tesmor-popup">
<div class="tesmor-input-icon">${icono('search')}<input id="institutionSearch" type="search" class="tesmor-input" placeholder="Buscar institución" aria-label="Buscar institución" autocomplete="off"></div>
<ul id="institutionList" class="mt-2 max-h-80 overflow-y-auto">
${PLANTELES.map(
  ({ fullName, location, dominio }) => html`
<li><a class="flex min-h-11 items-center gap-3 rounded-control px-3 py-2 hover:bg-sunken" href="https://${dominio}/" target="_blank" rel="noopener"><span class="flex-1"><strong class="block">${fullName}</strong><span class="text-sm text-ink-2">${location}</span></span>${icono('arrow_forward')}</a></li>`,
)}
</ul>
</div>
</div>`;
