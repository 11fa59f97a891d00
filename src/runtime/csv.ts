import { guardarArchivo } from './descargas';

/** Writes a cell. An apostrophe keeps a text that begins like a formula from becoming one, which quotes don't. */
const celda = (dato: string | number): string => {
  const texto = String(dato);
  return `"${(/^[=+\-@\t\r]/.test(texto) && Number.isNaN(Number(texto)) ? `'${texto}` : texto).replaceAll('"', '""')}"`;
};

export const comoCsv = (titulos: readonly string[], filas: readonly (readonly (string | number)[])[]): string =>
  [titulos.join(), ...filas.map((fila) => fila.map(celda).join())].join('\n');

/** Hands a CSV file to the person's downloads. Without the mark at its beginning Excel reads "Peña" as "PeÃ±a". */
export const descargarCsv = (texto: string, archivo: string): void =>
  guardarArchivo(new Blob([`\uFEFF${texto}`], { type: 'text/csv;charset=utf-8' }), archivo);
