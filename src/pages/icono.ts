import { direccionDeIcono, type Icono } from '../estilos/iconos';
import { html } from './html';

/** An icon in a static page. It is decoration: the words stand beside it or in the button's label. */
export const icono = (nombre: Icono) =>
  html`<svg class="tesmor-icon" aria-hidden="true"><use href="${direccionDeIcono(nombre)}"/></svg>`;
