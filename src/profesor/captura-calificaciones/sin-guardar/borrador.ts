// What is typed and not yet saved, by student. It outlives views, loads and the page itself: the tab keeps it, for its
// teacher and for each class.

import { leerRegistro } from '../../../runtime/registro';
import { getTenantId } from '../../../runtime/sesion/institucion';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { claveDe } from '../clases/clase-cargada';
import type { Filtros } from '../clases/eleccion';
import type { AlumnoCalificado } from '../datos';
import { escribirCalificacion } from '../notas/calificacion';

/** As typed. What is missing is as the server has it; an empty text has been emptied. */
export interface Apunte {
  calificacion?: string;
  observaciones?: string;
}

/** By student id. */
export type Borrador = Readonly<Record<string, Apunte>>;

const CAMPOS = ['calificacion', 'observaciones'] as const;

const PREFIJO = 'tesmor_borrador_calificaciones';

const lugarDe = (clase: Filtros) => [PREFIJO, getTenantId(), idDelProfesor(), claveDe(clase)].join('/');

/** The tab's store may be full or blocked: the page remembers all the same. */
const enPagina = new Map<string, Borrador>();

function leerGuardado(lugar: string): Borrador {
  try {
    return (leerRegistro(sessionStorage.getItem(lugar) ?? '') ?? {}) as Borrador;
  } catch {
    return {};
  }
}

export function borradorDe(clase: Filtros): Borrador {
  const lugar = lugarDe(clase);
  const borrador = enPagina.get(lugar) ?? leerGuardado(lugar);
  enPagina.set(lugar, borrador);
  return borrador;
}

function guardar(clase: Filtros, borrador: Borrador): void {
  const lugar = lugarDe(clase);
  const escritos = Object.entries(borrador).filter(([, apunte]) => CAMPOS.some((campo) => campo in apunte));
  enPagina.set(lugar, Object.fromEntries(escritos));
  try {
    if (escritos.length) sessionStorage.setItem(lugar, JSON.stringify(enPagina.get(lugar)));
    else sessionStorage.removeItem(lugar);
  } catch (error) {
    console.warn('[Calificaciones] El borrador solo vive en esta página:', error);
  }
}

const yaGuardado = (alumno: AlumnoCalificado): Required<Apunte> => ({
  calificacion: escribirCalificacion(alumno.Calificacion_Final),
  observaciones: alumno.Observaciones,
});

/** What a student's fields show: the draft, else what is saved. */
export const escritoDe = (alumno: AlumnoCalificado, borrador: Borrador): Required<Apunte> => ({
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
  guardar(clase, borrador);
}

/** Forgets what was saved, but not what has been typed over it since. */
export function olvidar(clase: Filtros, guardado: Borrador): void {
  const quedan = Object.entries(borradorDe(clase)).map(([id, apunte]) => {
    const nuevo = { ...apunte };
    quitarIguales(nuevo, guardado[id]);
    return [id, nuevo];
  });
  guardar(clase, Object.fromEntries(quedan));
}

/** Whether something is written for one of these students: somebody may have left the group since. */
export const hayBorrador = (clase: Filtros & { alumnos: AlumnoCalificado[] }): boolean => {
  const borrador = borradorDe(clase);
  return clase.alumnos.some(({ Id_Alumnado }) => Id_Alumnado in borrador);
};

/** The teacher wants the saved ones back. */
export const descartar = (clase: Filtros): void => guardar(clase, {});
