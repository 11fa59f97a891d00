import type { Border, CellValue, Fill, Font, Style, Worksheet } from 'exceljs';

/** Colours with their alpha first, as the spreadsheet format writes them. */
export const TESMOR_COLORS = {
  primary: 'FF143259',
  secondary: 'FF007ACC',
  accent: 'FFFF8000',
  textLight: 'FFFFFFFF',
  textDark: 'FF282828',
  backgroundLight: 'FFF5FAFF',
  attendanceOnTime: 'FF008000',
  attendanceLate: 'FFFFC000',
  absence: 'FFC00000',
};

/** Columns of all parts of the report but its table, which has eight. */
export const COLUMNAS = 12;

export const CENTRADO = { horizontal: 'center', vertical: 'middle' } as const;

export const arial = (size: number, color?: string, forma: Partial<Font> = { bold: true }): Partial<Font> => ({
  name: 'Arial',
  size,
  ...(color && { color: { argb: color } }),
  ...forma,
});

export const relleno = (argb: string): Fill => ({ type: 'pattern', pattern: 'solid', fgColor: { argb } });

export const linea = (style: 'thin' | 'medium', argb: string): Partial<Border> => ({ style, color: { argb } });

/** Makes one cell of several. Each keeps the lines at its own edges: cells merged with their style share them. */
export function unir(hoja: Worksheet, rango: string, valor: CellValue, estilo: Partial<Style> = {}) {
  const celda = hoja.getCell(rango.split(':')[0] ?? '');
  celda.value = valor;
  celda.style = { ...celda.style, ...estilo };
  hoja.mergeCellsWithoutStyle(rango);
}

/** Inserts a cell across the whole sheet. */
export function insertarBanda(
  hoja: Worksheet,
  fila: number,
  texto: string | null,
  estilo: Partial<Style> = {},
  alto?: number,
) {
  unir(hoja, `A${fila}:L${fila}`, texto, estilo);
  if (alto) hoja.getRow(fila).height = alto;
}

export const insertarTitulo = (hoja: Worksheet, fila: number, texto: string, color: string, alto = 30) =>
  insertarBanda(
    hoja,
    fila,
    texto,
    { fill: relleno(color), font: arial(14, TESMOR_COLORS.textLight), alignment: CENTRADO },
    alto,
  );

interface Marco {
  fila: number;
  columna?: number;
  columnas?: number;
  fondo: string;
  color: string;
}

/** Draws a coloured box of two rows with a line around it. */
export function enmarcar(hoja: Worksheet, { fila, columna = 1, columnas = COLUMNAS, fondo, color }: Marco) {
  const borde = linea('medium', color);
  const ultima = columna + columnas - 1;
  for (let lugar = columna; lugar <= ultima; lugar++) {
    const lados = { ...(lugar === columna && { left: borde }), ...(lugar === ultima && { right: borde }) };
    hoja.getCell(fila, lugar).style = { fill: relleno(fondo), border: { top: borde, ...lados } };
    hoja.getCell(fila + 1, lugar).style = { fill: relleno(fondo), border: { bottom: borde, ...lados } };
  }
}
