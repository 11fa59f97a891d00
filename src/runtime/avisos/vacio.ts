import { html, nothing, render, type TemplateResult } from 'lit-html';
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { icono } from '../icono';

export interface OpcionesVacio {
  icon?: TemplateResult;
  title?: string;
  description?: string | TemplateResult;
  /** The one step that fills the list; its button needs both. */
  actionText?: string;
  onAction?: () => void;
  /** Permission without which nobody sees that button. */
  permiso?: string;
  acciones?: TemplateResult;
}

/** The text in place of a list without rows: what would be here, and the one step that fills it. */
export const vacio = ({
  icon = icono('inbox'),
  title = 'No hay datos',
  description = 'No se encontraron registros para mostrar en este momento.',
  actionText,
  onAction,
  permiso,
  acciones,
}: OpcionesVacio = {}): TemplateResult => html`
  <div class="tesmor-empty">
    ${icon}
    <h2>${title}</h2>
    <p class="text-sm">${description}</p>
    ${
      actionText && onAction
        ? html`<button type="button" class="tesmor-btn empty-state-btn" data-permission=${permiso ?? nothing} @click=${() => onAction()}>${icono('add')}${actionText}</button>`
        : ''
    }
    ${acciones}
  </div>`;

/** Puts the empty state in place of an element's content. The caller's icon is markup of its own, never data. */
export function renderEducationalEmptyState(
  contenedor: HTMLElement | string,
  { icon, ...opciones }: Omit<OpcionesVacio, 'icon'> & { icon?: string } = {},
): void {
  const elemento = typeof contenedor === 'string' ? document.getElementById(contenedor) : contenedor;
  if (!elemento) return;
  const bloque = document.createElement('div');
  render(vacio({ ...opciones, icon: icon ? html`${unsafeHTML(icon)}` : undefined }), bloque);
  bloque.firstElementChild?.classList.add('is-framed');
  elemento.replaceChildren(...bloque.childNodes);
}
