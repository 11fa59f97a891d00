import type { Unidad } from '../formato/cifra';

/** One of the theme's five colours, a meaning, what remains to the whole, or the server's, by `colorDelServidor`. */
export type Color = 1 | 2 | 3 | 4 | 5 | 'ok' | 'warn' | 'bad' | 'resto' | `#${string}`;

/** The value that the pointer rests on, or a finger has tapped. */
export interface Punto {
  /** The series' name, or the slice's. */
  nombre: string;
  valor: number;
  /** Index of the value in its series, or of the slice. */
  lugar: number;
}

interface Comun {
  id?: string;
  unidad?: Unidad;
  /** Writes every value at its mark; on slices their share. */
  valores?: boolean;
  /** Gives the text at a point, in place of its name and value. */
  detalle?: (punto: Punto) => string | string[];
  /** Stands in the chart's place while there is nothing to draw; with `false` its empty axes do. */
  vacia?: string | false;
  /** Says in a sentence what the chart shows, for who doesn't see it. Without it the highest and lowest are named. */
  resumen?: string;
}

export interface Serie {
  nombre: string;
  /** One value for each name. Nothing is drawn where there is none. */
  valores: (number | null | undefined)[];
  /** Colour; without one, the theme's, in their order. */
  color?: Color;
  /** Colour of each bar, where they differ. */
  colores?: Color[];
  /** A line over the bars. */
  linea?: boolean;
}

export interface GraficaConEjes extends Comun {
  /** `apiladas` stand on each other, `horizontales` have room for long names. */
  tipo: 'lineas' | 'barras' | 'apiladas' | 'horizontales' | 'radar';
  nombres: string[];
  series: Serie[];
  /** Highest value on the axis: 100 for percentages. */
  maximo?: number;
}

export interface Parte {
  nombre: string;
  valor: number;
  color?: Color;
}

export interface GraficaRedonda extends Comun {
  tipo: 'anillo' | 'pastel';
  partes: Parte[];
  /** Number of parts named below, from the first on; without it, all. */
  nombradas?: number;
  /** Stands in the ring's middle: a figure, and what it counts. */
  centro?: [cifra: string, leyenda?: string];
}

export type Grafica = GraficaConEjes | GraficaRedonda;

export const esRedonda = (grafica: Grafica): grafica is GraficaRedonda => 'partes' in grafica;

export const sumaDe = (partes: Parte[]): number => partes.reduce((suma, { valor }) => suma + valor, 0);

export const porcentajeDe = (valor: number, total: number): number => (total > 0 ? (valor / total) * 100 : 0);

/** Whether nothing was counted. A ring of zeros is not empty: nothing happened, and that is known. */
export const estaVacia = (grafica: Grafica): boolean =>
  esRedonda(grafica)
    ? grafica.partes.length === 0
    : grafica.series.every(({ valores }) => valores.every((valor) => valor == null));
