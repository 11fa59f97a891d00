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
const renglonesDe = (celda: unknown) => `${celda ?? ''}`.split('\n');
const largoDe = (celda: unknown) => Math.max(...renglonesDe(celda).map(anchoDe)) + 1;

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

/** Gives a cell with several lines the format for texts, 49 in the file: by it `conRenglones` finds them. */
const comoCelda = (valor: unknown) => (renglonesDe(valor).length > 1 ? { t: 's', v: valor, z: '@' } : valor);

/** Height of a line, in points. */
const ALTO = 16;

const alturaDe = (fila: unknown[]) => {
  const renglones = Math.max(...fila.map((celda) => renglonesDe(celda).length));
  return renglones > 1 ? { hpt: ALTO * renglones } : {};
};

/** Has cells with several lines wrap, which the kit can't write: spreadsheet programs would show one line of them. */
function conRenglones({ CFB }: typeof import('@e965/xlsx'), libro: ArrayBuffer): ArrayBuffer {
  const partes = CFB.read(new Uint8Array(libro), { type: 'array' });
  const estilos = new TextDecoder()
    .decode(new Uint8Array(CFB.find(partes, '/xl/styles.xml').content))
    .replace(/(<xf numFmtId="49"[^>]*)\/>/, '$1 applyAlignment="1"><alignment wrapText="1"/></xf>');
  CFB.utils.cfb_add(partes, '/xl/styles.xml', new TextEncoder().encode(estilos));
  return new Uint8Array(CFB.write(partes, { type: 'array', fileType: 'zip', compression: true })).buffer;
}

/** Gives the file's bytes. Fails when the program for it cannot be fetched. */
export async function escribirHoja(hoja: Hoja): Promise<ArrayBuffer> {
  const kit = await import('@e965/xlsx');
  const { nombre, filas, encabezado, anchos } = hoja;
  const contenido = kit.utils.aoa_to_sheet(filas.map((fila) => fila.map(comoCelda)));
  contenido['!cols'] = anchosDe(hoja).map((wch) => ({ wch }));
  contenido['!rows'] = filas.map(alturaDe);
  contenido['!merges'] = filas.flatMap(({ length }, r) =>
    length === 1 && anchos.length > 1 ? [{ s: { r, c: 0 }, e: { r, c: anchos.length - 1 } }] : [],
  );
  const libro = kit.utils.book_new(contenido, nombre);
  const Ref = `'${nombre}'!$${encabezado}:$${encabezado}`;
  libro.Workbook = { Names: [{ Name: '_xlnm.Print_Titles', Sheet: 0, Ref }] };
  return conRenglones(kit, kit.write(libro, { type: 'array', bookType: 'xlsx', bookSST: true }));
}
