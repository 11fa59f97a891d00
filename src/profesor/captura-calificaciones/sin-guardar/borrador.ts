// The final grades and remarks that are typed and not yet saved, by student.

import { calificacionFinal, escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import type { ClaseCargada } from '../clases/clase-cargada';
import { type Apuntes, apuntesEn, lugarDe, ponerApuntes } from './en-dispositivo';

/** As typed. An empty text has been emptied. */
interface Escrito {
  calificacion: string;
  observaciones: string;
}

/** What is missing is as the server has it. */
export type Apunte = Partial<Escrito>;

export type Borrador = Apuntes<Escrito>;

const CAMPOS = ['calificacion', 'observaciones'] as const;

export const borradorDe = (clase: Filtros): Borrador => apuntesEn(lugarDe(clase));

const yaGuardado = (alumno: AlumnoCalificado): Escrito => ({
  calificacion: escribirCalificacion(alumno.Calificacion_Final),
  observaciones: alumno.Observaciones,
});

/** What a student's fields show: the draft, else what is saved. */
export const escritoDe = (alumno: AlumnoCalificado, borrador: Borrador): Escrito => ({
  ...yaGuardado(alumno),
  ...borrador[alumno.Id_Alumnado],
});

function quitarIguales(apunte: Apunte, otro: Apunte = {}): void {
  for (const campo of CAMPOS) if (apunte[campo] === otro[campo]) delete apunte[campo];
}

const guardandose = new Set<string>();

/** Runs a save. Who goes back to the old grade meanwhile means it: the new one is about to take its place. */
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

/** Notes what was written for these students. What is as saved needs no draft. */
export function apuntar(clase: Filtros, cambios: [alumno: AlumnoCalificado, apunte: Apunte][]): void {
  const borrador = { ...borradorDe(clase) };
  const seGuarda = guardandose.has(lugarDe(clase));
  for (const [alumno, apunte] of cambios) {
    const guardado = seGuarda ? {} : yaGuardado(alumno);
    const nuevo = { ...borrador[alumno.Id_Alumnado], ...apunte };
    quitarIguales(nuevo, guardado);
    borrador[alumno.Id_Alumnado] = nuevo;
  }
  ponerApuntes(lugarDe(clase), borrador);
}

/** Forgets what was saved, but not what has been typed over it since. */
export function olvidar(clase: Filtros, guardado: Borrador): void {
  const quedan = Object.entries(borradorDe(clase)).map(([id, apunte]) => {
    const nuevo = { ...apunte };
    quitarIguales(nuevo, guardado[id]);
    return [id, nuevo];
  });
  ponerApuntes(lugarDe(clase), Object.fromEntries(quedan));
}

/** Forgets what the server has by now: a page may have ended before it heard that its save was taken. */
export function olvidarLoQueLlego(clase: ClaseCargada): void {
  const borrador = borradorDe(clase);
  const llegados = clase.alumnos.map((alumno): [string, Apunte] => {
    const { calificacion = '', observaciones } = borrador[alumno.Id_Alumnado] ?? {};
    const valor = leerCalificacion(calificacion);
    return [
      alumno.Id_Alumnado,
      {
        ...(valor !== undefined && calificacionFinal(valor) === alumno.Calificacion_Final && { calificacion }),
        ...(observaciones?.trim() === alumno.Observaciones && { observaciones }),
      },
    ];
  });
  olvidar(clase, Object.fromEntries(llegados));
}

/** Whether something is written for one of these students: somebody may have left the group since. */
export const hayBorrador = (clase: Filtros & { alumnos: AlumnoCalificado[] }): boolean => {
  const borrador = borradorDe(clase);
  return clase.alumnos.some(({ Id_Alumnado }) => Id_Alumnado in borrador);
};
