import { esCurp } from '../../../../runtime/formato/curp';
import type { CampoDeLista } from '../../../comun/datos/importacion';
import type { Columna } from './columnas';
import { FILAS_DE_MUESTRA } from './sin-encabezado';
import type { Celdas } from './titulos';

/** Patterns of values: the first that fits counts. Ten digits in a row are a control number, a phone has signs. */
const ASPECTOS: [CampoDeLista, (valor: string) => boolean][] = [
  ['curp', esCurp],
  ['Nro_de_Control', (valor) => /^\d{8,14}$/.test(valor)],
  ['Sexo', (valor) => /^(h|m|hombre|mujer|masculino|femenino)$/i.test(valor)],
  ['Tutor_Telefono', (valor) => valor.replace(/\D/g, '').length === 10],
  ['Nombre_Completo', (valor) => /^[\p{L}\s.-]{3,60}$/u.test(valor) && /\s/.test(valor)],
];

const aspectoDe = (celda: unknown) => {
  const valor = String(celda ?? '').trim();
  return valor && ASPECTOS.find(([, parece]) => parece(valor))?.[0];
};

/** Order in which a column that looks like several fields becomes one of them. */
const PREFERENCIA: readonly CampoDeLista[] = ['curp', 'Nro_de_Control', 'Nombre_Completo', 'Sexo', 'Tutor_Telefono'];

/** Fields that tell a student: a row with one of them is no heading. */
const DE_ALUMNO: readonly unknown[] = ['curp', 'Nro_de_Control', 'Nombre_Completo'];

/** Number of values by which a column is known: a single one may look like anything. */
const MINIMO = 2;

/** Guesses the columns of a list without headings by what stands in them, and the row where its students begin. */
export function deducirColumnas(filas: Celdas): { columnas: Columna[]; desde: number } | undefined {
  const aspectos = filas.slice(0, FILAS_DE_MUESTRA).map((fila) => Array.from(fila, aspectoDe));
  const columnas: Columna[] = [];
  const ancho = Math.max(0, ...aspectos.map(({ length }) => length));
  for (let lugar = 0; lugar < ancho; lugar++) {
    const cuantos = (campo: CampoDeLista) => aspectos.filter((fila) => fila[lugar] === campo).length;
    const libres = PREFERENCIA.filter((campo) => !columnas.some((una) => una.campo === campo));
    const campo = libres.find((uno) => cuantos(uno) >= MINIMO);
    if (campo) columnas.push({ lugar, campo });
  }
  if (columnas.length < MINIMO) return undefined;
  const primera = aspectos.findIndex((fila) => fila.some((aspecto) => DE_ALUMNO.includes(aspecto)));
  return { columnas, desde: Math.max(0, primera) };
}
