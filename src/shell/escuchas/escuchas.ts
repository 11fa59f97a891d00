import { escucharBotonesDelMenu, escucharEntradasDelMenu } from './menu';
import { escucharPaneles } from './paneles';
import { escucharTeclado } from './teclado';
import { escucharVentana } from './ventana';

/** Binds the page's clicks, keys and window to the frame. A page with a frame of its own keeps its menu to itself. */
export function setupEventListeners(gestionada: boolean): void {
  if (!gestionada) escucharBotonesDelMenu();
  escucharEntradasDelMenu();
  escucharPaneles();
  if (!gestionada) escucharVentana();
  escucharTeclado(gestionada);
}
