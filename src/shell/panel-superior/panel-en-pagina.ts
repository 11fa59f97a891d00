import { portalDeLaPagina } from '../../runtime/portal';
import type { RolPortal } from '../../runtime/tipos/usuario';
import { adoptar } from '../adoptar';
import { barraSesion } from './barra-sesion';
import { contenidoDelPanel } from './panel';
import type { TemaModulo } from './tema';

/** Puts the top panel right before the page's header, also on pages that bring none. */
export function colocarPanel(principal: Element, encabezado: Element): HTMLElement {
  const panel =
    principal.querySelector<HTMLElement>('.tesmor-top-panel, .tesmor-hero-top-strip') ?? document.createElement('div');
  panel.id = 'tesmor-top-panel';
  panel.classList.add('tesmor-top-panel', 'tesmor-hero-top-strip');
  if (panel.nextElementSibling !== encabezado) encabezado.before(panel);
  return panel;
}

function completarPastilla(panel: Element, { shortName, codeTag }: TemaModulo) {
  const textos: [string, string][] = [
    ['.tesmor-hero-module-name', shortName],
    ['.tesmor-hero-module-code', codeTag],
  ];
  for (const [selector, texto] of textos) {
    const elemento = panel.querySelector(selector);
    if (elemento && !elemento.textContent?.trim()) elemento.textContent = texto;
  }
}

/** Adds the assistant's button to panels of pages outside of this repository, where this portal's own have one. */
function completarAsistente(panel: Element, portal: RolPortal) {
  const barra = panel.querySelector('.tesmor-hero-session-bar');
  if (!barra || barra.querySelector('#header-chat-btn')) return;
  const campana = barra.querySelector('#sidebar-notifications-btn, #notifications-btn');
  const boton = adoptar(barraSesion(portal).markup).filter(
    (nodo) => nodo instanceof Element && nodo.id === 'header-chat-btn',
  );
  if (campana) campana.before(...boton);
  else barra.prepend(...boton);
}

/** Fills an empty panel, or adds what a filled one lacks. */
export function completarPanel(panel: Element, tema: TemaModulo): void {
  const portal = portalDeLaPagina() ?? 'admin';
  if (!panel.querySelector('#tesmor-user-menu-wrapper')) {
    panel.replaceChildren(...adoptar(contenidoDelPanel(location.pathname, portal).markup));
    return;
  }
  completarPastilla(panel, tema);
  completarAsistente(panel, portal);
}
