import { html, nothing, type TemplateResult } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { distinguir } from '../../../../runtime/formulario/opciones';
import { icono } from '../../../../runtime/icono';
import type { Catalogos, Fila } from '../../datos/importacion-horarios';
import { type Campo, escrito, motivoDe, opcionesDe, valorDe } from './borrador';
import type { Importacion } from './tipos';

/** Row with a key of its own: others before it may be discarded. */
export interface Renglon {
  clave: number;
  fila: Fila;
}

interface Borrador {
  importacion: Importacion;
  catalogos: Catalogos;
  renglones: readonly Renglon[];
  corregir: (clave: number, campo: Campo, valor: string) => unknown;
  descartar: (clave: number) => unknown;
}

function control(campo: Campo, { clave, fila }: Renglon, { catalogos, corregir }: Borrador) {
  const valor = valorDe(fila, campo);
  const falla = motivoDe(fila, campo) ? 'true' : nothing;
  const alCambiar = ({ target }: Event) => corregir(clave, campo, escrito((target as HTMLInputElement).value, campo));
  if (campo.tipo !== 'eleccion')
    return html`<input class="tesmor-input" aria-label=${campo.etiqueta} aria-invalid=${falla} autocomplete="off"
      placeholder=${campo.tipo === 'hora' ? 'HH:MM' : campo.etiqueta} .value=${live(valor)} @change=${alCambiar}>`;
  const opcion = (id: string, nombre: string) => html`<option value=${id} .selected=${id === valor}>${nombre}</option>`;
  return html`<select class="tesmor-input" aria-label=${campo.etiqueta} aria-invalid=${falla} @change=${alCambiar}>
    ${opcion('', campo.ninguna ?? '')}${distinguir(opcionesDe(campo, catalogos)).map(({ id, nombre }) => opcion(id, nombre))}</select>`;
}

/** Table of all that was read, to be corrected in place. */
export function tablaDelBorrador(borrador: Borrador): TemplateResult {
  const { importacion, renglones, descartar } = borrador;
  const { columnas, estado } = importacion;
  const celda = (renglon: Renglon) => (campo: Campo) =>
    html`${control(campo, renglon, borrador)}${campo.nota ? html`<small>${campo.nota(renglon.fila)}</small>` : ''}`;
  const tr = (renglon: Renglon, lugar: number) => html`
    <tr>
      ${columnas.map(({ titulo, campos }) => html`<td data-label=${titulo}><div>${campos.map(celda(renglon))}</div></td>`)}
      ${estado ? html`<td data-label="Estado">${estado(renglon.fila)}</td>` : ''}
      <td class="actions"><button type="button" class="tesmor-btn is-quiet is-icon" title="Descartar esta fila"
        aria-label="Descartar la fila ${lugar + 1}" @click=${() => descartar(renglon.clave)}>${icono('delete')}</button></td>
    </tr>`;
  return html`
    <div class="tesmor-room"><table class="tesmor-table">
      <thead><tr>${columnas.map(({ titulo }) => html`<th>${titulo}</th>`)}${estado ? html`<th>Estado</th>` : ''}<th class="actions">Acción</th></tr></thead>
      <tbody>${repeat(renglones, ({ clave }) => clave, tr)}</tbody>
    </table></div>`;
}
