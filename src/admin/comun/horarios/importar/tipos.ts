import type { TemplateResult } from 'lit-html';
import type { Destino, Fila, Semana } from '../../datos/importacion-horarios';
import type { Campo } from './borrador';

/** Texts and columns of the imports, which differ between the two timetables. */
export interface Importacion {
  semana: Semana;
  /** Text where the file is dropped. */
  invitacion: string;
  plantilla: { texto: string; descargar: () => unknown };
  /** Said while a file is being read. */
  leyendo: readonly [titulo: string, texto: string];
  /** Columns of the draft, each with the fields that correct it. */
  columnas: readonly { titulo: string; campos: readonly Campo[] }[];
  /** Shows how a row stands, in a column of its own. */
  estado?: (fila: Fila) => TemplateResult;
  /** Gives the row with what else follows from a correction. A choice comes with its name. */
  alCorregir?: (fila: Fila, campo: Campo, nombre?: string) => Fila;
  /** Summary above the draft. */
  resumen: (filas: readonly Fila[]) => TemplateResult;
  /** Said where no row is left. */
  vacio: string;
  /** Gives what asks the person before the import: where the entries go, or nothing where they need another look. */
  revisar: (filas: readonly Fila[]) => Promise<() => Promise<Destino | undefined>>;
  /** Text of the main button meanwhile. */
  mientras: string;
  siSeNiega: string;
  hecho: { titulo: string; texto: (cuantos: number) => string };
}
