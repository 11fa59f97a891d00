// What a teacher has typed and not saved lies on the device until then, for its teacher and class: it outlives the page.
import { leerRegistro } from '../../../runtime/registro';
import { getTenantId } from '../../../runtime/sesion/institucion';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { claveDe } from '../clases/clase-cargada';

const PREFIJO = 'tesmor_borrador_calificaciones';

/** By student id. What is missing is as the server has it. */
export type Apuntes<Campos> = Readonly<Record<string, Partial<Campos>>>;

/** What the device did not take, for its store is full or blocked: the page remembers all the same. */
const soloEnPagina = new Map<string, Apuntes<unknown>>();

/** Where the final grades of a class are kept, or the marks of one of its activities. */
export const lugarDe = (clase: Filtros, idActividad = ''): string =>
  [PREFIJO, getTenantId(), idDelProfesor(), claveDe(clase), idActividad].join('/');

function leerGuardados(lugar: string): Apuntes<unknown> {
  try {
    return (leerRegistro(localStorage.getItem(lugar) ?? '') ?? {}) as Apuntes<unknown>;
  } catch {
    return {};
  }
}

export const apuntesEn = <Campos>(lugar: string): Apuntes<Campos> =>
  (soloEnPagina.get(lugar) ?? leerGuardados(lugar)) as Apuntes<Campos>;

/** Students for whom nothing is written leave no trace. */
export function ponerApuntes(lugar: string, apuntes: Apuntes<unknown>): void {
  const escritos = Object.entries(apuntes).filter(([, apunte]) => Object.keys(apunte).length);
  soloEnPagina.delete(lugar);
  try {
    if (escritos.length) localStorage.setItem(lugar, JSON.stringify(Object.fromEntries(escritos)));
    else localStorage.removeItem(lugar);
  } catch (error) {
    console.warn('[Calificaciones] Lo escrito solo vive en esta página:', error);
    soloEnPagina.set(lugar, Object.fromEntries(escritos));
  }
}

/** Where something is written for the class: final grades, and marks of its activities. */
function lugaresDe(clase: Filtros): string[] {
  const enPagina = [...soloEnPagina.keys()];
  const suyos = (lugares: string[]) => lugares.filter((lugar) => lugar.startsWith(lugarDe(clase)));
  try {
    return suyos([...Object.keys(localStorage), ...enPagina]);
  } catch {
    return suyos(enPagina);
  }
}

/** Whether something is written for these students of the class, and not saved. */
export const quedaSinGuardar = (clase: Filtros, alumnos: { Id_Alumnado: string }[]): boolean =>
  lugaresDe(clase).some((lugar) => alumnos.some(({ Id_Alumnado }) => Id_Alumnado in apuntesEn(lugar)));

/** The teacher wants the saved ones back. */
export function descartar(clase: Filtros): void {
  for (const lugar of lugaresDe(clase)) ponerApuntes(lugar, {});
}

/** Whether closing the page would lose something. */
export const sePierdeAlSalir = (): boolean => [...soloEnPagina.values()].some((apuntes) => Object.keys(apuntes).length);
