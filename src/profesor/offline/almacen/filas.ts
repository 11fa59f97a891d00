// Reads and writes classes and their students in the database.
import { hoy } from '../../../runtime/formato/fecha';
import type { Registro } from '../../../runtime/registro';
import { clavesGuardadas } from '../../comun/claves-de-copias';
import { idDeClase } from '../../comun/datos/clases';
import { idDeAlumno } from '../../comun/datos/id-de-alumno';
import type { Base } from './apertura';

/** Stores a day's classes. A list whose classes have no ids leaves the day as it is. */
export async function escribirClases(base: Base, fecha: string, clases: Registro[]): Promise<void> {
  const filas = clases.flatMap((clase) => {
    const id = idDeClase(clase);
    return id ? { ...clase, id_horario_clase: id, Id_Horario_Clase: id, fecha, _cachedAt: Date.now() } : [];
  });
  if (clases.length && !filas.length) return;
  const ids = filas.map(({ id_horario_clase }) => id_horario_clase);
  const tx = base.transaction(['clases', 'metadata'], 'readwrite');
  await Promise.all([
    ...filas.map((fila) => tx.objectStore('clases').put(fila)),
    tx.objectStore('metadata').put({ clave: `clases_fecha_${fecha}`, ids, updatedAt: Date.now() }),
    tx.done,
  ]);
}

/** Gives a day's classes in their order; undefined where that day was never stored. */
export async function leerClases(base: Base, fecha: string): Promise<Registro[] | undefined> {
  const tx = base.transaction(['clases', 'metadata']);
  const dia = await tx.objectStore('metadata').get(`clases_fecha_${fecha}`);
  const filas = await Promise.all((dia?.ids ?? []).map((id) => tx.objectStore('clases').get(id)));
  return dia && filas.filter((fila) => fila !== undefined);
}

/** Forgets which classes were stored for the days after today. */
export async function olvidarDiasPorVenir(base?: Base): Promise<void> {
  for (const clave of clavesGuardadas(['tesmor_offline_clases_2*']))
    if (clave.slice(-hoy().length) > hoy()) localStorage.removeItem(clave);
  await base?.delete('metadata', IDBKeyRange.bound(`clases_fecha_${hoy()}`, 'clases_fecha_~', true));
}

/** Stores who is in a class, and deletes who no longer is. A copy that is newer than `pedidaEn` stays. */
export async function escribirAlumnos(
  base: Base,
  idClase: string,
  alumnos: Registro[],
  fecha: string,
  pedidaEn: number,
): Promise<void> {
  const filas = alumnos.flatMap((alumno) => {
    const id = idDeAlumno(alumno);
    const ids = { key: `${idClase}_${id}`, id_horario_clase: idClase, id_alumnado: id, Id_Alumnado: id };
    return id ? { ...alumno, ...ids, fecha, _cachedAt: Date.now() } : [];
  });
  const vigentes = new Set(filas.map(({ key }) => key));
  const tx = base.transaction(['alumnos', 'metadata'], 'readwrite');
  const tabla = tx.objectStore('alumnos');
  const anterior = await tabla.index('id_horario_clase').get(idClase);
  if (anterior && anterior._cachedAt > pedidaEn) return;
  const anteriores = filas.length ? await tabla.index('id_horario_clase').getAllKeys(idClase) : [];
  await Promise.all([
    ...anteriores.filter((key) => !vigentes.has(key)).map((key) => tabla.delete(key)),
    ...filas.map((fila) => tabla.put(fila)),
    tx.objectStore('metadata').put({ clave: `alumnos_clase_${idClase}`, count: alumnos.length, updatedAt: Date.now() }),
    tx.done,
  ]);
}

export const leerAlumnos = (base: Base, idClase: string): Promise<Registro[]> =>
  base.getAllFromIndex('alumnos', 'id_horario_clase', idClase);
