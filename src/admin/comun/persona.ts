import { html, type TemplateResult } from 'lit-html';
import { dosLineas } from '../../runtime/dos-lineas';
import { circuloDe } from './iniciales';

/** Cell of a list that names somebody, with initials before the name and below it what tells them from others. */
export const persona = (nombre: string, detalle: string | TemplateResult) => html`
  <div class="flex items-center gap-3">
    ${circuloDe(nombre)}
    <div class="min-w-0 wrap-anywhere">${dosLineas(nombre, detalle)}</div>
  </div>`;
