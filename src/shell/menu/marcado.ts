import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { moduloDe } from '../panel-superior/tema';
import type { Grupo, Menu, Opcion, OpcionDirecta } from './opciones';
import { llevaA, sinExtension } from './ruta';

const permiso = (claves?: string) => claves && html` data-permission="${claves}"`;

/** Gives an entry the name by which students' and guardians' frames know it: `/alumnos/escaner.html` is `escaner`. */
const paginaDe = (href: string) => sinExtension(href).split('/').at(-1);

const directa = (
  { texto, ayuda = texto, href, icono: dibujo, modulo, id, contador, ...opcion }: OpcionDirecta,
  activa: boolean,
) => html`
<a${id && html` id="${id}"`} class="sidebar-nav-item${activa && ' active'}" href="${href}" data-page="${paginaDe(href)}" data-tooltip="${ayuda}" aria-label="${ayuda}" data-modulo="${moduloDe(href)}"${permiso(opcion.permiso)}>${icono(dibujo)}<span class="sidebar-text">${texto}</span>${contador && html` <span id="${contador}" class="sidebar-notif-badge hidden">0</span>`}<span class="tesmor-nav-dot"${modulo && html` title="${modulo}"`}></span></a>`;

const subopcion = ({ texto, href, permiso: claves }: Opcion, activa: boolean) => html`
<a class="sidebar-dropdown-item${activa && ' active'}" href="${href}"${permiso(claves)}><span>${texto}</span><span class="tesmor-sub-dot"></span></a>`;

function grupo({ grupo, texto, icono: dibujo, modulo, codigo, opciones }: Grupo, ruta: string) {
  const abierto = opciones.some(({ href }) => llevaA(href, ruta));
  return html`
<div class="sidebar-dropdown${abierto && ' open has-active-child'}" data-permission-group="${grupo}" data-modulo="${moduloDe(opciones[0]?.href ?? '')}">
<button type="button" class="sidebar-dropdown-btn" data-tooltip="${texto}">${icono(dibujo)}<span class="sidebar-text">${texto}</span><span class="tesmor-nav-dot" title="${modulo}"></span><span class="sidebar-dropdown-arrow">${icono('keyboard_arrow_down')}</span></button>
<div class="sidebar-dropdown-menu"><div class="tesmor-flyout-header"><span>${texto}</span><span>${codigo}</span></div>${opciones.map((opcion) => subopcion(opcion, llevaA(opcion.href, ruta)))}
</div></div>`;
}

/** Fills the `sidebar` element. With a page's address its entry is marked and its group open. */
export const marcadoMenu = (menu: Menu, ruta = '', marca = 'Tesmor'): Markup => html`
<a href="#contenido" class="tesmor-skip-link">Saltar el menú</a>
<div class="sidebar-header">
<span class="sidebar-logo"><img loading="lazy" src="/IMG/LOGO.png" alt="${marca}" width="32" height="32"><span aria-hidden="true">Tesmor</span></span>
<button type="button" id="sidebar-toggle" class="sidebar-toggle tesmor-hero-util-btn" aria-label="Colapsar menú lateral" title="Colapsar menú lateral (Ctrl+B)">${icono('keyboard_double_arrow_left')}</button>
<button type="button" id="sidebar-close-btn" class="sidebar-close-btn tesmor-hero-util-btn" aria-label="Cerrar menú lateral" title="Cerrar">${icono('close')}</button>
</div>
<nav class="sidebar-nav" aria-label="Menú principal">${menu.map((opcion) =>
  'grupo' in opcion ? grupo(opcion, ruta) : directa(opcion, llevaA(opcion.href, ruta)),
)}
</nav>`;
