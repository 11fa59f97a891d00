import { porId } from '../../../runtime/elementos';
import { applyActiveWidgetsToDOM, claveDe, tarjetasDelLienzo, tarjetasVisibles } from '../tablero/lienzo';
import { saveUserDashboardPreferences } from '../tablero/preferencias';
import { initNativeDragFallback } from './arrastre-nativo';

/** The board's order is the one in which the cards stand now. Keys that no card has drop out. */
async function syncAreasFromDOM() {
  const claves = tarjetasDelLienzo().map(claveDe);
  await saveUserDashboardPreferences(({ activeWidgets }) => {
    const lista = claves.filter((clave) => activeWidgets.includes(clave));
    return { activeWidgets: lista, areas: { canvas: lista } };
  });
  applyActiveWidgetsToDOM();
}

let preparado = false;

/** Cards are dragged by their handle. What makes that possible comes when somebody first arranges the board. */
export async function initDraggableDashboard(): Promise<void> {
  if (preparado) return;
  preparado = true;
  const lienzo = porId('dashboard-canvas-grid');
  try {
    const { default: Sortable } = await import('sortablejs');
    Sortable.create(lienzo, {
      animation: 250,
      handle: '.card-drag-handle',
      draggable: '[data-dash-widget]',
      ghostClass: 'is-free-spot',
      chosenClass: 'is-picked',
      onEnd: syncAreasFromDOM,
    });
  } catch (error) {
    console.warn('[AdminDashboard] Sin el kit de arrastre:', error);
    initNativeDragFallback(tarjetasDelLienzo(), syncAreasFromDOM);
  }
}

const PASOS: Record<string, -1 | 1> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 };

/** The arrow keys do on a handle what dragging it does. */
export function moverConTeclas(): void {
  porId('dashboard-canvas-grid').addEventListener('keydown', (evento) => {
    const asa = evento.target instanceof Element ? evento.target.closest<HTMLElement>('.card-drag-handle') : null;
    const tarjeta = asa?.closest<HTMLElement>('[data-dash-widget]');
    const paso = PASOS[evento.key];
    if (!asa || !tarjeta || !paso) return;
    evento.preventDefault();
    const visibles = tarjetasVisibles();
    const vecina = visibles[visibles.indexOf(tarjeta) + paso];
    if (!vecina) return;
    vecina.insertAdjacentElement(paso < 0 ? 'beforebegin' : 'afterend', tarjeta);
    asa.focus();
    void syncAreasFromDOM();
  });
}
