// The page behind a dialog, the assistant, the copilot or the phone's menu stands still.
import { isModalOpen } from './abierto';
import { normalizeModalToSidePanel } from './panel-lateral';
import { MODAL_SELECTOR } from './selectores';

export const dialogosDeLaPagina = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(MODAL_SELECTOR)];

function hayPanelDelMarcoAbierto(): boolean {
  const copiloto = document.getElementById('copiloto-modal');
  return (
    document.querySelector('#tesmor-chat-panel.open, #sidebar.mobile-open') !== null ||
    (copiloto !== null && !copiloto.classList.contains('hidden'))
  );
}

function bloquear({ style }: HTMLElement) {
  if (style.overflow === 'hidden') return;
  // The room of the scroll bar stays, so that the page does not jump.
  style.paddingRight = `${window.innerWidth - document.documentElement.clientWidth}px`;
  style.overflow = 'hidden';
}

function liberar({ style }: HTMLElement) {
  if (style.overflow !== 'hidden') return;
  style.paddingRight = '';
  style.overflow = '';
}

/** Turns new dialogs into side panels, then locks or frees the page's scrolling to match what is open. */
export function syncBodyScrollLock(): void {
  const dialogos = dialogosDeLaPagina();
  dialogos.forEach(normalizeModalToSidePanel);
  if (dialogos.some(isModalOpen) || hayPanelDelMarcoAbierto()) bloquear(document.body);
  else liberar(document.body);
}

const RELEVANTE = `#tesmor-chat-panel, #copiloto-modal, #sidebar, ${MODAL_SELECTOR}`;

const isRelevantModalNode = (nodo: Node) => nodo instanceof Element && nodo.matches(RELEVANTE);

const traeDialogo = (nodo: Node) =>
  isRelevantModalNode(nodo) || (nodo instanceof Element && nodo.querySelector(MODAL_SELECTOR) !== null);

const hasModalMutation = (cambios: MutationRecord[]) =>
  cambios.some(({ type, target, addedNodes, removedNodes }) =>
    type === 'attributes' ? isRelevantModalNode(target) : [...addedNodes, ...removedNodes].some(traeDialogo),
  );

/** Follows dialogs that appear, open and close, at most once per drawn frame. */
export function vigilarDialogos(): void {
  let pendiente = false;
  const alCambiar = (cambios: MutationRecord[]) => {
    if (pendiente || !hasModalMutation(cambios)) return;
    pendiente = true;
    requestAnimationFrame(() => {
      pendiente = false;
      syncBodyScrollLock();
    });
  };
  new MutationObserver(alCambiar).observe(document.body, {
    subtree: true,
    childList: true,
    attributes: true,
    attributeFilter: ['class', 'style', 'hidden'],
  });
}
