import { html } from 'lit-html';
import type { Icono } from '../estilos/iconos';
import { enLaPagina, lugarDeIcono } from './lugar-de-icono';

/** Gives the markup of a part that comes later, with the page's own icons where it has them. */
export const conIconosDeLaPagina = (marcado: string): string =>
  marcado.replace(/\/v\/\w+\/IMG\/iconos\.svg#(\w+)/g, (deTodas, nombre) =>
    enLaPagina(nombre) ? `#icono-${nombre}` : deTodas,
  );

/** An icon in a lit-html template. It is decoration: the words stand beside it or in the button's label. */
export const icono = (nombre: Icono) =>
  html`<svg class="tesmor-icon" aria-hidden="true"><use href=${lugarDeIcono(nombre)}></use></svg>`;

/** Puts another icon in place of the one that the page's own markup has there. */
export const cambiarIcono = (lugar: Element | null, nombre: Icono): void =>
  lugar?.querySelector('use')?.setAttribute('href', lugarDeIcono(nombre));
