import { html, type TemplateResult } from 'lit-html';
import { inicialesDe } from '../../runtime/formato/texto';

/** Circle with somebody's initials, in place of a picture. */
export const circuloDe = (nombre: string): TemplateResult =>
  html`<span class="grid size-10 flex-none place-items-center rounded-full bg-action-soft text-sm font-bold text-action-ink" aria-hidden="true">${inicialesDe(nombre, '?')}</span>`;
