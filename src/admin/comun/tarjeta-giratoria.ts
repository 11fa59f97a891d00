import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface Frente {
  titulo: string;
  /** Id of the figure, which the screen's script fills. */
  idCifra: string;
  /** Stands there until then; "—" unless given. */
  cifra?: string;
  /** The figure is money: it may be long, and is never broken. */
  esImporte?: boolean;
  texto: string | Markup;
  /** Further figures. */
  contenido?: Markup;
  pie: string | Markup;
  /** Word for what a tap shows: "Detalle". */
  pista: string;
}

interface Reverso {
  titulo: string;
  /** Links. One whose address depends on more has an id, by which the screen's script finds it. */
  enlaces?: [texto: string, direccion: string, id?: string][];
  renglones?: [texto: string, valor: string][];
  /** Further content. A place in it that scrolls carries `data-scrolls`. */
  contenido?: Markup;
  pie: string;
}

/** List of figures or facts, each beside its name. */
export const renglones = (lista: [texto: string, valor: Markup | string][]): Markup =>
  html`<dl>${lista.map(([texto, valor]) => html`<div><dt>${texto}</dt><dd>${valor}</dd></div>`)}</dl>`;

const pie = (texto: string | Markup, pista: string) =>
  html`<footer><span>${texto}</span><span>${pista}${icono('sync')}</span></footer>`;

/**
 * A figure's card with more on its back. A tap turns it, and again; one on a link follows the link. It needs no script.
 */
export const tarjetaGiratoria = (frente: Frente, reverso: Reverso): Markup => html`
<article class="tesmor-flip">
<input type="checkbox" aria-label="Ver el reverso de ${frente.titulo}">
<div class="faces">
<div><h3>${frente.titulo}</h3><strong id="${frente.idCifra}"${frente.esImporte && html` class="is-amount"`}>${frente.cifra ?? '—'}</strong><p>${frente.texto}</p>${frente.contenido}${pie(frente.pie, frente.pista)}</div>
<div><h3>${reverso.titulo}</h3>
${reverso.enlaces?.map(([texto, direccion, id]) => html`<a href="${direccion}"${id && html` id="${id}"`}>${texto}${icono('arrow_forward')}</a>`)}
${reverso.renglones && renglones(reverso.renglones)}
${reverso.contenido}
${pie(reverso.pie, 'Toca para volver')}</div>
</div>
</article>`;
