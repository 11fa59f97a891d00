import { html, type TemplateResult } from 'lit-html';
import { icono } from '../icono';

/** Stands in place of a list that could not be loaded. */
export const fallo = (mensaje: string, alReintentar?: () => void): TemplateResult => html`
  <div class="tesmor-notice is-bad" role="alert">
    ${icono('error')}
    <span class="grow">${mensaje}</span>
    ${alReintentar && html`<button type="button" class="tesmor-btn" @click=${() => alReintentar()}>Reintentar</button>`}
  </div>`;
