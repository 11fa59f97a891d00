import { html, type Markup } from '../../pages/html';

interface CampoCodigo {
  id: string;
  etiqueta: string;
  /** The id of the line below the field that says what is wrong. */
  fallo?: string;
  /** Text on how to get another code. */
  siNoLlega?: string;
}

/** A field for the six digits that came by e-mail. Phones offer them by themselves. */
export const campoCodigo = ({ id, etiqueta, fallo, siNoLlega }: CampoCodigo): Markup => html`
<div class="tesmor-field">
<label for="${id}">${etiqueta}</label>
<input id="${id}" class="tesmor-input is-code" inputmode="numeric" autocomplete="one-time-code" placeholder="000000"${fallo && html` aria-describedby="${fallo}"`}>
${fallo && html`<p id="${fallo}" class="error empty:hidden" role="alert"></p>`}
${siNoLlega && html`<p class="hint">¿No llegó o ya venció? ${siNoLlega}</p>`}
</div>`;
