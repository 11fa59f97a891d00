// What a teacher has typed and not saved lies on the device until then, for its teacher and class: it outlives the page.
import { leerRegistro } from '../../../runtime/registro';
import { getTenantId } from '../../../runtime/sesion/institucion';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { claveDe } from '../clases/clase-cargada';

const PREFIJO = 'tesmor_borrador_calificaciones';

/** By student id. What is missing is as the server has it. */
export type Apuntes<Campos> = Readonly<Record<string, Partial<Campos>>>;

type Datos = Apuntes<Record<string, unknown>>;

/** What the device did not take, for its store is full or blocked: the page remembers all the same. */
const soloEnPagina = new Map<string, Datos>();

/** What has just been written in another tab; what it saved or gave up is `undefined`. */
interface Novedad {
  lugar: string;
  cambios: Datos;
}

let canal: BroadcastChannel | undefined;

const unir = (unos: Datos, otros: Datos): Datos =>
  Object.fromEntries(Object.keys({ ...unos, ...otros }).map((id) => [id, { ...unos[id], ...otros[id] }]));

/** Students of whom nothing stays leave no trace. */
const filtrar = (apuntes: Datos, seQueda: (id: string, campo: string, valor: unknown) => boolean): Datos =>
  Object.fromEntries(
    Object.entries(apuntes)
      .map(([id, apunte]) => [
        id,
        Object.fromEntries(Object.entries(apunte).filter(([campo, valor]) => seQueda(id, campo, valor))),
      ])
      .filter(([, apunte]) => Object.keys(apunte ?? {}).length),
  );

/** The same fields, and nothing in them. */
const vaciar = (apuntes: Datos): Datos =>
  Object.fromEntries(
    Object.entries(apuntes).map(([id, apunte]) => [
      id,
      Object.fromEntries(Object.keys(apunte).map((campo) => [campo, undefined])),
    ]),
  );

const comunes = (unos: Datos, otros: Datos) => filtrar(unos, (id, campo, valor) => otros[id]?.[campo] === valor);
const distintos = (unos: Datos, otros: Datos) => filtrar(unos, (id, campo, valor) => otros[id]?.[campo] !== valor);

/** Where the final grades of a class are kept, or the marks of one of its activities. */
export const lugarDe = (clase: Filtros, idActividad = ''): string =>
  [PREFIJO, getTenantId(), idDelProfesor(), claveDe(clase), idActividad].join('/');

function leerGuardados(lugar: string): Datos {
  try {
    return (leerRegistro(localStorage.getItem(lugar) ?? '') ?? {}) as Datos;
  } catch {
    return {};
  }
}

export const apuntesEn = <Campos>(lugar: string): Apuntes<Campos> =>
  unir(leerGuardados(lugar), soloEnPagina.get(lugar) ?? {}) as Apuntes<Campos>;

function guardar(lugar: string, apuntes: Datos): void {
  if (Object.keys(apuntes).length) localStorage.setItem(lugar, JSON.stringify(apuntes));
  else localStorage.removeItem(lugar);
}

/** Of what the device has already only that stays there which still holds: the rest would come back after the page. */
function dejarEnPagina(lugar: string, apuntes: Datos): void {
  const guardados = leerGuardados(lugar);
  soloEnPagina.set(lugar, distintos(apuntes, guardados));
  if (Object.keys(guardados).length) guardar(lugar, comunes(guardados, apuntes));
}

export function ponerApuntes(lugar: string, apuntes: Apuntes<unknown>): void {
  const anteriores: Datos = apuntesEn(lugar);
  const escritos = filtrar(apuntes as Datos, () => true);
  soloEnPagina.delete(lugar);
  try {
    guardar(lugar, escritos);
  } catch (error) {
    console.warn('[Calificaciones] Lo escrito solo vive en esta página:', error);
    dejarEnPagina(lugar, escritos);
  }
  const cambios = distintos(unir(vaciar(anteriores), escritos), anteriores);
  if (Object.keys(cambios).length) canal?.postMessage({ lugar, cambios } satisfies Novedad);
}

/** Of what several tabs write the last counts, also where the device can't keep it for all of them. */
export function seguirOtrasPestanas(alCambiar: (lugar: string, cambios: Apuntes<unknown>) => void): void {
  canal = new BroadcastChannel('tesmor-borrador-calificaciones');
  canal.onmessage = ({ data: { lugar, cambios } }: MessageEvent<Novedad>) => {
    const propios = soloEnPagina.get(lugar);
    if (propios)
      soloEnPagina.set(
        lugar,
        filtrar(propios, (id, campo) => !(campo in (cambios[id] ?? {}))),
      );
    alCambiar(lugar, cambios);
  };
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
