import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { cargarDatosDeGrupo, soltarClase } from './carga';
import { eleccion } from './eleccion';

/** Takes another choice, and loads the class that it names. Without one the table is empty. */
export function elegir(filtros: Filtros): void {
  eleccion.filtros = filtros;
  if (filtros.idGrupo) void cargarDatosDeGrupo();
  else soltarClase();
}
