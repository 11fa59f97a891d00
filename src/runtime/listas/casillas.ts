import { html } from 'lit-html';
import type { Columna } from './tabla';

interface Casillas<Fila> {
  /** Keys of the ticked rows. The column changes it. */
  elegidas: Set<string>;
  clave: (fila: Fila) => string;
  nombre: (fila: Fila) => string;
  /** The rows that the table shows now. */
  visibles: readonly Fila[];
  /** Draws the list anew, and what can be done with the ticked rows. */
  alCambiar: () => void;
}

/** A table's column of tick boxes, with one that stands for all visible rows at its head. */
export function casillas<Fila>({ elegidas, clave, nombre, visibles, alCambiar }: Casillas<Fila>): Columna<Fila> {
  const casilla = (leyenda: string, filas: readonly Fila[]) => {
    const claves = filas.map(clave);
    const cuantas = claves.filter((una) => elegidas.has(una)).length;
    const marcar = ({ target }: Event) => {
      const si = target instanceof HTMLInputElement && target.checked;
      for (const una of claves) si ? elegidas.add(una) : elegidas.delete(una);
      alCambiar();
    };
    return html`<input type="checkbox" class="tesmor-check" aria-label=${leyenda}
      .checked=${cuantas > 0 && cuantas === filas.length}
      .indeterminate=${cuantas > 0 && cuantas < filas.length} @change=${marcar}>`;
  };
  return {
    papel: 'casilla',
    titulo: casilla('Seleccionar todos los visibles', visibles),
    celda: (fila) => casilla(`Seleccionar ${nombre(fila)}`, [fila]),
  };
}
