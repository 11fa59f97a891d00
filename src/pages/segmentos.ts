import { html, type Markup } from './html';

interface Segmentos {
  id: string;
  /** Says what is chosen here: "Periodo". */
  leyenda: string;
  /** The first one is chosen from the start. */
  opciones: readonly (readonly [valor: string, texto: string, id?: string])[];
}

/** Two to four choices that exclude each other. `escucharSegmentos` of the runtime follows them. */
export const segmentos = ({ id, leyenda, opciones }: Segmentos): Markup => html`
<div id="${id}" class="tesmor-segments" role="group" aria-label="${leyenda}">${opciones.map(
  ([valor, texto, idBoton], lugar) =>
    html`<button type="button"${idBoton && html` id="${idBoton}"`} value="${valor}" aria-pressed="${String(lugar === 0)}">${texto}</button>`,
)}</div>`;
