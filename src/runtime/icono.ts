import { html } from 'lit-html';
import { direccionDeIcono, type Icono } from '../estilos/iconos';

/** An icon in a lit-html template. It is decoration: the words stand beside it or in the button's label. */
export const icono = (nombre: Icono) =>
  html`<svg class="tesmor-icon" aria-hidden="true"><use href=${direccionDeIcono(nombre)}></use></svg>`;

/** Puts another icon in place of the one that the page's own markup has there. */
export const cambiarIcono = (id: string, nombre: Icono): void =>
  document.querySelector(`#${id} use`)?.setAttribute('href', direccionDeIcono(nombre));
