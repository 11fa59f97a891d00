import { html, type Markup } from '../../pages/html';

/** A figure of the page's own markup, which its script fills by the id. They stand side by side in `tesmor-figures`. */
export const cifra = (id: string, leyenda: string, mientras = ''): Markup =>
  html`<div><span id="${id}" class="figure">${mientras}</span><span class="caption">${leyenda}</span></div>`;
