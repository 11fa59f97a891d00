// Finds the columns of a student's name by the CURPs beside them, and the CURPs by the names, whatever a school calls
// these columns.
import { esCurp, leerCurp } from '../../../../runtime/formato/curp';
import { esDeLaCurp } from '../../../../runtime/formato/nombre-segun-curp';
import type { AlumnoDeLista } from '../../../comun/datos/importacion';
import { type Columna, type Columnas, NOMBRES } from './columnas';
import { esDeTutor } from './encabezados';
import { leerFilas } from './filas';
import { FILAS_DE_MUESTRA, tienePalabras } from './sin-encabezado';
import { type Celdas, lugaresDe, textoEn } from './titulos';

/** Surnames, and a given name in two columns. */
const MAXIMO_DE_COLUMNAS = 4;

/** Gives the neighbours among these places, the smallest groups first. */
const vecinas = (lugares: readonly number[]): number[][] =>
  Array.from({ length: MAXIMO_DE_COLUMNAS }, (_, mas) => mas + 1).flatMap((cuantas) =>
    lugares.slice(cuantas - 1).map((_, desde) => lugares.slice(desde, desde + cuantas)),
  );

/**
 * Takes the columns whose names fit the CURPs of most students, where those that were found don't. CURPs that fit the
 * guardians are theirs.
 */
export function conSuNombre(filas: Celdas, { columnas, desde }: { columnas: Columnas; desde: number }): Columnas {
  const deCurp = columnas.find(({ campo }) => campo === 'curp')?.lugar ?? -1;
  const muestra = filas
    .slice(desde)
    .filter((fila) => esCurp(leerCurp(textoEn(fila, deCurp))))
    .slice(0, FILAS_DE_MUESTRA);
  const sonSuyos = (leerNombre: (fila: readonly unknown[]) => string) =>
    muestra.filter((fila) => esDeLaCurp(leerNombre(fila), textoEn(fila, deCurp))).length > muestra.length / 2;
  if (!muestra.length || sonSuyos((fila) => leerFilas([fila], columnas, 0)[0]?.Nombre_Completo ?? '')) return columnas;

  const lugares = lugaresDe(muestra).filter((lugar) => tienePalabras(muestra, lugar));
  const suyas = vecinas(lugares).find((unas) =>
    sonSuyos((fila) => unas.map((lugar) => textoEn(fila, lugar)).join(' ')),
  );
  if (!suyas) return columnas;
  const deTutor = columnas.find(({ lugar, campo }) => suyas.includes(lugar) && esDeTutor(campo));
  if (deTutor)
    return columnas.map((una) =>
      una.campo === 'curp' ? { ...una, campo: 'Tutor_CURP', bloque: deTutor.bloque ?? '' } : una,
    );
  const delNombre = suyas.map(
    (lugar, puesto): Columna => ({ lugar, campo: 'Nombre_Completo', union: puesto ? ' ' : undefined }),
  );
  const otras = columnas.filter(({ lugar, campo }) => !suyas.includes(lugar) && !NOMBRES.includes(campo));
  return [...otras, ...delNombre];
}

/** Adds the column whose CURPs fit the names of most students where no heading names it: "Clave única". */
export function conSuCurp(filas: Celdas, columnas: Columnas, desde: number): Columnas {
  if (columnas.some(({ campo }) => campo === 'curp')) return columnas;
  const alumnos = leerFilas(filas.slice(0, desde + FILAS_DE_MUESTRA), columnas, desde);
  const sonSuyas = (lugar: number) => {
    const curpDe = ({ _fila }: AlumnoDeLista) => textoEn(filas[_fila - 1], lugar);
    const conCurp = alumnos.filter((uno) => esCurp(leerCurp(curpDe(uno))));
    return conCurp.filter((uno) => esDeLaCurp(uno.Nombre_Completo ?? '', curpDe(uno))).length > conCurp.length / 2;
  };
  const lugar = lugaresDe(filas).find(sonSuyas);
  return lugar === undefined ? columnas : [...columnas, { lugar, campo: 'curp' }];
}
