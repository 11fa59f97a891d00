import { html, nothing, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';

export interface Columna<Fila> {
  titulo: string | TemplateResult;
  /** What the row has here. Nothing, or an empty text, reads "—". */
  celda: (fila: Fila, lugar: number) => unknown;
  /**
   * What the column is for, where it is not one more datum: the list's ordering key, the row's tick box, its name, an
   * amount, its one badge, its buttons.
   */
  papel?: 'orden' | 'casilla' | 'nombre' | 'cifra' | 'estado' | 'acciones';
}

const CLASES = {
  orden: 'key',
  casilla: '',
  nombre: 'font-semibold',
  cifra: 'num',
  estado: 'estado',
  acciones: 'actions',
};

/** Rows where there is room, else cards, which repeat the title before each datum. `alerta` marks rows that need somebody. */
export function tabla<Fila>(
  columnas: readonly Columna<Fila>[],
  filas: readonly Fila[],
  alerta: (fila: Fila) => boolean = () => false,
): TemplateResult {
  const clase = ({ papel }: Columna<Fila>) => (papel && CLASES[papel]) || nothing;
  const etiqueta = ({ titulo, papel }: Columna<Fila>) => (!papel || papel === 'cifra' ? titulo : nothing);
  const valor = (dato: unknown) => (dato === '' ? '—' : (dato ?? '—'));
  const fila = (una: Fila, lugar: number) => html`
    <tr class=${alerta(una) ? 'is-alert' : nothing}>
      ${columnas.map((columna) => html`<td class=${clase(columna)} data-label=${etiqueta(columna)}>${valor(columna.celda(una, lugar))}</td>`)}
    </tr>`;
  return html`
    <div class="tesmor-room">
      <table class="tesmor-table">
        <thead><tr>${columnas.map((columna) => html`<th class=${clase(columna)}>${columna.titulo}</th>`)}</tr></thead>
        <tbody>${repeat(filas, (una) => una, fila)}</tbody>
      </table>
    </div>`;
}
