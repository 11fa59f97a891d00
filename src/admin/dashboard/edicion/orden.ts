import { porId } from '../../../runtime/elementos';
import { claveDe, colocarTarjetas, tarjetasDelLienzo, tarjetasVisibles } from '../tablero/lienzo';
import { cambiarPreferencias } from '../tablero/preferencias';
import { prepararArrastreNativo } from './arrastre-nativo';

/** Saves the order in which the cards stand now. Keys that no card has drop out. */
async function guardarOrden() {
  const claves = tarjetasDelLienzo().map(claveDe);
  await cambiarPreferencias(({ activeWidgets }) => {
    const lista = claves.filter((clave) => activeWidgets.includes(clave));
    return { activeWidgets: lista, areas: { canvas: lista } };
  });
  colocarTarjetas();
}

let preparado = false;

/** Lets people drag cards by their handle. The kit for that comes when somebody first arranges the board. */
export async function prepararArrastre(): Promise<void> {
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
      onEnd: guardarOrden,
    });
  } catch (error) {
    console.warn('[AdminDashboard] Sin el kit de arrastre:', error);
    prepararArrastreNativo(tarjetasDelLienzo(), guardarOrden);
  }
}

const PASOS: Record<string, -1 | 1> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 };

/** Lets the arrow keys do on a handle what dragging it does. */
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
    void guardarOrden();
  });
}
