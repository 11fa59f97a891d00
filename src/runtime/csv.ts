import { guardarArchivo } from './descargas';

/** Spreadsheet programs take a text that begins so for a formula, quoted or not: an apostrophe keeps it a text. */
const celda = (dato: string | number): string => {
  const texto = String(dato);
  return `"${(/^[=+\-@\t\r]/.test(texto) && Number.isNaN(Number(texto)) ? `'${texto}` : texto).replaceAll('"', '""')}"`;
};

export const comoCsv = (titulos: readonly string[], filas: readonly (readonly (string | number)[])[]): string =>
  [titulos.join(), ...filas.map((fila) => fila.map(celda).join())].join('\n');

/** Without the mark at its beginning Excel reads "Peña" as "PeÃ±a". */
export const descargarCsv = (texto: string, archivo: string): void =>
  guardarArchivo(new Blob([`\uFEFF${texto}`], { type: 'text/csv;charset=utf-8' }), archivo);
