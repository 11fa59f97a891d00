import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface CampoClave {
  id: string;
  etiqueta: string;
  ejemplo: string;
}

/** The password of a sign-in form, with the way out for who forgot it. */
export const campoClave = ({ id, etiqueta, ejemplo }: CampoClave): Markup => html`
<div class="tesmor-field">
<div class="flex flex-wrap items-baseline justify-between gap-x-4">
<label for="${id}" class="text-sm font-semibold"><span id="${id}-label">${etiqueta}</span></label>
<button type="button" id="forgot-password-link" class="py-1 text-sm font-semibold text-action-ink underline underline-offset-4">¿Olvidaste tu contraseña?</button>
</div>
<div class="relative">
<input id="${id}" name="password" type="password" class="tesmor-input pr-12!" placeholder="${ejemplo}" autocomplete="current-password">
<button type="button" id="toggle-password" class="tesmor-hero-util-btn absolute! top-0 right-0" aria-controls="${id}" aria-pressed="false" title="Mostrar u ocultar contraseña">${icono('visibility')}</button>
</div>
</div>`;
