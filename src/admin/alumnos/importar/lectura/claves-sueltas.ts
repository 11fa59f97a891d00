// Finds students whom nobody read: another list stands beside theirs, or below it with other columns.
import { esCurp, leerCurp } from '../../../../runtime/formato/curp';
import { enLaEscuela } from '../../../../runtime/formato/en-la-escuela';
import type { AlumnoDeLista } from '../../../comun/datos/importacion';
import { type Columnas, letraDe } from './columnas';
import { type Celdas, lugaresDe, textoEn } from './titulos';

/** Looks of a control number, and not of a school's total: 485. */
const CONTROL = /^(?=\S{4})\S*\d\S*$/;

/** Age from which a CURP is a parent's. */
const ADULTOS = 25;

const esCurpDeAlumno = (curp: string): boolean =>
  esCurp(curp) && (enLaEscuela().getFullYear() - Number(curp.slice(4, 6))) % 100 < ADULTOS;

/**
 * Says for each column how many CURPs and control numbers it has that stand in no row of the list: "28 desde F3".
 * Control numbers stand wherever the heading comes again that they have in the list, beside it or further down.
 */
export function clavesSueltas(
  filas: Celdas,
  renglones: readonly AlumnoDeLista[],
  { columnas, desde }: { columnas: Columnas; desde: number },
): string[] {
  const leidas = new Set(
    renglones.flatMap(({ Nro_de_Control = '', curp = '', Tutor_CURP = '' }) =>
      [Nro_de_Control, curp, Tutor_CURP].map(leerCurp),
    ),
  );
  const titulo = columnas.find(({ campo }) => campo === 'Nro_de_Control')?.titulo?.texto;
  return lugaresDe(filas).flatMap((columna) => {
    const escritas = filas.map((fila) => textoEn(fila, columna));
    const control = titulo ? escritas.indexOf(titulo, desde - 1) : -1;
    const sueltas = escritas.flatMap((escrito, fila) => {
      const esControl = control >= 0 && fila > control && CONTROL.test(escrito);
      const clave = leerCurp(escrito);
      return (esControl || esCurpDeAlumno(clave)) && !leidas.has(clave) ? [fila] : [];
    });
    return sueltas.length ? [`${sueltas.length} desde ${letraDe(columna)}${(sueltas[0] ?? 0) + 1}`] : [];
  });
}
