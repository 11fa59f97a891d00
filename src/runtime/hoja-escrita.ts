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

const ANCHO_DE_TITULO = 14;
/** Breaks a column's heading into lines: on one, those of ten activities would be too wide for paper. */
const partirTitulo = (titulo: unknown, ancho = 0) =>
  `${titulo ?? ''}`
    .replace(new RegExp(`(.{1,${Math.max(ANCHO_DE_TITULO, ancho)}}|\\S+)(\\s+|$)`, 'g'), '$1\n')
    .trimEnd();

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

/** Gives a cell that is to have several lines the format for texts, 49 in the file: by it `terminar` finds them. */
const comoCelda = (valor: unknown, medida: unknown) =>
  renglonesDe(medida).length > 1 ? { t: 's', v: valor, z: '@' } : valor;

/** Height of a line, in points. */
const ALTO = 16;

const alturaDe = (fila: unknown[]) => {
  const renglones = Math.max(...fila.map((celda) => renglonesDe(celda).length));
  return renglones > 1 ? { hpt: ALTO * renglones } : {};
};

/** Letters that fit beside one another on upright paper, in print that is still easy to read. */
const ANCHO_DEL_PAPEL = 140;

/**
 * Adds what the kit can't write. Cells with several lines wrap: spreadsheet programs would show one of them. On paper the
 * table is as wide as the sheet, and goes on on further ones.
 */
function terminar({ CFB }: typeof import('@e965/xlsx'), libro: ArrayBuffer, ancho: number): ArrayBuffer {
  const partes = CFB.read(new Uint8Array(libro), { type: 'array' });
  const enmendar = (parte: string, lugar: RegExp, nuevo: string) => {
    const texto = new TextDecoder().decode(new Uint8Array(CFB.find(partes, parte).content));
    CFB.utils.cfb_add(partes, parte, new TextEncoder().encode(texto.replace(lugar, nuevo)));
  };
  const hoja = '/xl/worksheets/sheet1.xml';
  const orientacion = ancho > ANCHO_DEL_PAPEL ? 'landscape' : 'portrait';
  enmendar('/xl/styles.xml', /(<xf numFmtId="49"[^>]*)\/>/, '$1 applyAlignment="1"><alignment wrapText="1"/></xf>');
  enmendar(hoja, /<dimension/, '<sheetPr><pageSetUpPr fitToPage="1"/></sheetPr>$&');
  enmendar(hoja, /<pageMargins[^>]*>/, `$&<pageSetup orientation="${orientacion}" fitToHeight="0"/>`);
  return new Uint8Array(CFB.write(partes, { type: 'array', fileType: 'zip', compression: true })).buffer;
}

/** Gives the file's bytes. Fails when the program for it cannot be fetched. */
export async function escribirHoja(hoja: Hoja): Promise<ArrayBuffer> {
  const kit = await import('@e965/xlsx');
  const { nombre, filas, encabezado, anchos } = hoja;
  const medidas = filas.map((fila, lugar) =>
    lugar === encabezado - 1 ? fila.map((titulo, columna) => partirTitulo(titulo, anchos[columna])) : fila,
  );
  const finales = anchosDe({ ...hoja, filas: medidas });
  const contenido = kit.utils.aoa_to_sheet(
    filas.map((fila, lugar) => fila.map((celda, columna) => comoCelda(celda, medidas[lugar]?.[columna]))),
  );
  contenido['!cols'] = finales.map((wch) => ({ wch }));
  contenido['!rows'] = medidas.map(alturaDe);
  contenido['!margins'] = { left: 0.4, right: 0.4, top: 0.6, bottom: 0.6, header: 0.3, footer: 0.3 };
  contenido['!merges'] = filas.flatMap(({ length }, r) =>
    length === 1 && anchos.length > 1 ? [{ s: { r, c: 0 }, e: { r, c: anchos.length - 1 } }] : [],
  );
  const libro = kit.utils.book_new(contenido, nombre);
  const Ref = `'${nombre}'!$${encabezado}:$${encabezado}`;
  libro.Workbook = { Names: [{ Name: '_xlnm.Print_Titles', Sheet: 0, Ref }] };
  return terminar(kit, kit.write(libro, { type: 'array', bookType: 'xlsx', bookSST: true }), suma(finales));
}
