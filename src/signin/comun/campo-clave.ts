import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface CampoClave {
  id: string;
  etiqueta: string;
  ejemplo: string;
}

/** The password of a sign-in form, with the way out for who forgot it. */
export const campoClave = ({ id, etiqueta, ejemplo }: CampoClave): Markup => html`
<div class="tesmor-field grid-cols-[auto_auto]! items-baseline justify-between">
<label for="${id}"><span id="${id}-label">${etiqueta}</span></label>
<div class="relative col-span-2 row-start-2">
<input id="${id}" name="password" type="password" class="tesmor-input pr-12!" placeholder="${ejemplo}" autocomplete="current-password">
<button type="button" id="toggle-password" class="tesmor-hero-util-btn absolute! top-0 right-0" aria-controls="${id}" aria-pressed="false" title="Mostrar u ocultar contraseña">${icono('visibility')}</button>
</div>
<button type="button" id="forgot-password-link" class="tesmor-link col-start-2 row-start-1 py-1 narrow:text-xs">¿Olvidaste tu contraseña?</button>
</div>`;
