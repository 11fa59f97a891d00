// Writes a spreadsheet's file. Needs no page, so the server can do it, too.

type Kit = typeof import('@e965/xlsx');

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
/** Height of a line, in points. */
const ALTO = 18;
/** Letters that fit on an upright page: more would be too small to read. */
const ANCHO_DE_PAGINA = 100;

const renglonesDe = (celda: unknown) => String(celda ?? '').split('\n');
/** Letters of the usual width that a line takes the room of: capitals are wider. */
const anchoDe = (renglon: string) => Math.round(renglon.length + 0.15 * renglon.replace(/\P{Lu}/gu, '').length);
const largoDe = (celda: unknown) => Math.max(...renglonesDe(celda).map(anchoDe)) + 1;

const suma = (numeros: number[]) => numeros.reduce((total, uno) => total + uno, 0);

/** Widens columns for the texts of a row outside of the table, which run on over empty cells and are cut by full ones. */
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
  const tabla = filas.slice(encabezado, final);
  const deTabla = anchos.map((ancho, columna) =>
    tabla.reduce((mayor, fila) => Math.max(mayor, Math.min(ANCHO_MAXIMO, largoDe(fila[columna]))), ancho),
  );
  const alrededor = [...filas.slice(0, encabezado - 1), ...filas.slice(final)];
  return alrededor.filter(({ length }) => length > 1).reduce(ensanchar, deTabla);
}

/** Counts the lines that a heading takes in a column of this width. Bold letters need more room. */
function renglonesEn(ancho: number, titulo: unknown): number {
  let [renglones, largo] = [1, 0];
  for (const { length } of String(titulo ?? '').split(/\s+/)) {
    const cabe = largo + length <= 0.9 * ancho;
    if (!cabe && largo) renglones += 1;
    largo = (cabe ? largo : 0) + length + 1;
  }
  return renglones;
}

/** Formats of headings and of texts with several lines: they are found again by these, 49 and 1 in the file, to be styled. */
const TITULO = '@';
const VARIOS_RENGLONES = '0';

const comoTexto = (z: string, v: unknown) => v && { t: 's', v: String(v), z };

function libroDe({ utils }: Kit, hoja: Hoja) {
  const { nombre, filas, encabezado, anchos } = hoja;
  const esTitulo = ({ length }: unknown[], lugar: number) => length === 1 || lugar === encabezado - 1;
  const celdas = filas.map((fila, lugar) =>
    esTitulo(fila, lugar)
      ? fila.map((celda) => comoTexto(TITULO, celda))
      : fila.map((celda) => (renglonesDe(celda).length > 1 ? comoTexto(VARIOS_RENGLONES, celda) : celda)),
  );
  const ultima = anchos.length - 1;
  const finales = anchosDe(hoja);
  const renglonesPorCelda = (fila: unknown[], lugar: number) =>
    fila.map((celda, columna) => {
      if (!esTitulo(fila, lugar)) return renglonesDe(celda).length;
      return renglonesEn(fila.length === 1 ? suma(finales) : (finales[columna] ?? 0), celda);
    });
  const contenido = utils.aoa_to_sheet(celdas);
  contenido['!cols'] = finales.map((wch) => ({ wch }));
  contenido['!rows'] = filas.map((fila, lugar) => ({ hpt: ALTO * Math.max(1, ...renglonesPorCelda(fila, lugar)) }));
  contenido['!merges'] = filas.flatMap(({ length }, r) =>
    length === 1 && ultima > 0 ? [{ s: { r, c: 0 }, e: { r, c: ultima } }] : [],
  );
  const libro = utils.book_new(contenido, nombre);
  const Ref = `'${nombre}'!$${encabezado}:$${encabezado}`;
  libro.Workbook = { Names: [{ Name: '_xlnm.Print_Titles', Sheet: 0, Ref }] };
  return libro;
}

/** Has cells of a format break their lines, in this font. */
const conRenglones = (formato: number, letra: number): [antes: string, despues: string] => [
  `<xf numFmtId="${formato}" fontId="0" fillId="0" borderId="0" xfId="0" applyNumberFormat="1"/>`,
  `<xf numFmtId="${formato}" fontId="${letra}" fillId="0" borderId="0" xfId="0" applyFont="1" applyAlignment="1"><alignment vertical="top" wrapText="1"/></xf>`,
];

const enXml = (texto: string) => texto.replace(/[&<>"]/g, (signo) => `&#${signo.charCodeAt(0)};`);

/** Writes on every page who made the sheet, when, and which page this is. `&` begins a field there. */
const enCadaPagina = (institucion: string) => `<headerFooter>
  <oddHeader>${enXml(`&L${institucion.replaceAll('&', '&&')}&R&D`)}</oddHeader>
  <oddFooter>${enXml('&CPágina &P de &N')}</oddFooter></headerFooter>`;

/** Adds page set-up and fonts to the finished file, since the kit writes neither. */
function maquetar({ CFB }: Kit, libro: ArrayBuffer, institucion: string, apaisada: boolean): Uint8Array {
  const archivo = CFB.read(new Uint8Array(libro), { type: 'array' });
  const cambiar = (parte: string, cambios: [string, string][]) => {
    const entrada = CFB.find(archivo, parte);
    const texto = cambios.reduce(
      (hecho, [antes, despues]) => hecho.replace(antes, () => despues),
      new TextDecoder().decode(new Uint8Array(entrada.content)),
    );
    entrada.content = new TextEncoder().encode(texto);
    entrada.size = entrada.content.length;
  };
  cambiar('/xl/worksheets/sheet1.xml', [
    ['<dimension', '<sheetPr><pageSetUpPr fitToPage="1"/></sheetPr><dimension'],
    [
      '<ignoredErrors>',
      `<printOptions gridLines="1"/><pageMargins left="0.4" right="0.4" top="0.7" bottom="0.7" header="0.3" footer="0.3"/>
      <pageSetup paperSize="1" orientation="${apaisada ? 'landscape' : 'portrait'}" fitToHeight="0"/>
      ${enCadaPagina(institucion)}<ignoredErrors>`,
    ],
  ]);
  cambiar('/xl/styles.xml', [
    ['<fonts count="1">', '<fonts count="2">'],
    ['</fonts>', '<font><b/><sz val="12"/><color theme="1"/><name val="Calibri"/><family val="2"/></font></fonts>'],
    conRenglones(49, 1),
    conRenglones(1, 0),
  ]);
  return CFB.write(archivo, { fileType: 'zip', type: 'array', compression: true });
}

/** Gives the file's bytes. Fails when the program for it cannot be fetched. */
export async function escribirHoja(hoja: Hoja, institucion: string): Promise<Uint8Array> {
  const kit = await import('@e965/xlsx');
  const libro = kit.write(libroDe(kit, hoja), { type: 'array', bookType: 'xlsx', bookSST: true });
  return maquetar(kit, libro, institucion, suma(anchosDe(hoja)) > ANCHO_DE_PAGINA);
}
