// Keeps the page still behind a dialog, the assistant, the copilot or the phone's menu, but not beside the assistant.
import { dialogosDeLaPagina, isModalOpen } from './abierto';
import { normalizeModalToSidePanel } from './convertir-en-panel';
import { MODAL_SELECTOR } from './selectores';

function hayPanelDelMarcoAbierto(): boolean {
  const copiloto = document.getElementById('copiloto-modal');
  return (
    document.querySelector('#tesmor-chat-panel.open:not([aria-modal="false"]), #sidebar.mobile-open') !== null ||
    (copiloto !== null && !copiloto.classList.contains('hidden'))
  );
}

/** Turns new dialogs into side panels, then locks or frees the page's scrolling to match what is open. */
export function syncBodyScrollLock(): void {
  const dialogos = dialogosDeLaPagina();
  dialogos.forEach(normalizeModalToSidePanel);
  const { style } = document.body;
  if (dialogos.some(isModalOpen) || hayPanelDelMarcoAbierto()) style.overflow = 'hidden';
  else if (style.overflow === 'hidden') style.overflow = '';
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
