import type { Icono } from '../estilos/iconos';
import type { Tono } from '../runtime/insignia';
import { html, type Markup } from './html';
import { icono } from './icono';
import { conPermiso } from './permiso';

interface Accion {
  id?: string;
  /** Address that it leads to: then it is a link in place of a button. */
  href?: string;
  texto: string;
  icono: Icono;
  /** Says more than the text when somebody points at it. */
  ayuda?: string;
  /** Permission without which nobody sees the button; of several one is enough. */
  permiso?: string | string[];
  /** The one thing that most people come for. It stands last. */
  principal?: boolean;
  /** Disabled until its script has what it needs. */
  espera?: boolean;
  /** A class by which others find the button. */
  clase?: string;
}

interface Encabezado {
  titulo: string;
  /** Id of the title, for scripts that change it. */
  idTitulo?: string;
  /** Line of context. Phones do without it, unless scripts write there. */
  texto?: string | Markup;
  /** Stands above the title, and says to what the page belongs. */
  sobre?: string | Markup;
  /** State of the whole page, beside the title. With an id, scripts keep it up to date; phones do without others. */
  insignia?: { texto: string; id?: string; tono?: Tono };
  /** Address of the page before this one, and what it is called. */
  volver?: { href: string; ayuda: string };
  acciones?: Accion[];
  /** Id of the element that holds all `acciones`. */
  idAcciones?: string;
}

function boton({ id, href, texto, icono: dibujo, ayuda, permiso, principal, espera, clase }: Accion) {
  const atributos = html`${id && html` id="${id}"`} class="tesmor-btn${principal && ' is-primary'}${clase && ` ${clase}`}"${ayuda && html` title="${ayuda}"`}${permiso && conPermiso(permiso)}`;
  const contenido = html`${icono(dibujo)}<span>${texto}</span>`;
  return href
    ? html`<a href="${href}"${atributos}>${contenido}</a>`
    : html`<button type="button"${atributos}${espera && html` disabled`}>${contenido}</button>`;
}

/** The line in the module's colour, first in each header. */
export const fondoDelEncabezado = html`<div class="tesmor-hero-backdrop" aria-hidden="true"><div class="tesmor-hero-glow"></div><div class="tesmor-hero-topline"></div></div>`;

/** A page's title, where it leads back to, and what can be done with the whole page. */
export const encabezado = ({
  titulo,
  idTitulo,
  texto,
  sobre,
  insignia,
  volver,
  acciones = [],
  idAcciones,
}: Encabezado): Markup => html`
<header class="tesmor-hero-header">
${fondoDelEncabezado}
<div class="tesmor-hero-body flex flex-wrap items-center justify-between gap-x-4 gap-y-2">
<div>${volver && html`<a href="${volver.href}" class="tesmor-back tesmor-btn is-quiet is-icon" title="${volver.ayuda}" aria-label="${volver.ayuda}">${icono('arrow_back')}</a>`}
${sobre && html`<p class="text-xs text-ink-2">${sobre}</p>`}<div class="flex flex-wrap items-center gap-x-3"><h1${idTitulo && html` id="${idTitulo}"`}>${titulo}</h1>${insignia && html`<span${insignia.id && html` id="${insignia.id}"`} class="tesmor-badge is-${insignia.tono ?? 'info'}${!insignia.id && ' narrow:hidden'}">${insignia.texto}</span>`}</div>${texto && html`<p class="text-sm text-ink-2${typeof texto === 'string' && ' narrow:hidden'}">${texto}</p>`}</div>
${acciones.length > 0 && html`<div${idAcciones && html` id="${idAcciones}"`} class="tesmor-hero-actions${acciones.length === 1 && ' is-alone'}">${acciones.map(boton)}</div>`}
</div>
</header>`;
