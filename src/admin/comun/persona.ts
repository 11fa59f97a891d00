import { html } from 'lit-html';
import { dosLineas } from '../../runtime/dos-lineas';
import { circuloDe } from './iniciales';

/** Whom a row of a list is about, and below the name what tells them from others. */
export const persona = (nombre: string, detalle: string) => html`
  <div class="flex items-center gap-3">
    ${circuloDe(nombre)}
    ${dosLineas(nombre, detalle)}
  </div>`;
