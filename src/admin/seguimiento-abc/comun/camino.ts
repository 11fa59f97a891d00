import { html, type Markup } from '../../../pages/html';
import { AL_PANEL } from '../../comun/pagina';
import { SEGUIMIENTO } from './direcciones';

type Paso = [texto: string, href: string];

const enlace = ([texto, href]: Paso): Markup => html`<a href="${href}" class="tesmor-link">${texto}</a> / `;

const ARRIBA: Paso[] = [
  ['Dashboard', AL_PANEL.href],
  ['Seguimiento ABC', SEGUIMIENTO],
];

/** The pages above this one. On phones there is no room for them. */
export const camino = (aqui: Markup | string, ...antes: Paso[]): Markup =>
  html`<span class="narrow:hidden">${[...ARRIBA, ...antes].map(enlace)}${aqui}</span>`;
