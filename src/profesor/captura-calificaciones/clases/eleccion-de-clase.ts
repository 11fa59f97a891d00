import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { cargarDatosDeGrupo, soltarClase } from './carga';
import { conSuPeriodo, eleccion } from './eleccion';

/** Loads the class that the teacher has chosen. What isn't named stays as it is; a choice without a group empties the table. */
export function elegir(filtros: Partial<Filtros>): void {
  const { catalogos, filtros: antes } = eleccion;
  const elegidos = { ...antes, ...filtros };
  eleccion.filtros = elegidos.idPeriodo === antes.idPeriodo ? conSuPeriodo(catalogos, antes, elegidos) : elegidos;
  if (eleccion.filtros.idGrupo) void cargarDatosDeGrupo();
  else soltarClase();
}
