import { html, type TemplateResult } from 'lit-html';
import { pluralizar } from '../formato/texto';
import type { Columna } from './tabla';

interface Casillas<Fila> {
  /** Gives a row's name, for "Seleccionar AGUILAR REYES MARÍA JOSÉ". */
  nombre: (fila: Fila) => string;
  /** Tells which rows may be ticked; without it, all. */
  seMarca?: (fila: Fila) => boolean;
}

/** Rows that can be ticked, and what can be done with them together. */
export interface Lote<Fila> extends Casillas<Fila> {
  /** Words for one and for more: `['alumno seleccionado', 'alumnos seleccionados']`. */
  cuenta: readonly [uno: string, varios: string];
  botones: (elegidas: Fila[]) => TemplateResult;
}

/**
 * Remembers which rows of a list are ticked, from page to page. `alCambiar` draws the list anew. A screen with buttons
 * of its own for them leaves out `cuenta` and `botones`.
 */
export function abrirLote<Fila>(
  { nombre, seMarca = () => true, cuenta, botones }: Casillas<Fila> & Partial<Lote<Fila>>,
  clave: (fila: Fila) => string,
  alCambiar: () => void,
) {
  const elegidas = new Map<string, Fila>();
  const deseleccionar = () => {
    elegidas.clear();
    alCambiar();
  };
  const casilla = (leyenda: string, filas: readonly Fila[]) => {
    const libres = filas.filter(seMarca);
    const cuantas = libres.filter((una) => elegidas.has(clave(una))).length;
    const marcar = ({ target }: Event) => {
      const si = target instanceof HTMLInputElement && target.checked;
      for (const una of libres) si ? elegidas.set(clave(una), una) : elegidas.delete(clave(una));
      alCambiar();
    };
    return html`<input type="checkbox" class="tesmor-check" aria-label=${leyenda}
      ?disabled=${!libres.length}
      .checked=${cuantas > 0 && cuantas === libres.length}
      .indeterminate=${cuantas > 0 && cuantas < libres.length} @change=${marcar}>`;
  };
  return {
    deseleccionar,
    vaciar: () => elegidas.clear(),
    elegidas: () => [...elegidas.values()],
    /** Takes the ticked rows from the newest answer, and drops those that are gone, where it is the whole list. */
    renovar(filas: readonly Fila[], estaTodo: boolean) {
      const vigentes = new Map(filas.map((fila) => [clave(fila), fila]));
      for (const una of elegidas.keys()) {
        const fila = vigentes.get(una);
        if (fila && seMarca(fila)) elegidas.set(una, fila);
        else if (fila || estaTodo) elegidas.delete(una);
      }
    },
    /** The column of tick boxes, with one at its head that stands for all visible rows. */
    columna: (visibles: readonly Fila[]): Columna<Fila> => ({
      papel: 'casilla',
      titulo: html`<label>${casilla('Seleccionar todos los visibles', visibles)}<span>Seleccionar todos</span></label>`,
      celda: (fila) => casilla(`Seleccionar ${nombre(fila)}`, [fila]),
    }),
    /** The bar with what can be done, while anything is ticked. */
    barra: () =>
      elegidas.size && cuenta && botones
        ? html`
            <div class="tesmor-batch">
              <strong role="status">${pluralizar(elegidas.size, ...cuenta)}</strong>
              ${botones([...elegidas.values()])}
              <button type="button" class="tesmor-btn" @click=${deseleccionar}>Deseleccionar</button>
            </div>`
        : '',
  };
}
