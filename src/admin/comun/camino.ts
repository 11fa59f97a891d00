import { html, type Markup } from '../../pages/html';
import { AL_PANEL } from './pagina';

export type Paso = [texto: string, href: string];

/** Goes whole where the page that it leads to isn't for this person. */
const paso = ([texto, href]: Paso): Markup =>
  html`<span class="has-[[data-ajeno]]:hidden"><a href="${href}" class="tesmor-link">${texto}</a> / </span>`;

/** The pages above this one. On phones there is no room for them. */
export const camino = (aqui: Markup | string, ...antes: Paso[]): Markup =>
  html`<span class="narrow:hidden">${[['Dashboard', AL_PANEL.href] satisfies Paso, ...antes].map(paso)}${aqui}</span>`;
