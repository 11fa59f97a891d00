import type { Worksheet } from 'exceljs';
import { arial, COLUMNAS, insertarBanda, linea, TESMOR_COLORS } from './celdas';

export function configurarPagina(hoja: Worksheet) {
  Object.assign(hoja.pageSetup, {
    orientation: 'landscape',
    paperSize: 9, // A4
    fitToPage: true,
    fitToWidth: 1,
    fitToHeight: 0,
    margins: { left: 0.4, right: 0.4, top: 0.6, bottom: 0.6, header: 0.3, footer: 0.3 },
  });
  hoja.headerFooter.oddHeader = '&LTesmor - Tesmor&R&D - &T';
  hoja.headerFooter.oddFooter = '&CPágina &P de &N';
}

export function insertarPiePagina(hoja: Worksheet, fila: number) {
  const borde = linea('medium', TESMOR_COLORS.primary);
  for (let columna = 1; columna <= COLUMNAS; columna++) hoja.getCell(fila, columna).border = { top: borde };
  insertarBanda(hoja, fila, null);
  insertarBanda(
    hoja,
    fila + 1,
    'Este documento contiene información confidencial. Su uso está restringido al personal autorizado.',
    { font: arial(9, 'FF808080', { italic: true }), alignment: { horizontal: 'center' } },
  );
}
