import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { PANTALLAS } from '../maquetas/telefono';
import { portales } from './portales';

/** The four portals, and a phone that shows the chosen one. */
export const explorador = html`
<div class="fm-screen" data-screen="portales">
<div id="portalSelector" class="tesmor-card tesmor-register overflow-hidden">${Object.entries(portales).map(
  ([clave, { icono: dibujo, info }]) => html`
<button type="button" class="fm-portal-card" data-portal="${clave}"><span class="key">${icono(dibujo)}</span><span class="flex-1"><strong class="block">${info.titulo}</strong><span class="text-sm text-ink-2">${info.descripcion}</span></span>${icono('chevron_right')}</button>`,
)}</div>
<div id="portalExplorer" class="hidden">
<button type="button" id="portalBackBtn" class="tesmor-btn is-quiet mb-2 -ml-4">${icono('arrow_back')}Todos los portales</button>
<div class="grid justify-items-center gap-6 sm:grid-cols-[auto_1fr] sm:justify-items-start">
<div class="portal-phone">
<header><strong id="portalPhoneName" class="flex-1"></strong><span id="portalPhoneRole" class="sitio-etiqueta"></span></header>
<div class="portal-phone-screens">${Object.entries(PANTALLAS).map(([id, pantalla]) => html`<div class="portal-phone-screen hidden" data-portal-screen="${id}">${pantalla}</div>`)}</div>
<div id="portalPhoneNav" class="portal-phone-nav" role="group" aria-label="Pantallas"></div>
</div>
<div id="portalPhoneInfo" class="grid content-start gap-3"></div>
</div>
</div>
</div>`;
