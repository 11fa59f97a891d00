import { guionEnPagina } from '../pages/guion';
import { html, type Markup } from '../pages/html';
import type { Page, Pantalla } from '../pages/page';
import { PORTALES } from '../runtime/portal';
import { SIN_ASISTENTE } from './asistente/al-lado';
import { marcadoMenu } from './menu/marcado';
import type { Menu } from './menu/opciones';
import { estiloDelModulo, panelSuperior } from './panel-superior/panel';

interface Marco extends Pick<Page, 'manifest' | 'head' | 'scripts'> {
  portal: keyof typeof PORTALES;
  /** The portal's menu, or where its frame puts it. */
  menu: Markup;
  /** Keys of permissions, of which the person needs one. Who has none gets a notice in place of the page. */
  permiso?: string;
}

/** Staff pages that others read along. A class reads along on any page of its teacher. */
const A_LA_VISTA_DE_OTROS = ['/admin/pantalla-qr.html', '/admin/cobranza/registro-pago.html'];

function clasesDe(portal: Marco['portal'], { path, pideAncho }: Pantalla): string | undefined {
  const leenOtros = portal === 'profesor' || A_LA_VISTA_DE_OTROS.includes(path);
  return [pideAncho && 'pide-ancho', leenOtros && SIN_ASISTENTE].filter(Boolean).join(' ') || undefined;
}

/** Puts a screen into its portal's frame, which stands complete in the markup: nothing moves when its scripts run. */
export const paginaConMarco = ({ menu, permiso, scripts, head, ...marco }: Marco, pantalla: Pantalla): Page => ({
  ...marco,
  // Half of a page wraps otherwise than the whole: browsers that know this wait for all of it before they draw.
  head: html`<link rel="expect" href="#pagina-entera" blocking="render">
${head}`,
  path: pantalla.path,
  title: pantalla.title,
  bodyClass: clasesDe(marco.portal, pantalla),
  scripts: [...scripts, ...(pantalla.scripts ?? [])],
  styles: ['/css/tesmor-floating-ui.css', ...(pantalla.styles ?? [])],
  body: html`
${guionEnPagina('/js/primer-dibujo.js')}
${menu}
<main class="tesmor-main"${permiso && html` data-permiso="${permiso}"`} style="${estiloDelModulo(pantalla.path)}">${panelSuperior(pantalla.path, PORTALES[marco.portal])}
${pantalla.contenido}
</main>
<template id="pagina-entera"></template>`,
});

/** The menu of staff and teacher pages, with the layer behind its drawer. */
export const menuLateral = (menu: Menu, ruta: string) => html`
<aside id="sidebar" class="tesmor-sidebar">${marcadoMenu(menu, ruta)}
</aside>
<div id="sidebar-overlay" class="sidebar-overlay"></div>`;

/** The place where the students' and the guardians' frames put their menu. It has its room from the start. */
export const lugarDelMenu = (id: string) => html`<div id="${id}" class="tesmor-sidebar-room"></div>`;
