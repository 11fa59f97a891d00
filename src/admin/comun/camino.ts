import { html, type Markup } from '../../pages/html';
import { AL_PANEL } from './pagina';

export type Paso = [texto: string, href: string];

const enlace = ([texto, href]: Paso): Markup => html`<a href="${href}" class="tesmor-link">${texto}</a> / `;

/** The pages above this one. On phones there is no room for them. */
export const camino = (aqui: Markup | string, ...antes: Paso[]): Markup =>
  html`<span class="narrow:hidden">${[['Dashboard', AL_PANEL.href] satisfies Paso, ...antes].map(enlace)}${aqui}</span>`;
