// Reads the classes of made-up lists, as the office's import does.
import { utils, write } from '@e965/xlsx';
import { leerArchivo } from '../archivo';
import { aprenderClases, loSeguro, PARTES, type Plantel } from './clase-escrita';

export type Filas = unknown[][];

export const plantel = (grupos: string, turnos: string, grados = 'Primero, Segundo, Tercero'): Plantel => {
  const opciones = (nombres: string) => nombres.split(', ').map((nombre) => ({ id: nombre, nombre }));
  return { Id_Grado: opciones(grados), Id_Grupo: opciones(grupos), idTurno: opciones(turnos) };
};

export async function leer(filas: Filas, bookType: 'xlsx' | 'csv' = 'xlsx', escuela?: Plantel) {
  const libro = utils.book_new(utils.aoa_to_sheet(filas));
  const bytes = new Uint8Array(write(libro, { type: 'array', bookType }));
  const lectura = await leerArchivo(new File([bytes], `lista.${bookType}`), undefined, escuela);
  return { ...lectura, alumnos: 'alumnos' in lectura.documento ? lectura.documento.alumnos : [] };
}

/**
 * Gives what a list calls each class, and what is certain of it: "1° ROJO: Primero ? Matutino". The line above one group
 * alone counts, as if the office had marked it.
 */
export async function clasesDe(filas: Filas, escuela: Plantel, bookType?: 'xlsx' | 'csv') {
  const { clasesQueDice } = aprenderClases(escuela, new Date('2026-08-31T08:00'));
  const { alumnos, pistas } = await leer(filas, bookType, escuela);
  const arriba = pistas.find(({ lugar }) => lugar === 'arriba');
  return alumnos.map((alumno) => {
    const dichos = [...PARTES.map((parte) => alumno[parte] ?? ''), arriba?.dice.get(alumno._fila) ?? ''];
    const clase = loSeguro(clasesQueDice(dichos), {});
    return {
      alumno: alumno.Nombre_Completo ?? '',
      escrita: dichos.filter(Boolean).join(' '),
      clase: PARTES.map((parte) => clase[parte] || '?').join(' '),
    };
  });
}
