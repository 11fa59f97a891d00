// Gives students the class that stands above them. What it means is for `clase-escrita` to read.
import { esCurp, leerCurp } from '../../../../runtime/formato/curp';
import type { AlumnoDeLista } from '../../../comun/datos/importacion';
import { type Columnas, NOMBRES } from '../lectura/columnas';
import { type Celdas, lugaresDe } from '../lectura/titulos';
import { type Cabeza, type Dicha, distinguir, type LeerLinea, leerCabeza, nombrar } from './cabezas';
import { SEGURO } from './frases';
import type { Pista } from './pistas';

const conClase = (alumno: AlumnoDeLista, { nivel, grado, grupo, turno }: Dicha): AlumnoDeLista => ({
  ...alumno,
  Id_Grado: [nivel?.escrito, alumno.Id_Grado || grado?.escrito].filter(Boolean).join(' '),
  Id_Grupo: grupo?.escrito ?? '',
  idTurno: alumno.idTurno || (turno?.escrito ?? ''),
});

/**
 * Gives what tells a student from a line in the students' columns: his CURP or control number, or a name that is no
 * class. Beside it nothing speaks of one either, unless it does beside most, or the row has his sex, his group or a number
 * before his name, such as his place in the list.
 */
function aprenderAlumnos(filas: Celdas, alumnos: readonly AlumnoDeLista[], columnas: Columnas, leerLinea: LeerLinea) {
  const delNombre = columnas.filter(({ campo }) => NOMBRES.includes(campo)).map(({ lugar }) => lugar);
  const [primera, ultima] = [Math.min(...delNombre), Math.max(...delNombre)];
  const diceClase = (celdas: readonly unknown[], minimo = SEGURO): boolean => {
    const { grado, grupo } = leerLinea(celdas);
    return [grado, grupo].some((uno) => uno && uno.seguro >= minimo);
  };
  /** Leaves out the cells that say more than a class: "AV. JUÁREZ 203". */
  const sinOtras = (celdas: readonly unknown[]) => celdas.filter((celda) => !leerLinea([celda]).otras);
  const laTienenTodos = (lugar: number) =>
    alumnos.filter(({ _fila }) => diceClase([filas[_fila - 1]?.[lugar]])).length > alumnos.length / 4;
  let detras: number[] | undefined; // most lists do without
  return (alumno: AlumnoDeLista, fila: Celdas[number]): boolean => {
    const { Nro_de_Control = '', Nombre_Completo = '', curp = '', Id_Grupo, Sexo } = alumno;
    if (esCurp(leerCurp(curp)) || /^\S*\d{5}\S*$/.test(Nro_de_Control)) return true; // a school year has four digits
    const hastaElNombre = fila.slice(0, ultima + 1).map(String);
    if (hastaElNombre.some((celda) => /:\s*$/.test(celda))) return false; // "PROFESOR:"
    const antes = hastaElNombre.slice(0, primera);
    const escrito = hastaElNombre.slice(primera).join(' ').replace(/\(.*/, ''); // "PEÑA LUNA ANA (VIENE DEL GRUPO B)"
    const esNombre = /^\D+ \D+$/.test(Nombre_Completo) && !diceClase([escrito]);
    if (Sexo || Id_Grupo || antes.some((celda) => /^\S*\d$/.test(celda)))
      return esNombre || !diceClase(hastaElNombre, 0);
    // "ESPAÑOL" and "DIBUJO TÉCNICO II" are subjects, but "EVA" is a student if some number stands behind her name.
    if (/^\S+( [iv])?$| [iv]{2,}$/i.test(Nombre_Completo))
      return /\d/.test(fila.slice(ultima + 1).join()) && !diceClase(fila) && !diceClase(sinOtras(fila), 0);
    if (!esNombre || diceClase([...antes, escrito])) return false;
    detras ??= lugaresDe(filas).filter((lugar) => lugar > ultima && !laTienenTodos(lugar));
    return !diceClase(sinOtras(detras.map((lugar) => fila[lugar])));
  };
}

/**
 * Gives students what the lines above them say of their class, as if it stood in their own rows. Of one group alone
 * they may name last year's: then they are a clue.
 */
export function conLaClaseDeArriba(
  filas: Celdas,
  alumnos: AlumnoDeLista[],
  columnas: Columnas,
  leerLinea: LeerLinea,
  titulos = '',
): [AlumnoDeLista[], Pista[]] {
  const esAlguien = aprenderAlumnos(filas, alumnos, columnas, leerLinea);
  const porFila = new Map(alumnos.map((uno) => [uno._fila, uno]));
  const deArriba: [AlumnoDeLista, Dicha][] = [];
  let cabeza: Cabeza = { clase: {}, deTodos: {} };
  let lineas: Dicha[] = [];
  for (const [lugar, fila] of filas.entries()) {
    const alumno = porFila.get(lugar + 1);
    if (alumno && esAlguien(alumno, fila)) {
      if (lineas.length) cabeza = leerCabeza(lineas, cabeza);
      lineas = [];
      deArriba.push([alumno, cabeza.clase]);
    } else if (fila.join() !== titulos) lineas.push(leerLinea(fila));
  }
  const distintas = distinguir([...new Set(deArriba.map(([, suya]) => suya))]);
  const conSuya = deArriba.map(([alumno, suya]) => [alumno, distintas.get(suya) ?? suya] as const);
  const grupos = new Set(conSuya.map(([, { grado, grupo }]) => `${grado?.escrito} ${grupo?.escrito}`));
  if (grupos.size > 1 && !alumnos.some(({ Id_Grupo }) => Id_Grupo))
    return [conSuya.map(([alumno, suya]) => conClase(alumno, suya)), []];
  const dice = new Map(conSuya.map(([{ _fila }, suya]) => [_fila, nombrar(suya)]));
  const titulo = [...new Set(dice.values())].filter(Boolean).slice(0, 2).join(' / ');
  return [deArriba.map(([alumno]) => alumno), titulo ? [{ titulo, lugar: 'arriba', dice }] : []];
}
