import { cargarDatosDeGrupo, soltarClase } from './carga';
import { eleccion, type Filtros } from './eleccion';

/** Takes another choice, and loads the class that it names. Without one the table is empty. */
export function elegir(filtros: Filtros): void {
  eleccion.filtros = filtros;
  if (filtros.idGrupo) void cargarDatosDeGrupo();
  else soltarClase();
}
