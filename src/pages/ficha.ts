import { html, type Markup } from './html';
import { panelLateral } from './panel';

interface Ficha {
  id: string;
  titulo: string;
  /** Fields of the form. Those that belong together stand in a `seccion`. */
  campos: Markup[];
  /** Text of the main button. */
  guardar?: string;
  /** See `panelLateral`. */
  atiendeLaPantalla?: boolean;
}

/** A record's form in a side panel. `prepararFicha` of the runtime opens, checks and sends it. */
export const fichaLateral = ({ id, titulo, campos, guardar = 'Guardar registro', atiendeLaPantalla }: Ficha): Markup =>
  panelLateral({
    id,
    titulo,
    atiendeLaPantalla,
    contenido: html`<form id="${id}-datos">${campos}</form>`,
    pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="${id}-datos" class="tesmor-btn is-primary">${guardar}</button>`,
  });
