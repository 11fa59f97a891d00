import { tarjetaDeGrafica } from '../../../pages/grafica';
import { html, type Markup } from '../../../pages/html';
import { tarjetaGiratoria } from '../../comun/tarjeta-giratoria';
import { herramientas, quitar } from '../edicion/marcado';
import type { ClaveDeTarjeta } from './catalogo';

const enTablero = (clave: ClaveDeTarjeta, contenido: Markup) =>
  html`<div data-dash-widget="${clave}" class="hidden">${quitar}${contenido}</div>`;

/** Makes a card that turns, in its place on the board. */
export const tarjetaQueGira = (clave: ClaveDeTarjeta, ...caras: Parameters<typeof tarjetaGiratoria>): Markup =>
  enTablero(clave, html`${tarjetaGiratoria(...caras)}${herramientas(false)}`);

type Tarjeta = Parameters<typeof tarjetaDeGrafica>[0];

/** Makes a card with one place that its loader fills. It is as high before the answer as with it. */
export const tarjeta = (clave: ClaveDeTarjeta, { controles, ...opciones }: Tarjeta): Markup =>
  enTablero(
    clave,
    tarjetaDeGrafica({ mientras: 'Cargando...', controles: html`${controles}${herramientas()}`, ...opciones }),
  );

/** Badge with the number of records that a card lists. It shows when there are any. */
export const cuenta = (id: string): Markup => html`<span id="${id}" class="tesmor-badge is-warn hidden"></span>`;

/** Link from a card to the screen that has all of it. */
export const enlaceDeTarjeta = (texto: string, href: string): Markup =>
  html`<a class="tesmor-btn is-quiet ml-auto" href="${href}">${texto}</a>`;
