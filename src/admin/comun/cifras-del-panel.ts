import { html, type Markup } from '../../pages/html';

interface CifraDelPanel {
  leyenda: string;
  id: string;
  /** Stands there while nothing is known; "—" unless given. */
  mientras?: string;
  /** Line below the figure, into which scripts may write. */
  detalle: string | Markup;
  /** Shows the figure in red, as for debts. */
  alarma?: boolean;
  /** Makes the card a button; `ayuda` says what it opens. */
  boton?: { id: string; ayuda: string };
}

const contenido = ({ leyenda, id, mientras = '—', detalle, alarma }: CifraDelPanel) => html`
<span class="leyenda">${leyenda}</span>
<strong id="${id}"${alarma && html` class="text-bad-ink"`}>${mientras}</strong>
<span class="detalle">${detalle}</span>`;

/** The figures on which a department starts the day, each with a line that says more. */
export const cifrasDelPanel = (cifras: CifraDelPanel[]): Markup => html`
<section class="cifras-del-panel tesmor-card mb-4" aria-label="Cifras de hoy">${cifras.map((cifra) =>
  cifra.boton
    ? html`<button type="button" id="${cifra.boton.id}" title="${cifra.boton.ayuda}">${contenido(cifra)}</button>`
    : html`<div>${contenido(cifra)}</div>`,
)}</section>`;
