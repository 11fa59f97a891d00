// Reads columns without a heading: schools merge one over a name's surnames and given name.
import type { CampoDeLista } from '../../../comun/datos/importacion';
import type { Columnas } from './columnas';
import { type Celdas, textoEn } from './titulos';

export const FILAS_DE_MUESTRA = 50;

const sonPalabras = (texto: string): boolean => /^\p{L}[\p{L}\p{M}\s.,'’-]+$/u.test(texto);

const esUnaPalabra = (texto: string): boolean => /^((de|del|la|las|los) )*\S+$/i.test(texto);

/** Tells whether most rows have words in this column, such as `esAsi` asks for. */
export function tienePalabras(filas: Celdas, lugar: number, esAsi: (texto: string) => boolean = () => true): boolean {
  const muestra = filas.filter((fila) => fila.some((celda) => celda !== '')).slice(0, FILAS_DE_MUESTRA);
  const textos = muestra.map((fila) => textoEn(fila, lugar));
  return textos.filter((texto) => sonPalabras(texto) && esAsi(texto)).length > muestra.length / 2;
}

/** Number of columns under one merged heading: both surnames, or the whole name. */
const ABARCAN: Partial<Record<CampoDeLista, number>> = { Apellidos_Juntos: 2, Nombre_Completo: 3 };

/** Tells whether a column without a heading goes on with the name in the column before it: "NAVA", "SOTO", "LUIS". */
export function sigueElNombre(filas: Celdas, lugar: number, halladas: Columnas): boolean {
  const anterior = halladas.find((una) => una.lugar === lugar - 1);
  const suyas = halladas.filter(({ campo }) => campo === anterior?.campo).length;
  return (
    suyas < (ABARCAN[anterior?.campo ?? 'Nombre'] ?? 0) &&
    !halladas.some(({ campo }) => campo === 'ApPaterno') &&
    tienePalabras(filas, lugar - 1, esUnaPalabra) &&
    tienePalabras(filas, lugar)
  );
}
