import { tarjetaDeGrafica } from '../../../pages/grafica';
import { html, type Markup } from '../../../pages/html';
import type { ClaveDeTarjeta } from './catalogo';

/** A card's place on the board. The layout says whether it shows, where and how wide. */
export const enTablero = (clave: ClaveDeTarjeta, contenido: Markup): Markup =>
  html`<div data-dash-widget="${clave}" class="hidden">${contenido}</div>`;

type Tarjeta = Parameters<typeof tarjetaDeGrafica>[0];

/** A card with one place that its loader fills. It is as high before the answer as with it. */
export const tarjeta = (clave: ClaveDeTarjeta, opciones: Tarjeta): Markup =>
  enTablero(clave, tarjetaDeGrafica({ mientras: 'Cargando...', ...opciones }));

/** How many records a card lists. It shows when there are any. */
export const cuenta = (id: string): Markup => html`<span id="${id}" class="tesmor-badge is-warn hidden"></span>`;

/** Leads from a card to the screen that has all of it. */
export const enlaceDeTarjeta = (texto: string, href: string): Markup =>
  html`<a class="tesmor-btn is-quiet ml-auto" href="${href}">${texto}</a>`;
