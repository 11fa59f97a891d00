// Spreadsheets as the office's older programs open them too: Excel's own XML of 2003.
import { guardarArchivo } from '../../runtime/descargas';
import { nombreInstitucion } from '../../runtime/sesion/institucion';

type Atributos = Record<string, string | number | undefined>;

interface Estilo {
  letra: { Size: number; Color: string; Bold?: 1; Italic?: 1 };
  alinear?: 'Left' | 'Center' | 'Right';
  /** Its numbers are pesos. */
  moneda?: true;
  /** Long texts take several lines. */
  ajustar?: boolean;
  fondo?: string;
  /** Lines around the cell, by their thickness. */
  bordes?: { color: string } & Partial<Record<'Bottom' | 'Left' | 'Right' | 'Top', 1 | 2>>;
}

export interface Fila<Nombre extends string> {
  alto?: number;
  /** Each may take several columns. */
  celdas: [valor: string | number | null | undefined, estilo: Nombre, columnas?: number][];
  /** The only cell takes the width of the table. */
  deLadoALado?: boolean;
}

export interface HojaXml<Nombre extends string> {
  archivo: string;
  nombre: string;
  estilos: Record<Nombre, Estilo>;
  /** Widths of the columns, in points. */
  anchos: number[];
  /** The row, counted from 1, that names the columns. It stands at the top of every printed page. */
  encabezado: number;
  filas: Fila<Nombre>[];
}

const OFICINA = 'urn:schemas-microsoft-com:office';
const HOJA = `${OFICINA}:spreadsheet`;
const EXCEL = `${OFICINA}:excel`;
const ESPACIOS = { ss: HOJA, o: `${OFICINA}:office`, x: EXCEL, html: 'http://www.w3.org/TR/REC-html40' };

// biome-ignore lint/suspicious/noControlCharactersInRegex: XML has no way to write them, and the file would not open
const IMPOSIBLES = /[\x00-\x08\x0B\x0C\x0E-\x1F\uFFFE\uFFFF]|\p{Surrogate}/gu;

const escritorDe =
  (espacio: string, prefijo: string) =>
  (nombre: string, atributos: Atributos = {}, ...dentro: (Element | string)[]): Element => {
    const nuevo = document.createElementNS(espacio, nombre);
    for (const [atributo, valor] of Object.entries(atributos))
      if (valor !== undefined) nuevo.setAttributeNS(espacio, `${prefijo}:${atributo}`, String(valor));
    nuevo.append(...dentro);
    return nuevo;
  };

const elemento = escritorDe(HOJA, 'ss');
const opcion = escritorDe(EXCEL, 'x');

function estilo([nombre, { letra, alinear, moneda, ajustar, fondo, bordes }]: [string, Estilo]): Element {
  const { color: Color, ...lados } = bordes ?? { color: '' };
  const lineas = Object.entries(lados).map(([Position, Weight]) =>
    elemento('Border', { Position, LineStyle: 'Continuous', Weight, Color }),
  );
  return elemento(
    'Style',
    { ID: nombre, Name: nombre === 'Default' ? 'Normal' : undefined },
    elemento('Alignment', { Horizontal: alinear, Vertical: 'Center', WrapText: ajustar ? 1 : undefined }),
    elemento('Borders', {}, ...lineas),
    elemento('Font', { FontName: 'Calibri', ...letra }),
    elemento('Interior', fondo ? { Color: fondo, Pattern: 'Solid' } : {}),
    elemento('NumberFormat', { Format: moneda && '$#,##0.00' }),
  );
}

function fila<Nombre extends string>(
  { alto, celdas, deLadoALado }: Fila<Nombre>,
  { anchos, estilos }: Pick<HojaXml<Nombre>, 'anchos' | 'estilos'>,
): Element {
  const dibujadas = celdas.map(([valor, StyleID, columnas = deLadoALado ? anchos.length : 1]) => {
    const dato = elemento('Data', { Type: typeof valor === 'number' ? 'Number' : 'String' });
    const escrito = typeof valor === 'number' && estilos[StyleID].moneda ? valor.toFixed(2) : valor;
    dato.textContent = String(escrito ?? '').replace(IMPOSIBLES, '');
    return elemento('Cell', { StyleID, MergeAcross: columnas > 1 ? columnas - 1 : undefined }, dato);
  });
  return elemento('Row', { Height: alto }, ...dibujadas);
}

/** Puts the styles with a fill last: LibreOffice gives one without a fill that of the style before it. */
const enOrden = (estilos: Record<string, Estilo>) =>
  Object.entries(estilos).sort(([, uno], [, otro]) => Number('fondo' in uno) - Number('fondo' in otro));

/**
 * Prints it lying and as wide as the page, with the school, the day and the page's number. `&` begins a field there.
 */
const impresion = () =>
  opcion(
    'WorksheetOptions',
    {},
    opcion(
      'PageSetup',
      {},
      opcion('Layout', { Orientation: 'Landscape' }),
      opcion('Header', { Data: `&L${nombreInstitucion().replaceAll('&', '&&')}&R&D` }),
      opcion('Footer', { Data: '&CPágina &P de &N' }),
    ),
    opcion('FitToPage'),
    opcion('Print', {}, opcion('FitHeight', {}, '0'), opcion('ValidPrinterInfo')),
  );

export function escribirHojaXml<Nombre extends string>(hoja: HojaXml<Nombre>): string {
  const { nombre, estilos, anchos, encabezado, filas } = hoja;
  const RefersTo = `='${nombre}'!R${encabezado}`;
  const libro = elemento(
    'Workbook',
    {},
    elemento('Styles', {}, ...enOrden(estilos).map(estilo)),
    elemento(
      'Worksheet',
      { Name: nombre },
      elemento('Names', {}, elemento('NamedRange', { Name: 'Print_Titles', RefersTo })),
      elemento(
        'Table',
        {},
        ...anchos.map((Width) => elemento('Column', { Width })),
        ...filas.map((una) => fila(una, hoja)),
      ),
      impresion(),
    ),
  );
  for (const [prefijo, espacio] of Object.entries(ESPACIOS))
    libro.setAttributeNS('http://www.w3.org/2000/xmlns/', `xmlns:${prefijo}`, espacio);
  return `<?xml version="1.0" encoding="UTF-8"?>\n<?mso-application progid="Excel.Sheet"?>\n${new XMLSerializer().serializeToString(libro)}`;
}

export const descargarHojaXml = <Nombre extends string>(hoja: HojaXml<Nombre>): void =>
  guardarArchivo(new Blob([escribirHojaXml(hoja)], { type: 'application/vnd.ms-excel;charset=utf-8' }), hoja.archivo);
