import { html, type TemplateResult } from 'lit-html';

/** A fact of a record, under its name, for a `dl`. */
export const dato = (nombre: string, contenido: unknown, clase = ''): TemplateResult => html`
  <div class=${clase}><dt class="text-sm text-ink-2">${nombre}</dt><dd class="font-semibold whitespace-pre-line wrap-anywhere">${contenido}</dd></div>`;
