import { html } from 'lit-html';
import { dosLineas } from '../../runtime/dos-lineas';
import { inicialesDe } from '../../runtime/formato/texto';

/** Whom a row of a list is about, and below the name what tells them from others. */
export const persona = (nombre: string, detalle: string) => html`
  <div class="flex items-center gap-3">
    <span class="grid size-9 flex-none place-items-center rounded-full bg-sunken text-xs" aria-hidden="true">${inicialesDe(nombre, '?')}</span>
    ${dosLineas(nombre, detalle)}
  </div>`;
