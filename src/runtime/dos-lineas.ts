import { html, type TemplateResult } from 'lit-html';

/** A name, and below it what tells it from others. */
export const dosLineas = (nombre: string | TemplateResult, detalle: string | TemplateResult) =>
  html`<div>${nombre}<span class="block text-xs font-normal text-ink-2">${detalle}</span></div>`;
