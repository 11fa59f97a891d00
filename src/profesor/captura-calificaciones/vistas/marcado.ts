import { html, type Markup } from '../../../pages/html';
import type { Vista } from './vistas';

interface PestanaDeVista {
  vista: Vista;
  texto: string;
  /** A badge beside the text. With an id, scripts keep it up to date. */
  insignia?: { texto: string; id?: string };
  contenido: Markup;
}

const pestana = ({ vista, texto, insignia }: PestanaDeVista, lugar: number) => html`
<button type="button" role="tab" id="tab-mode-${vista}" data-vista="${vista}" aria-controls="view-${vista}" aria-selected="${String(lugar === 0)}"${lugar > 0 && html` tabindex="-1"`}>${texto}${
  insignia && html`<span${insignia.id && html` id="${insignia.id}"`} class="tesmor-badge">${insignia.texto}</span>`
}</button>`;

const panel = ({ vista, contenido }: PestanaDeVista, lugar: number) => html`
<div role="tabpanel" id="view-${vista}" aria-labelledby="tab-mode-${vista}"${lugar > 0 && html` class="hidden"`}>${contenido}</div>`;

/** Tabs for the views of the class, the first one open. */
export const vistas = (todas: PestanaDeVista[]): Markup => html`
<section class="tesmor-card is-list" aria-label="Calificaciones de la clase">
<div class="barra-vistas">
<div id="vistas" class="tesmor-segments nav-tabs" role="tablist" aria-label="Vistas">${todas.map(pestana)}</div>
<span class="text-xs text-ink-2 narrow:hidden">Escala SEP: 0.0 a 10.0</span>
</div>
<div id="periodo-anterior"></div>
${todas.map(panel)}
</section>`;
