import { html, type Markup } from './html';
import { icono } from './icono';

interface Panel {
  id: string;
  titulo: string;
  contenido: Markup;
  /** Buttons, the main one last. One that leaves everything as it is carries `data-close-modal`. */
  pie?: Markup;
  /** No cross in the corner: something else with `data-close-modal` closes it, and so does Escape. */
  sinCierre?: boolean;
}

/** A dialog of a static page: a closed panel at the right-hand edge. `prepararPanel` of the runtime opens it. */
export const panelLateral = ({ id, titulo, contenido, pie, sinCierre }: Panel): Markup => html`
<div id="${id}" class="tesmor-sidepanel-overlay hidden">
<section class="tesmor-sidepanel-drawer" role="dialog" aria-modal="true" aria-labelledby="${id}-titulo">
<header>
<h2 id="${id}-titulo">${titulo}</h2>
${!sinCierre && html`<button type="button" class="tesmor-hero-util-btn" data-close-modal aria-label="Cerrar">${icono('close')}</button>`}
</header>
<div class="body">${contenido}</div>
${pie && html`<footer>${pie}</footer>`}
</section>
</div>`;
