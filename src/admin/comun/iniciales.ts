import { html, type TemplateResult } from 'lit-html';
import { inicialesDe } from '../../runtime/formato/texto';

/** The circle that stands for somebody's picture, beside the name. */
export const circuloDe = (nombre: string): TemplateResult =>
  html`<span class="grid size-10 flex-none place-items-center rounded-full bg-action-soft text-sm font-bold text-action-ink" aria-hidden="true">${inicialesDe(nombre, '?')}</span>`;
