import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';

interface ClaveConOjo {
  id: string;
  ejemplo: string;
  /** Further attributes of the field, such as its name. */
  atributos: Markup;
  idOjo?: string;
}

/** A password field with an eye that shows what was typed. `prepararClaveVisible` answers it. */
export const claveConOjo = ({ id, ejemplo, atributos, idOjo }: ClaveConOjo): Markup => html`
<div class="relative"><input id="${id}" type="password" class="tesmor-input pr-12!" placeholder="${ejemplo}" ${atributos}>
<button type="button"${idOjo && html` id="${idOjo}"`} class="btn-toggle-pass tesmor-hero-util-btn absolute! top-0 right-0 aria-pressed:text-action" data-target="${id}" aria-controls="${id}" aria-pressed="false" title="Mostrar u ocultar contraseña">${icono('visibility')}</button></div>`;
