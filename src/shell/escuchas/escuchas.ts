import { dialogosDeLaPagina } from '../../runtime/dialogos/abierto';
import { escucharDescartes } from '../../runtime/dialogos/descarte';
import { atenderAvisosDelPersonal } from '../avisos/personal';
import { atenderAvisosDelProfesor } from '../avisos/profesor';
import { escucharEntradasDelMenu } from './menu';
import { escucharPaneles } from './paneles';
import { escucharTeclado } from './teclado';
import { escucharVentana } from './ventana';

/** Finds dialogs of older screens, which carry this class alone. */
const soloConClase = () => document.querySelectorAll<HTMLElement>('.modal');

/**
 * Closes dialogs by Escape and by a click beside them. The runtime utilities do so first where they have run;
 * what they have answered is left alone here.
 */
const escucharDialogos = () => escucharDescartes(() => [...new Set([...dialogosDeLaPagina(), ...soloConClase()])]);

/** Binds the page's clicks, keys and window to the frame. A page with a frame of its own keeps its menu to itself. */
export function escucharLaPagina(gestionada: boolean): void {
  if (!gestionada) escucharEntradasDelMenu();
  escucharPaneles();
  if (!gestionada) escucharVentana();
  escucharTeclado(gestionada);
  escucharDialogos();
  atenderAvisosDelProfesor();
  atenderAvisosDelPersonal();
}
