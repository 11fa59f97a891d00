// Finds the column of the students' CURPs by its look, and those of their names by the CURPs, whatever a school calls
// these columns.
import { esCurp, leerCurp } from '../../../runtime/formato/curp';
import { esDeLaCurp } from '../../../runtime/formato/nombre-segun-curp';
import type { CampoDeLista } from '../../comun/datos/importacion';
import type { Columna, Columnas } from './columnas';
import { esDeTutor } from './encabezados';
import { leerFilas } from './filas';
import { FILAS_DE_MUESTRA, textoEn, tienePalabras } from './sin-encabezado';
import type { Celdas } from './titulos';

const DEL_NOMBRE: readonly CampoDeLista[] = ['Nombre_Completo', 'Nombre', 'ApPaterno', 'ApMaterno', 'Apellidos_Juntos'];

/** Surnames, and a given name in two columns. */
const MAXIMO_DE_COLUMNAS = 4;

/** Gives the neighbours among these places, the smallest groups first. */
const vecinas = (lugares: readonly number[]): number[][] =>
  Array.from({ length: MAXIMO_DE_COLUMNAS }, (_, mas) => mas + 1).flatMap((cuantas) =>
    lugares.slice(cuantas - 1).map((_, desde) => lugares.slice(desde, desde + cuantas)),
  );

interface Halladas {
  columnas: Columnas;
  /** Row in which the students begin. */
  desde: number;
}

const sonCurps = (escritos: readonly string[]): boolean =>
  escritos.filter((uno) => esCurp(leerCurp(uno))).length > escritos.length / 2;

/** Adds the first column of CURPs that are no guardian's, where no heading names the students': "Clave única". */
function conSuCurp(filas: Celdas, { columnas, desde }: Halladas): Columnas {
  if (columnas.some(({ campo }) => campo === 'curp')) return columnas;
  const muestra = filas.slice(desde, desde + FILAS_DE_MUESTRA);
  const lugar = [...Array(Math.max(0, ...muestra.map(({ length }) => length))).keys()].find(
    (uno) =>
      !columnas.some((una) => una.lugar === uno && esDeTutor(una.campo)) &&
      sonCurps(muestra.map((fila) => textoEn(fila, uno)).filter(Boolean)),
  );
  return lugar === undefined ? columnas : [...columnas, { lugar, campo: 'curp' }];
}

/** Takes the columns whose names fit the CURPs of most students, where those that were found don't. */
export function conSuNombre(filas: Celdas, halladas: Halladas): Columnas {
  const { desde } = halladas;
  const columnas = conSuCurp(filas, halladas);
  const deCurp = columnas.find(({ campo }) => campo === 'curp')?.lugar ?? -1;
  const muestra = filas
    .slice(desde)
    .filter((fila) => esCurp(leerCurp(textoEn(fila, deCurp))))
    .slice(0, FILAS_DE_MUESTRA);
  const sonSuyos = (leerNombre: (fila: readonly unknown[]) => string) =>
    muestra.filter((fila) => esDeLaCurp(leerNombre(fila), textoEn(fila, deCurp))).length > muestra.length / 2;
  if (!muestra.length || sonSuyos((fila) => leerFilas([fila], columnas, 0)[0]?.Nombre_Completo ?? '')) return columnas;

  const ancho = Math.max(...muestra.map(({ length }) => length));
  const lugares = [...Array(ancho).keys()].filter((lugar) => tienePalabras(muestra, lugar));
  const suyas = vecinas(lugares).find((unas) =>
    sonSuyos((fila) => unas.map((lugar) => textoEn(fila, lugar)).join(' ')),
  );
  if (!suyas) return halladas.columnas; // CURPs of nobody who is named here are somebody else's
  const delNombre = suyas.map(
    (lugar, puesto): Columna => ({ lugar, campo: 'Nombre_Completo', union: puesto ? ' ' : undefined }),
  );
  const otras = columnas.filter(({ lugar, campo }) => !suyas.includes(lugar) && !DEL_NOMBRE.includes(campo));
  return [...otras, ...delNombre];
}
