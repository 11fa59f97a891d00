import { html, type TemplateResult } from 'lit-html';
import type { Icono } from '../estilos/iconos';
import { icono } from './icono';

export type Tono = 'ok' | 'warn' | 'bad' | 'info';

/** A badge: one state in one or two words. Without a tone it is grey. */
export const insignia = (texto: string, tono?: Tono, dibujo?: Icono): TemplateResult =>
  html`<span class="tesmor-badge ${tono ? `is-${tono}` : ''}">${dibujo ? icono(dibujo) : ''}${texto}</span>`;

/**
 * Gives a function that draws the states of a kind of record: `insignias({ ACTIVO: ['Activo', 'ok'] })`. It takes the
 * state as the server wrote it, in capitals or not; one that the table lacks is shown as written.
 */
export function insignias(estados: Record<string, Parameters<typeof insignia>>): (estado: string) => TemplateResult {
  const tabla = new Map(Object.entries(estados));
  return (estado) => insignia(...(tabla.get(estado.trim().toUpperCase()) ?? [estado]));
}
