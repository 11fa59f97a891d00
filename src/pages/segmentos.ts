import { html, type Markup } from './html';

interface Segmentos {
  id: string;
  /** Says what is chosen here: "Periodo". */
  leyenda: string;
  opciones: readonly (readonly [valor: string, texto: string | Markup, id?: string])[];
  /** Value that is chosen from the start, where that is not the first one. */
  elegida?: string;
}

/** Two to four choices that exclude each other. `escucharSegmentos` of the runtime follows them. */
export const segmentos = ({ id, leyenda, opciones, elegida = opciones[0]?.[0] }: Segmentos): Markup => html`
<div id="${id}" class="tesmor-segments" role="group" aria-label="${leyenda}">${opciones.map(
  ([valor, texto, idBoton]) =>
    html`<button type="button"${idBoton && html` id="${idBoton}"`} value="${valor}" aria-pressed="${String(valor === elegida)}">${texto}</button>`,
)}</div>`;
