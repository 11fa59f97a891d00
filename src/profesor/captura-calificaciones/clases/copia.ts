import type { Registro } from '../../../runtime/registro';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { type Libreta, leerLibreta } from '../../comun/datos/calificaciones/copia';
import { copias } from '../../comun/dispositivo';
import { claveDe } from './clase-cargada';

/** Gives a class as the device keeps it for when no server answers. */
export async function leerCopia(filtros: Filtros): Promise<Libreta | undefined> {
  const copia = (await copias()?.obtenerGradebookGrupo(claveDe(filtros))) as Registro | null | undefined;
  return Array.isArray(copia?.gradebookData) ? leerLibreta(copia) : undefined;
}
