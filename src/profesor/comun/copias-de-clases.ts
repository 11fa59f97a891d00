// The device's copies of classes and of who is in them.
import { type Alumno, copiarAlumno, leerAlumnos } from './datos/alumnos';
import { type ClaseDelDia, copiarClase, leerClase } from './datos/clases';
import type { ClaseEnSuDia } from './datos/listas';
import { copias } from './dispositivo';

export const guardarClases = (fecha: string, clases: readonly ClaseDelDia[]): Promise<void> | undefined =>
  copias()?.guardarClases(fecha, clases.map(copiarClase)).catch(console.warn);

/** Gives a day's classes; undefined where the device knows none. */
export const clasesGuardadas = async (fecha: string): Promise<ClaseDelDia[] | undefined> =>
  (await copias()?.obtenerClases(fecha))?.map(leerClase);

export const guardarAlumnos = (
  { idClase, fecha }: ClaseEnSuDia,
  alumnos: readonly Alumno[],
): Promise<void> | undefined =>
  copias()?.guardarAlumnosClase(idClase, alumnos.map(copiarAlumno), fecha).catch(console.warn);

/** Gives who is in a class, on that day or else today; undefined where the device knows nobody. */
export async function alumnosGuardados({
  idClase,
  fecha,
}: Pick<ClaseEnSuDia, 'idClase'> & Partial<ClaseEnSuDia>): Promise<Alumno[] | undefined> {
  const copia = await copias()?.obtenerAlumnosClase(idClase, fecha);
  return copia?.length ? leerAlumnos(copia) : undefined;
}
