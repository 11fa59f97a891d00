import { html, nothing, render, type TemplateResult } from 'lit-html';
import type { Icono } from '../../../estilos/iconos';
import { icono } from '../../../runtime/icono';
import { desplazarHasta } from '../../../runtime/movimiento';

export interface Resultado {
  /** Passed, failed, or waiting for the server. */
  tono: 'is-ok' | 'is-bad' | 'is-warn';
  dibujo: Icono;
  titulo: string;
  texto: string | TemplateResult;
  acciones?: TemplateResult;
}

/** Shows a result in the box under an exam, or hides the box without one. Tells whether the page has such a box. */
export function mostrarResultado(id: string | undefined, resultado?: Resultado): boolean {
  const caja = id ? document.getElementById(id) : null;
  if (!caja) return false;
  caja.className = resultado ? `exam-result tesmor-notice ${resultado.tono}` : 'hidden';
  render(
    resultado
      ? html`<h4>${icono(resultado.dibujo)}${resultado.titulo}</h4>
      <p>${resultado.texto}</p>
      ${resultado.acciones ? html`<div class="acciones">${resultado.acciones}</div>` : nothing}`
      : nothing,
    caja,
  );
  return true;
}

/** Shows a result right after grading, and scrolls to it: the corrected answers above are long. */
export function anunciarResultado(id: string, resultado: Resultado): void {
  mostrarResultado(id, resultado);
  const caja = document.getElementById(id);
  if (caja) desplazarHasta(caja, 'center');
}
