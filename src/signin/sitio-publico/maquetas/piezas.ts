/*
 * Supplies the small pieces from which the sample screens are put together: badges, registers,
 * figures, bars and headers. The functions turn plain values into markup and keep no state, so one
 * piece can sit inside another, as a badge does in the marca of a register line.
 */
import { html, type Markup, type Value } from '../../../pages/html';

export type Tono = 'ok' | 'bad' | 'warn' | 'info';

/**
 * A tone becomes a class, 'ok' giving is-ok, so a new Tono also needs a style of that name.
 */
export const etiqueta = (texto: string, tono?: Tono): Markup =>
  html`<span class="tesmor-badge ${tono && `is-${tono}`}">${texto}</span>`;

/**
 * The order is the caller's: registro prints the lines as they come and doesn't sort by clave.
 */
interface Renglon {
  /** The value by which the list is ordered. */
  clave: Value;
  titulo: string;
  /**
   * Without it, the small element is left out altogether.
   */
  detalle?: Value;
  /** What stands at the end of the line. */
  marca?: Value;
}

export const registro = (renglones: Renglon[]): Markup => html`
<ul class="tesmor-register maqueta-registro">${renglones.map(
  ({ clave, titulo, detalle, marca }) => html`
<li><span class="key num">${clave}</span><span class="min-w-0 flex-1"><strong>${titulo}</strong>${detalle && html`<small>${detalle}</small>`}</span>${marca}</li>`,
)}
</ul>`;

export const cifras = (todas: [figura: string, leyenda: string][]): Markup => html`
<dl class="maqueta-cifras">${todas.map(([figura, leyenda]) => html`<div><dd class="num">${figura}</dd><dt>${leyenda}</dt></div>`)}</dl>`;

/** Bars with their value written beside them. `parte` is a percentage. */
export const barras = (todas: [nombre: string, parte: number, valor?: string][]): Markup => html`
<dl class="maqueta-barras">${todas.map(
  ([nombre, parte, valor = `${parte}%`]) =>
    html`<dt>${nombre}</dt><dd class="num">${valor}</dd><dd class="barra" style="--parte:${parte}%"></dd>`,
)}</dl>`;

/**
 * No third value is given, so 88 becomes both the label 88% and the style variable --parte:88%.
 */
export const asistenciaPorGrupo = barras([
  ['1 A', 97],
  ['1 B', 94],
  ['2 A', 95],
  ['2 B', 88],
  ['3 A', 96],
  ['3 B', 81],
]);

export const encabezado = (titulo: string, contexto: string, marca?: Markup): Markup => html`
<header class="maqueta-encabezado"><p class="min-w-0 flex-1"><strong>${titulo}</strong><small>${contexto}</small></p>${marca}</header>`;

export const oscuro = (sobre: string, titulo: string, detalle: string): Markup => html`
<div class="maqueta-oscuro"><small>${sobre}</small><strong>${titulo}</strong><span>${detalle}</span></div>`;
