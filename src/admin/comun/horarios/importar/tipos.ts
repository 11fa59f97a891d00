import type { TemplateResult } from 'lit-html';
import type { Fila, Semana } from '../../datos/importacion-horarios';
import type { Campo } from './borrador';

/** What tells the imports of the two timetables apart. */
export interface Importacion {
  semana: Semana;
  /** Stands where the file is dropped. */
  invitacion: string;
  plantilla: { texto: string; descargar: () => unknown };
  /** What is said while a file is being read. */
  leyendo: readonly [titulo: string, texto: string];
  /** Columns of the draft, each with the fields that correct it. */
  columnas: readonly { titulo: string; campos: readonly Campo[] }[];
  /** Shows how a row stands, in a column of its own. */
  estado?: (fila: Fila) => TemplateResult;
  /** What follows from a correction besides itself. A choice comes with its name. */
  alCorregir?: (fila: Fila, campo: Campo, nombre?: string) => Fila;
  /** Above the draft: what was found. */
  resumen: (filas: readonly Fila[]) => TemplateResult;
  /** Said where no row is left. */
  vacio: string;
  pregunta: { titulo: string; contenido: (cuantas: number) => TemplateResult };
  /** What the main button says meanwhile. */
  mientras: string;
  siSeNiega: string;
  hecho: { titulo: string; texto: (cuantos: number) => string };
}
