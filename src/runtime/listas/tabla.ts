import { html, nothing, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import { icono } from '../icono';
import { porPartes } from './por-partes';

export interface Columna<Fila> {
  titulo: string | TemplateResult;
  /** Title before the datum on a card, where it isn't the column's. */
  enTarjeta?: string;
  /** Gives the row's content here. Nothing, or an empty text, reads "—". `lugar` counts from 1, through all pages. */
  celda: (fila: Fila, lugar: number) => unknown;
  /**
   * Role of a column that is not one more datum: the list's ordering key, the row's tick box, its name, an amount, its
   * one badge, a box that marks something about the row, its buttons.
   */
  papel?: 'orden' | 'casilla' | 'nombre' | 'cifra' | 'estado' | 'marca' | 'acciones';
}

interface Tabla<Fila> {
  columnas: readonly Columna<Fila>[];
  filas: readonly Fila[];
  /** Tells rows apart: one that the server sends again keeps its place and the focus. */
  clave: (fila: Fila) => string;
  /** Marks rows that need somebody. */
  alerta?: (fila: Fila) => boolean;
  /** Number of rows on the pages before. */
  anteriores?: number;
}

const CLASES = {
  orden: 'key',
  casilla: 'tick',
  nombre: 'name',
  cifra: 'num',
  estado: 'estado',
  marca: 'mark',
  acciones: 'actions',
};

/** Data that a card shows at once; the rest unfolds. */
const A_LA_VISTA = 3;

const esDato = ({ papel }: Columna<never>) => !papel || papel === 'cifra';

function etiquetaDe(columna: Columna<never>) {
  const { titulo, enTarjeta = titulo, papel } = columna;
  return (esDato(columna) || papel === 'marca') && typeof enTarjeta === 'string' ? enTarjeta : nothing;
}

function desplegar({ currentTarget: boton }: Event) {
  if (boton instanceof HTMLElement)
    boton.ariaExpanded = String(boton.closest('tr')?.toggleAttribute('data-desplegada'));
}

const BOTON_DEL_RESTO = html`
  <button type="button" class="unfold" aria-expanded="false" @click=${desplegar}>Más datos${icono('keyboard_arrow_down')}</button>`;

/**
 * Draws records as rows where there is room, else as cards, which repeat the title before each datum. A table that is
 * wider than its place scrolls there; one of many columns keeps names and buttons in view.
 */
export function tabla<Fila>({ columnas, filas, clave, alerta, anteriores = 0 }: Tabla<Fila>): TemplateResult {
  const datos = columnas.filter(esDato);
  const resto = datos.length > A_LA_VISTA + 1 ? datos.slice(A_LA_VISTA) : [];
  const boton = resto.length ? BOTON_DEL_RESTO : nothing;
  const partes = columnas.map((columna) => ({
    ...columna,
    clase: `${columna.papel ? CLASES[columna.papel] : ''} ${resto.includes(columna) ? 'more' : ''}`.trim() || nothing,
    etiqueta: etiquetaDe(columna),
    antes: columna.papel === 'acciones' ? boton : nothing,
  }));
  const conAcciones = columnas.some(({ papel }) => papel === 'acciones');
  const valor = (dato: unknown) => (dato === '' ? '—' : (dato ?? '—'));
  const renglon = (fila: Fila, lugar: number) => html`
    <tr class=${alerta?.(fila) ? 'is-alert' : nothing}>
      ${partes.map(({ clase, etiqueta, antes, celda }) => html`<td class=${clase} data-label=${etiqueta}>${antes}${valor(celda(fila, anteriores + lugar + 1))}</td>`)}
      ${conAcciones ? nothing : html`<td class="actions is-card-only">${boton}</td>`}
    </tr>`;
  // Another page has rows of its own, however late it comes: none of them has moved.
  const renglones = repeat([anteriores], String, () => porPartes(filas, clave, renglon));
  return html`
    <div class="tesmor-room">
      <table class="tesmor-table ${resto.length ? 'is-wide' : ''}">
        <thead><tr>${partes.map(({ clase, titulo }) => html`<th class=${clase}>${titulo}</th>`)}</tr></thead>
        <tbody>${renglones}</tbody>
      </table>
    </div>`;
}
