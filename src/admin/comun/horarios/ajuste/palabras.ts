/** What tells the adjustments of the two timetables apart. */
export interface PalabrasDeAjuste {
  /** Part of the ids of the card: `horario-clase-select`. */
  de: 'clase' | 'plantel';
  titulo: string;
  /** First choice of the list of records. */
  elige: string;
  /** So many hours earlier or later. */
  horas: number;
  /** Name and ending of each time: "Entrada atrasada". */
  inicio: readonly [nombre: string, terminacion: 'o' | 'a'];
  fin: readonly [nombre: string, terminacion: 'o' | 'a'];
  /** What negative and positive values are, and the farthest. */
  instrucciones: readonly [negativos: string, positivos: string, maximo: string];
  alReves: string;
  imposible: string;
  /** Said where nothing is moved; without it, the own times are sent. */
  nadaQueAplicar?: string;
  ajustado: string;
  restaurado: string;
  nota: string;
}
