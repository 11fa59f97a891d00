import { campo } from '../../pages/campo';
import { html, type Markup } from '../../pages/html';

/** Field for a day, which is required where its label ends in a star. */
export const campoDeFecha = (id: string, nombre: string, etiqueta: string): Markup =>
  campo({ id, nombre, etiqueta, atributos: html`type="date"${etiqueta.endsWith('*') && html` required`}` });

/** Puts two fields that are read together side by side, on a phone too. */
export const enPar = (uno: Markup, otro: Markup): Markup =>
  html`<div class="grid grid-cols-2 gap-3">${uno}${otro}</div>`;
