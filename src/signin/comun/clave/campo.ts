import { html, type Markup } from '../../../pages/html';
import { claveConOjo } from './con-ojo';

interface CampoClave {
  id: string;
  etiqueta: string;
  ejemplo: string;
}

/** The password field of a sign-in form, with the way out for who forgot it. */
export const campoClave = ({ id, etiqueta, ejemplo }: CampoClave): Markup => html`
<div class="tesmor-field grid-cols-[auto_1fr]! items-baseline">
<label for="${id}"><span id="${id}-label">${etiqueta}</span></label>
<div class="col-span-2 row-start-2">${claveConOjo({ id, ejemplo, atributos: html`name="password" autocomplete="current-password"`, idOjo: 'toggle-password' })}</div>
<button type="button" id="forgot-password-link" class="tesmor-link justify-self-end col-start-2 row-start-1 py-1 narrow:text-xs">¿Olvidaste tu contraseña?</button>
</div>`;
