import { html, type Markup } from '../../pages/html';

/** A figure in the page's markup, which a script fills by its id. Figures stand side by side in `tesmor-figures`. */
export const cifra = (id: string, leyenda: string, mientras = ''): Markup =>
  html`<div><span id="${id}" class="figure">${mientras}</span><span class="caption">${leyenda}</span></div>`;
