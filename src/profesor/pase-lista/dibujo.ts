import { mostrarActivacion, mostrarClaseAnterior, mostrarEvasiones } from './clase/banner';
import { mostrarClase } from './clase/encabezado';
import { mostrarListaVieja } from './clase/lista-vieja';
import { dibujarSemana } from './dia/semana';
import { dibujarClases } from './dia/tarjetas';
import { actualizarEstadisticas } from './filas/estadisticas';
import { dibujarLista } from './filas/lista';
import { mostrarBotonGuardar } from './marcas/indicador';

/**
 * Draws the screen as `state` has it. Nobody calls this: it follows whatever is written by `cambiar`. A new part of the
 * screen adds its own here.
 */
export function dibujar(): void {
  dibujarSemana();
  dibujarClases();
  if (!mostrarClase()) return;
  mostrarActivacion();
  mostrarListaVieja();
  mostrarClaseAnterior();
  mostrarEvasiones();
  mostrarBotonGuardar();
  actualizarEstadisticas();
  dibujarLista();
}
