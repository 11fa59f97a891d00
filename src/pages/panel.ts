import { html, type Markup } from './html';
import { icono } from './icono';

interface Panel {
  id: string;
  titulo: string;
  contenido: Markup;
  /** Buttons, the main one last. One that leaves everything as it is carries `data-close-modal`. */
  pie?: Markup;
  /** The panel holds a question, a sentence or two, and no form or list. */
  pregunta?: boolean;
  /** The panel has nothing to press: the keyboard scrolls it as a whole. */
  soloLectura?: boolean;
  /** No cross in the corner: something else with `data-close-modal` closes it, and so does Escape. */
  sinCierre?: boolean;
  /** Id of the cross. */
  idCierre?: string;
  /** The screen itself answers Escape and clicks beside the panel. */
  atiendeLaPantalla?: boolean;
  /** A click beside the panel closes nothing: there is too much to lose. */
  firme?: boolean;
  /** Takes the whole window: others in the room look at it too. */
  grande?: boolean;
}

const SIN_CIERRE_COMUN = html` data-no-escape="true" data-no-backdrop-close="true" data-no-backdrop-dismiss="true"`;

const YA_TIENE_SU_LUGAR = html` data-sidepanel-normalized="true"`;

/** A dialog of a static page: a closed panel at the right-hand edge. `prepararPanel` of the runtime opens it. */
export const panelLateral = ({
  id,
  titulo,
  contenido,
  pie,
  pregunta,
  soloLectura,
  sinCierre,
  idCierre,
  atiendeLaPantalla,
  firme,
  grande,
}: Panel): Markup => html`
<div id="${id}" class="tesmor-sidepanel-overlay hidden"${atiendeLaPantalla && SIN_CIERRE_COMUN}${firme && html` data-no-backdrop-close="true"`}${grande && YA_TIENE_SU_LUGAR}>
<section class="tesmor-sidepanel-drawer${grande && ' is-wide'}${pregunta && ' is-question'}" role="dialog" aria-modal="true" aria-labelledby="${id}-titulo">
<header>
<h2 id="${id}-titulo">${titulo}</h2>
${!sinCierre && html`<button type="button"${idCierre && html` id="${idCierre}"`} class="tesmor-hero-util-btn" data-close-modal aria-label="Cerrar">${icono('close')}</button>`}
</header>
<div class="body"${soloLectura && html` tabindex="0"`}>${contenido}</div>
${pie && html`<footer>${pie}</footer>`}
</section>
</div>`;
