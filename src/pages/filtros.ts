// The filters above a list. `prepararLista` of the runtime follows them, and gets each under its name.
import type { Icono } from '../estilos/iconos';
import { html, type Markup } from './html';
import { icono } from './icono';

interface Filtro {
  nombre: string;
  id?: string;
}

interface FiltroRapido extends Filtro {
  /** Says what is chosen here: "Estado". */
  leyenda: string;
  opciones: readonly (readonly [valor: string, texto: string | Markup, icono?: Icono])[];
}

interface Desplegable extends Filtro {
  /** Says what is chosen here, where the choices alone don't: "Grado". */
  leyenda?: string;
  /** The choice that filters nothing: "Todos los grados". */
  todos: string;
  opciones?: readonly (readonly [valor: string, texto: string])[];
  /** The school's own list, in place of fixed choices: `ofrecerCatalogos` fills it. */
  catalogo?: string;
}

/** Choices that exclude each other, all in view. The first one, without a value, filters nothing. */
export const filtroRapido = ({ nombre, id, leyenda, opciones }: FiltroRapido): Markup => html`
<div class="tesmor-chips"${id && html` id="${id}"`} role="radiogroup" aria-label="${leyenda}">${opciones.map(
  ([valor, texto, dibujo], lugar) =>
    html`<label class="tesmor-chip"><input type="radio" name="${nombre}" value="${valor}"${lugar === 0 && html` checked`}>${dibujo && icono(dibujo)}${texto}</label>`,
)}</div>`;

interface Buscador extends Filtro {
  ejemplo: string;
  leyenda?: string;
  /** Blanks around the text count. */
  talCual?: boolean;
}

/** Free text. What the list can be searched by stands in it while it is empty. */
export const buscador = ({ nombre, id, ejemplo, leyenda = ejemplo, talCual }: Buscador): Markup => html`
<div class="tesmor-input-icon">${icono('search')}<input type="search" name="${nombre}"${id && html` id="${id}"`} class="tesmor-input" placeholder="${ejemplo}" aria-label="${leyenda}"${talCual && html` data-tal-cual`}></div>`;

export const desplegable = ({
  nombre,
  id,
  todos,
  leyenda = todos,
  opciones = [],
  catalogo,
}: Desplegable): Markup => html`
<select name="${nombre}"${id && html` id="${id}"`}${catalogo && html` data-catalogo="${catalogo}"`} class="tesmor-input" aria-label="${leyenda}"><option value="">${todos}</option>${opciones.map(([valor, texto]) => html`<option value="${valor}">${texto}</option>`)}</select>`;

/** A day. `texto` stands before it, `leyenda` says it in full to those who hear the page. */
export const fecha = ({ nombre, id, texto, leyenda }: Filtro & { texto: string; leyenda: string }): Markup => html`
<label class="flex items-center gap-2 text-sm text-ink-2 narrow:min-w-0 narrow:flex-[1_1_9.5rem] narrow:gap-1"><span class="min-w-5 shrink-0">${texto}</span><input type="date" name="${nombre}"${id && html` id="${id}"`} class="tesmor-input min-w-0 narrow:px-1.5!" aria-label="${leyenda}"></label>`;

/** Filters that few people need: on phones they stand behind a button, so that the list begins on the first screen. */
export const masFiltros = (filtros: Markup[]): Markup => html`
<label class="tesmor-btn fold">${icono('tune')}Filtros<input type="checkbox" aria-label="Ver más filtros"></label>
<div class="more">${filtros}</div>`;

/**
 * The form around a list's filters. Buttons such as "Consultar" go into `botones`, before the one that clears them all.
 */
export const barraDeFiltros = (id: string, filtros: Markup[], botones?: Markup): Markup => html`
<form id="${id}" class="tesmor-filters" autocomplete="off">${filtros}
<div class="buttons">${botones}<button type="reset" class="tesmor-btn" title="Restablecer filtros">Limpiar</button></div>
</form>`;
