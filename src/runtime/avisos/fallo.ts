import { html, type TemplateResult } from 'lit-html';
import { icono } from '../icono';

export interface Enlace {
  texto: string;
  href: string;
}

/** Asking again does not help here: another page does. */
export class FalloConSalida extends Error {
  readonly salida: Enlace;

  constructor(mensaje: string, salida: Enlace) {
    super(mensaje);
    this.salida = salida;
  }
}

/** Stands in place of a list that could not be loaded. */
export const fallo = (mensaje: string, alReintentar?: () => void, salida?: Enlace): TemplateResult => html`
  <div class="tesmor-notice is-bad" role="alert">
    ${icono('error')}
    <span class="grow">${mensaje}</span>
    ${salida && html`<a class="tesmor-btn" href=${salida.href}>${salida.texto}</a>`}
    ${alReintentar && !salida && html`<button type="button" class="tesmor-btn" @click=${() => alReintentar()}>Reintentar</button>`}
  </div>`;
