import { html } from 'lit-html';
import { insignia } from '../../runtime/insignia';

/** A name, and below it what tells it from others. */
export const persona = (nombre: string, detalle: string) =>
  html`${nombre}<span class="block text-xs font-normal text-ink-2">${detalle}</span>`;

export const situacion = (activo: boolean) => (activo ? insignia('Activo', 'ok') : insignia('Inactivo'));
