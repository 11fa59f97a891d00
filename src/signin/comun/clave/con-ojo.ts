import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';

interface ClaveConOjo {
  id: string;
  ejemplo: string;
  /** What else the field has: its name, whether it is required. */
  atributos: Markup;
  idOjo?: string;
}

/** A password that can be looked at while it is typed. `prepararClaveVisible` answers its eye. */
export const claveConOjo = ({ id, ejemplo, atributos, idOjo }: ClaveConOjo): Markup => html`
<div class="relative"><input id="${id}" type="password" class="tesmor-input pr-12!" placeholder="${ejemplo}" ${atributos}>
<button type="button"${idOjo && html` id="${idOjo}"`} class="btn-toggle-pass tesmor-hero-util-btn absolute! top-0 right-0 aria-pressed:text-action" data-target="${id}" aria-controls="${id}" aria-pressed="false" title="Mostrar u ocultar contraseña">${icono('visibility')}</button></div>`;
