import { html, type TemplateResult } from 'lit-html';
import { icono } from '../../../runtime/icono';

interface Encontrado {
  nombre: string;
  /** The lines under the name. */
  detalle: TemplateResult;
  /** Why there is nothing to choose here. */
  estado?: string;
}

/** The card of a student who was found; all of it is the button. */
export const tarjeta = ({ nombre, detalle, estado }: Encontrado, alElegir: () => void): TemplateResult => html`
  <button type="button" class="grid w-full grid-cols-[auto_1fr] items-center gap-x-3 gap-y-2 p-3 text-start hover:bg-sunken sm:grid-cols-[auto_1fr_auto]" @click=${alElegir}>
    <span class="contents text-xl ${estado ? 'text-ink-3' : 'text-action'}">${icono('person')}</span>
    <span>
      <strong class="block">${nombre}</strong>
      ${detalle}
    </span>
    ${
      estado
        ? html`<span class="tesmor-badge col-start-2 justify-self-start sm:col-start-3">${estado}</span>`
        : html`<span class="tesmor-btn col-start-2 px-3! sm:col-start-3">Elegir →</span>`
    }
  </button>`;
