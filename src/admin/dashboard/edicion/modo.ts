import { botonPorId, mostrar, porId } from '../../../runtime/elementos';
import { cambiarIcono } from '../../../runtime/icono';
import { preferencias } from '../tablero/preferencias';
import { ofrecerTarjetas } from './espacio';
import { prepararArrastre } from './orden';

let enEdicion = false;

/** Begins or ends arranging the board. Meanwhile the cards show the buttons for it. */
export function alternarEdicion(): void {
  enEdicion = !enEdicion;
  for (const id of ['dashboard-widgets-grid', 'dashboard-canvas-grid'])
    porId(id).classList.toggle('editing-active', enEdicion);
  document.body.classList.toggle('card-editing-mode', enEdicion);
  const pulsado = botonPorId('btn-toggle-edit-mode');
  pulsado.ariaPressed = String(enEdicion);
  pulsado.lastElementChild?.replaceChildren(enEdicion ? 'Listo' : 'Modo edición');
  cambiarIcono(pulsado, enEdicion ? 'check' : 'open_with');
  mostrar(!enEdicion && preferencias.activeWidgets.length === 0, 'dashboard-empty-canvas');
  ofrecerTarjetas();
  if (enEdicion) void prepararArrastre();
}
