// The draft of a class: final grades and remarks that are typed and not yet saved, by student.

import { calificacionFinal, escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import type { ClaseCargada } from '../clases/clase-cargada';
import { type Apuntes, apuntesEn, lugarDe, ponerApuntes } from './en-dispositivo';

/** A student's two fields, as typed. An empty text means that the teacher has emptied the field. */
export interface Escrito {
  calificacion: string;
  observaciones: string;
}

/** What is typed for a student. Missing fields are as the server has them. */
export interface Apunte extends Partial<Escrito> {
  /** The saved grade over which this one was typed; empty if there was none. */
  sobre?: string;
}

export type Borrador = Apuntes<Apunte>;

const CAMPOS = ['calificacion', 'observaciones'] as const;

export const borradorDe = (clase: Filtros): Borrador => apuntesEn(lugarDe(clase));

const yaGuardado = (alumno: AlumnoCalificado): Escrito => ({
  calificacion: escribirCalificacion(alumno.final),
  observaciones: alumno.observaciones,
});

/** Gives what a student's fields show: the draft, else what is saved. */
export const escritoDe = (alumno: AlumnoCalificado, borrador: Borrador): Escrito => ({
  ...yaGuardado(alumno),
  ...borrador[alumno.id],
});

/** Tells whether a student has a final grade, be it saved or only typed. */
export function tieneFinal(clase: ClaseCargada, idAlumno: string): boolean {
  const alumno = clase.alumnos.find(({ id }) => id === idAlumno);
  return alumno !== undefined && escritoDe(alumno, borradorDe(clase)).calificacion !== '';
}

function quitarIguales(apunte: Apunte, otro: Apunte = {}): void {
  for (const campo of CAMPOS) if (apunte[campo] === otro[campo]) delete apunte[campo];
  if (apunte.calificacion === undefined) delete apunte.sobre;
}

const guardandose = new Set<string>();

/**
 * Runs a save. Until it ends, typing the old grade again counts as a change: the new one is about to take its place on the
 * server.
 */
export async function mientrasSeGuarda<Resultado>(
  clase: Filtros,
  guardado: () => Promise<Resultado>,
): Promise<Resultado> {
  const lugar = lugarDe(clase);
  guardandose.add(lugar);
  try {
    return await guardado();
  } finally {
    guardandose.delete(lugar);
  }
}

/** Puts what is typed into the draft. A field that equals the saved one leaves it. */
export function apuntar(clase: Filtros, cambios: [alumno: AlumnoCalificado, apunte: Apunte][]): void {
  const borrador = { ...borradorDe(clase) };
  const seGuarda = guardandose.has(lugarDe(clase));
  for (const [alumno, apunte] of cambios) {
    const guardado: Apunte = seGuarda ? {} : yaGuardado(alumno);
    const nuevo = { ...borrador[alumno.id], ...apunte };
    if (apunte.calificacion !== undefined) nuevo.sobre = guardado.calificacion;
    quitarIguales(nuevo, guardado);
    borrador[alumno.id] = nuevo;
  }
  ponerApuntes(lugarDe(clase), borrador);
}

/** Removes what was saved from the draft, but not what has been typed over it since. */
export function olvidar(clase: Filtros, guardado: Borrador): void {
  const quedan = Object.entries(borradorDe(clase)).map(([id, apunte]) => {
    const nuevo = { ...apunte };
    quitarIguales(nuevo, guardado[id]);
    return [id, nuevo];
  });
  ponerApuntes(lugarDe(clase), Object.fromEntries(quedan));
}

/** Moves what is typed in a class to the same one in another period, for the students whom it had there. */
export function pasarApuntes(clase: Filtros, destino: ClaseCargada): void {
  const borrador = borradorDe(clase);
  const pasan = destino.alumnos.map((alumno): [AlumnoCalificado, Apunte] => [alumno, borrador[alumno.id] ?? {}]);
  apuntar(destino, pasan);
  olvidar(clase, Object.fromEntries(pasan.map(([{ id }, apunte]) => [id, apunte])));
}

/** Removes from the draft what the server has already: an earlier page may have ended before its save was answered. */
export function olvidarLoQueLlego(clase: ClaseCargada): void {
  const borrador = borradorDe(clase);
  const llegados = clase.alumnos.map((alumno): [string, Apunte] => {
    const { calificacion = '', observaciones } = borrador[alumno.id] ?? {};
    const valor = leerCalificacion(calificacion);
    return [
      alumno.id,
      {
        ...(valor !== undefined && calificacionFinal(valor) === alumno.final && { calificacion }),
        ...(observaciones?.trim() === alumno.observaciones && { observaciones }),
      },
    ];
  });
  olvidar(clase, Object.fromEntries(llegados));
}

/** Lists the students for whom another grade was saved, as on another device, after one was typed here and left unsaved. */
export function conOtraGuardada({ alumnos, ...clase }: ClaseCargada): AlumnoCalificado[] {
  const borrador = borradorDe(clase);
  return alumnos.filter(({ id, final }) => {
    const { calificacion = '', sobre } = borrador[id] ?? {};
    const valor = leerCalificacion(calificacion);
    const esOtra = valor !== undefined && final !== undefined && calificacionFinal(valor) !== final;
    return esOtra && sobre !== undefined && sobre !== escribirCalificacion(final);
  });
}

/** Tells whether there is a draft for a student who is still in the group. */
export const hayBorrador = (clase: Filtros & { alumnos: AlumnoCalificado[] }): boolean => {
  const borrador = borradorDe(clase);
  return clase.alumnos.some(({ id }) => id in borrador);
};
