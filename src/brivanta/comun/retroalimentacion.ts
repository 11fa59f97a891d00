import { html, render, type TemplateResult } from 'lit-html';
import type { Icono } from '../../estilos/iconos';
import { icono } from '../../runtime/icono';
import { desplazarHasta } from '../../runtime/movimiento';

interface Retroalimentacion {
  bien: boolean;
  /** By default a check or a cross. */
  dibujo?: Icono;
  /** Bold text before the rest. */
  encabezado: string;
  texto: string | TemplateResult;
}

/** Says in a box whether a choice was right, and why. It scrolls there: on a phone the choices may fill the screen. */
export function mostrarRetroalimentacion(
  caja: HTMLElement,
  { bien, dibujo = bien ? 'check_circle' : 'cancel', encabezado, texto }: Retroalimentacion,
): void {
  caja.className = `feedback-box tesmor-notice ${bien ? 'is-ok' : 'is-bad'}`;
  render(html`${icono(dibujo)}<p><strong>${encabezado}</strong> ${texto}</p>`, caja);
  desplazarHasta(caja, 'nearest');
}

/** Marks the chosen one of some `choice-btn`. */
export const marcarOpcion = (boton: HTMLElement, bien: boolean): void =>
  boton.classList.add(bien ? 'selected-good' : 'selected-bad');

export const desmarcarOpciones = (lugar: ParentNode | null): void => {
  for (const boton of lugar?.querySelectorAll('.choice-btn') ?? [])
    boton.classList.remove('selected-good', 'selected-bad');
};
