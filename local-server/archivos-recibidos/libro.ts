import { read } from '@e965/xlsx';
import { decodificar } from '../../src/runtime/archivos';

/** Opens a spreadsheet that was received as base64. A CSV's letters and numbers stay as they were written. */
export function abrirLibro(base64: string, nombre: string) {
  const bytes = Buffer.from(base64, 'base64');
  return /\.csv$/i.test(nombre) ? read(decodificar(bytes), { type: 'string', raw: true }) : read(bytes);
}
