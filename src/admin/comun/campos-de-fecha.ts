import { campo } from '../../pages/campo';
import { html, type Markup } from '../../pages/html';

/** One day of a form. Where its label ends in a star it is required. */
export const campoDeFecha = (id: string, nombre: string, etiqueta: string): Markup =>
  campo({ id, nombre, etiqueta, atributos: html`type="date"${etiqueta.endsWith('*') && html` required`}` });

/** Two fields that are read together, side by side on a phone too. */
export const enPar = (uno: Markup, otro: Markup): Markup =>
  html`<div class="grid grid-cols-2 gap-3">${uno}${otro}</div>`;
