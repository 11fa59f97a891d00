import type { Registro } from '../../../runtime/registro';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { type Libreta, leerLibreta } from '../../comun/datos/calificaciones/copia';
import { copias } from '../../comun/dispositivo';
import { claveDe, nombresDe } from './clase-cargada';
import { eleccion } from './eleccion';

const copiaDe = async (filtros: Filtros) =>
  (await copias()?.obtenerGradebookGrupo(claveDe(filtros))) as Registro | null | undefined;

/** Gives a class as the device keeps it for when no server answers. Older copies know it by its group's letter alone. */
export async function leerCopia(filtros: Filtros): Promise<Libreta | undefined> {
  const idGrupo = nombresDe(eleccion.catalogos, filtros).grupo;
  const copia = (await copiaDe(filtros)) ?? (await copiaDe({ ...filtros, idGrupo }));
  return Array.isArray(copia?.gradebookData) ? leerLibreta(copia) : undefined;
}
