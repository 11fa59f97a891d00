import { html, type Markup } from '../../pages/html';
import { AL_PANEL } from './pagina';

export type Paso = [texto: string, href: string];

/** Link to a page above, with its slash. Both go where that page isn't for this person. */
const paso = ([texto, href]: Paso): Markup =>
  html`<span class="has-[[data-ajeno]]:hidden"><a href="${href}" class="tesmor-link">${texto}</a> / </span>`;

/** Path of the pages above this one. Phones have no room for it. */
export const camino = (aqui: Markup | string, ...antes: Paso[]): Markup =>
  html`<span class="narrow:hidden">${[['Dashboard', AL_PANEL.href] satisfies Paso, ...antes].map(paso)}${aqui}</span>`;
