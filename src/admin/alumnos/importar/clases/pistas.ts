// Gathers what a file has besides the columns that are read. Its school may write the classes there: under a heading
// that nobody knows, above the list, on the sheet's tab.
import type { AlumnoDeLista } from '../../../comun/datos/importacion';
import { type Lista, letraDe, NUMERACION } from '../lectura/columnas';
import { type Celdas, lugaresDe, textoEn } from '../lectura/titulos';
import { esNivel, esTurno, palabrasDe } from './clase-escrita';

export interface Pista {
  /** Its words in the file: "JORNADA". */
  titulo: string;
  lugar: 'columna' | 'arriba' | 'hoja';
  /** What stands there for each student, by his row's number. */
  dice: ReadonlyMap<number, string>;
}

export const pistasDeColumnas = (
  filas: Celdas,
  alumnos: readonly AlumnoDeLista[],
  { columnas, titulos }: Lista,
): Pista[] =>
  lugaresDe(filas)
    .filter((lugar) => !columnas.some((una) => una.lugar === lugar) && !NUMERACION.test(titulos[lugar]?.escrito || '-'))
    .map((lugar) => ({
      titulo: titulos[lugar]?.texto || `Columna ${letraDe(lugar)}`,
      lugar: 'columna',
      dice: new Map(alumnos.map(({ _fila }) => [_fila, textoEn(filas[_fila - 1], lugar)])),
    }));

/** Gives what a clue says of these students, each thing once. */
export const loQueDice = ({ dice }: Pista, filas: readonly number[] = [...dice.keys()]): string[] => [
  ...new Set(filas.map((fila) => dice.get(fila) ?? '').filter(Boolean)),
];

/** Chooses what tells nothing but shifts, where the columns that are read name none: nobody has to be asked. */
export function pistasDelTurno(pistas: readonly Pista[], alumnos: readonly AlumnoDeLista[]): Pista[] {
  if (alumnos.some(({ idTurno, Id_Grupo = '' }) => idTurno || palabrasDe(Id_Grupo).some(esTurno))) return [];
  return pistas.filter((una) => {
    const palabras = loQueDice(una).flatMap(palabrasDe);
    return palabras.some(esTurno) && palabras.every((palabra) => esTurno(palabra) || esNivel(palabra));
  });
}

/** Finds in another sheet what was taken in the one before: the same column, or whatever stands there above or on the tab. */
export const lasMismas = (pistas: readonly Pista[], deAntes: readonly Pista[]): Pista[] =>
  pistas.filter(({ lugar, titulo }) =>
    deAntes.some((otra) => otra.lugar === lugar && (lugar !== 'columna' || otra.titulo === titulo)),
  );

/** Chooses what may tell the classes: most of what it says looks like one, and is said of several students. */
export const pistasUtiles = (pistas: readonly Pista[], pareceClase: (escrito: string) => boolean): Pista[] =>
  pistas.filter((una) => {
    const valores = loQueDice(una);
    return valores.length <= una.dice.size / 2 && valores.filter(pareceClase).length > valores.length / 2;
  });
