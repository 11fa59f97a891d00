// Keeps grades and marks that are typed but not saved on the device, for their teacher and class: so they outlive the page.
import { leerRegistro } from '../../../runtime/registro';
import { getTenantId } from '../../../runtime/sesion/institucion';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { autorActual } from '../../offline/almacen/propietario';
import { claveDe } from '../clases/clase-cargada';

const PREFIJO = 'tesmor_borrador_calificaciones';

/** Unsaved fields by student id. Missing ones are as the server has them. */
export type Apuntes<Campos> = Readonly<Record<string, Partial<Campos>>>;

type Datos = Apuntes<Record<string, unknown>>;

/** Unsaved fields that the device did not take, since its store is full or blocked. They end with the page. */
const soloEnPagina = new Map<string, Datos>();

/** Fields that another tab has just changed. Those that it saved or gave up are `undefined`. */
interface Novedad {
  lugar: string;
  cambios: Datos;
}

let canal: BroadcastChannel | undefined;

const unir = (unos: Datos, otros: Datos): Datos =>
  Object.fromEntries(Object.keys({ ...unos, ...otros }).map((id) => [id, { ...unos[id], ...otros[id] }]));

/** Keeps only some of the fields, and only students who have any left. */
const filtrar = (apuntes: Datos, seQueda: (id: string, campo: string, valor: unknown) => boolean): Datos =>
  Object.fromEntries(
    Object.entries(apuntes)
      .map(([id, apunte]) => [
        id,
        Object.fromEntries(Object.entries(apunte).filter(([campo, valor]) => seQueda(id, campo, valor))),
      ])
      .filter(([, apunte]) => Object.keys(apunte ?? {}).length),
  );

/** Gives the same fields, each `undefined`. */
const vaciar = (apuntes: Datos): Datos =>
  Object.fromEntries(
    Object.entries(apuntes).map(([id, apunte]) => [
      id,
      Object.fromEntries(Object.keys(apunte).map((campo) => [campo, undefined])),
    ]),
  );

const comunes = (unos: Datos, otros: Datos) => filtrar(unos, (id, campo, valor) => otros[id]?.[campo] === valor);
const distintos = (unos: Datos, otros: Datos) => filtrar(unos, (id, campo, valor) => otros[id]?.[campo] !== valor);

/** Gives the key for a class's unsaved final grades, or for the unsaved marks of one of its activities. */
export const lugarDe = (clase: Filtros, idActividad = ''): string =>
  [PREFIJO, getTenantId(), autorActual().profesor, claveDe(clase), idActividad].join('/');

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

/** Keeps these fields in the page alone. Older values leave the device, or they would come back after the page. */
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

type AlCambiar = (lugar: string, cambios: Datos) => unknown;

const oyentes: AlCambiar[] = [];

/** Follows other tabs: the last one that writes a field counts, also where the device is full and each tab keeps its own. */
export function seguirOtrasPestanas(alCambiar: AlCambiar): void {
  oyentes.push(alCambiar);
  if (canal) return;
  canal = new BroadcastChannel('tesmor-borrador-calificaciones');
  canal.onmessage = ({ data: { lugar, cambios } }: MessageEvent<Novedad>) => {
    const propios = soloEnPagina.get(lugar);
    if (propios)
      soloEnPagina.set(
        lugar,
        filtrar(propios, (id, campo) => !(campo in (cambios[id] ?? {}))),
      );
    for (const oyente of oyentes) oyente(lugar, cambios);
  };
}

/** Gives the keys that begin so and have unsaved final grades or marks. */
export function lugaresCon(inicio: string): string[] {
  const enPagina = [...soloEnPagina.keys()];
  const suyos = (lugares: string[]) => lugares.filter((lugar) => lugar.startsWith(inicio));
  try {
    return suyos([...Object.keys(localStorage), ...enPagina]);
  } catch {
    return suyos(enPagina);
  }
}

const lugaresDe = (clase: Filtros): string[] => lugaresCon(lugarDe(clase));

/**
 * Tells whether these students of the class have unsaved grades or marks. A remark alone counts only beside a final grade:
 * without one it can't be saved.
 */
export const quedaSinGuardar = (clase: Filtros, alumnos: { id: string; final?: number | undefined }[]): boolean =>
  lugaresDe(clase).some((lugar) =>
    alumnos.some(({ id, final }) =>
      Object.keys(apuntesEn(lugar)[id] ?? {}).some((campo) =>
        campo === 'observaciones' ? final !== undefined : campo !== 'retroalimentacion',
      ),
    ),
  );

/** Throws away everything unsaved of the class. */
export function descartar(clase: Filtros): void {
  for (const lugar of lugaresDe(clase)) ponerApuntes(lugar, {});
}

/** Tells whether closing the page would lose unsaved grades. */
export const sePierdeAlSalir = (): boolean => [...soloEnPagina.values()].some((apuntes) => Object.keys(apuntes).length);
