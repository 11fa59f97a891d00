import { html, type Markup } from './html';

/**
 * Writes a script's text into the page at this place: it runs before anything after it is drawn. Only for a few lines.
 */
export const guionEnPagina = (direccion: string): Markup => html`<script data-inline="${direccion}"></script>`;
