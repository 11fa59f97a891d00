import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { cargarDatosDeGrupo, soltarClase } from './carga';
import { eleccion } from './eleccion';

/** Loads the class that the teacher has chosen. A choice without a group empties the table. */
export function elegir(filtros: Filtros): void {
  eleccion.filtros = filtros;
  if (filtros.idGrupo) void cargarDatosDeGrupo();
  else soltarClase();
}
