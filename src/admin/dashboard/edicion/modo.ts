import { boton, mostrar, porId } from '../../../runtime/elementos';
import { cambiarIcono } from '../../../runtime/icono';
import { currentUserPreferences } from '../tablero/preferencias';
import { renderCanvasSlotChips } from './espacio';
import { initDraggableDashboard } from './orden';

let isEditModeActive = false;

/** While it is on, the cards show what they can be arranged with. */
export function toggleEditMode(): void {
  isEditModeActive = !isEditModeActive;
  for (const id of ['dashboard-widgets-grid', 'dashboard-canvas-grid'])
    porId(id).classList.toggle('editing-active', isEditModeActive);
  document.body.classList.toggle('card-editing-mode', isEditModeActive);
  const pulsado = boton('btn-toggle-edit-mode');
  pulsado.ariaPressed = String(isEditModeActive);
  pulsado.lastElementChild?.replaceChildren(isEditModeActive ? 'Listo' : 'Modo edición');
  cambiarIcono(pulsado, isEditModeActive ? 'check' : 'open_with');
  mostrar(!isEditModeActive && currentUserPreferences.activeWidgets.length === 0, 'dashboard-empty-canvas');
  renderCanvasSlotChips();
  if (isEditModeActive) void initDraggableDashboard();
}
