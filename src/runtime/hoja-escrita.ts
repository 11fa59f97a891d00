// Writes a spreadsheet's file. Needs no page, so the server can do it, too.

export interface Hoja {
  nombre: string;
  /** A row with a single cell is a heading: it spans the sheet. */
  filas: unknown[][];
  /** The row, counted from 1, that names the columns of the table. It stands at the top of every printed page. */
  encabezado: number;
  /** Widths of the columns, in letters. What is longer in the table gets the room it needs. */
  anchos: number[];
}

const ANCHO_MAXIMO = 80;
/** Letters of the usual width that a line takes the room of: capitals are wider. */
const anchoDe = (renglon: string) => Math.round(renglon.length + 0.15 * renglon.replace(/\P{Lu}/gu, '').length);
const largoDe = (celda: unknown) => Math.max(...`${celda ?? ''}`.split('\n').map(anchoDe)) + 1;

const suma = (numeros: number[]) => numeros.reduce((total, uno) => total + uno, 0);

/**
 * Widens columns for the texts of a row outside of the table, which run on over empty cells and are cut by full ones.
 */
function ensanchar(anchos: number[], fila: unknown[]): number[] {
  const finales = [...anchos];
  for (const [columna, celda] of fila.entries()) {
    const siguiente = fila.findIndex((otra, lugar) => lugar > columna && (otra ?? null) !== null);
    const fin = siguiente < 0 ? Math.max(finales.length, columna + 1) : siguiente;
    const falta = Math.min(ANCHO_MAXIMO, largoDe(celda)) - suma(finales.slice(columna, fin));
    if (falta > 0) finales[fin - 1] = (finales[fin - 1] ?? 0) + falta;
  }
  return finales;
}

/** Gives the columns' widths, by the rows of the table, which ends with an empty one, and by those around it. */
function anchosDe({ filas, encabezado, anchos }: Hoja): number[] {
  const fin = filas.findIndex(({ length }, lugar) => lugar >= encabezado && !length);
  const final = fin < 0 ? filas.length : fin;
  const tabla = filas.slice(encabezado - 1, final);
  const deTabla = anchos.map((ancho, columna) =>
    tabla.reduce((mayor, fila) => Math.max(mayor, Math.min(ANCHO_MAXIMO, largoDe(fila[columna]))), ancho),
  );
  const alrededor = [...filas.slice(0, encabezado - 1), ...filas.slice(final)];
  return alrededor.filter(({ length }) => length > 1).reduce(ensanchar, deTabla);
}

/** Parts a cell's lines with a blank, too: spreadsheet programs may show them as one. */
const comoCelda = (valor: unknown) => (typeof valor === 'string' ? valor.replaceAll('\n', ' \n') : valor);

/** Gives the file's bytes. Fails when the program for it cannot be fetched. */
export async function escribirHoja(hoja: Hoja): Promise<ArrayBuffer> {
  const { utils, write } = await import('@e965/xlsx');
  const { nombre, filas, encabezado, anchos } = hoja;
  const contenido = utils.aoa_to_sheet(filas.map((fila) => fila.map(comoCelda)));
  contenido['!cols'] = anchosDe(hoja).map((wch) => ({ wch }));
  contenido['!merges'] = filas.flatMap(({ length }, r) =>
    length === 1 && anchos.length > 1 ? [{ s: { r, c: 0 }, e: { r, c: anchos.length - 1 } }] : [],
  );
  const libro = utils.book_new(contenido, nombre);
  const Ref = `'${nombre}'!$${encabezado}:$${encabezado}`;
  libro.Workbook = { Names: [{ Name: '_xlnm.Print_Titles', Sheet: 0, Ref }] };
  return write(libro, { type: 'array', bookType: 'xlsx', bookSST: true, compression: true });
}
