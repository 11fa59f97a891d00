import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import type { RolPortal } from '../../runtime/tipos/usuario';
import { barraSesion } from './barra-sesion';
import { propiedadesDelTema, resolveModuleHeroTheme } from './tema';

const enEstilo = (propiedades: Record<string, string>) =>
  Object.entries(propiedades)
    .map(([nombre, valor]) => `${nombre}: ${valor}`)
    .join('; ');

export function contenidoDelPanel(ruta: string, portal: RolPortal): Markup {
  const { shortName, codeTag } = resolveModuleHeroTheme(ruta);
  return html`
<div class="tesmor-hero-left"><button type="button" id="mobile-menu-btn" class="tesmor-hero-mobile-trigger mobile-menu-btn" aria-label="Abrir menú de navegación" title="Menú">${icono('menu')}</button><span class="tesmor-hero-module-pill"><span class="tesmor-hero-module-dot"></span><span class="tesmor-hero-module-name">${shortName}</span><span class="tesmor-hero-module-code">${codeTag}</span></span></div>
<div class="tesmor-hero-session-bar">${barraSesion(portal)}
</div>`;
}

/** The top panel in a page's markup, complete before any script runs. Who skips the menu goes on behind it. */
export const panelSuperior = (ruta: string, portal: RolPortal): Markup => html`
<div id="tesmor-top-panel" class="tesmor-top-panel tesmor-hero-top-strip" style="${enEstilo(propiedadesDelTema(resolveModuleHeroTheme(ruta)).comunes)}">${contenidoDelPanel(ruta, portal)}
<span id="contenido" class="absolute"></span></div>`;

/** Gives the page header's colours for an element around it, so that it has them before the frame's script runs. */
export function estiloDelModulo(ruta: string): string {
  const { comunes, encabezado } = propiedadesDelTema(resolveModuleHeroTheme(ruta));
  return enEstilo({ ...comunes, ...encabezado });
}
