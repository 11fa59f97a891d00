// A scroll lock: keeps the page still behind dialogs and the phone's menu, but not beside the assistant.
import { dialogosDeLaPagina, hayDialogoDelKit, seMuestra } from './abierto';
import { convertirEnPanel } from './convertir-en-panel';
import { DIALOGOS } from './selectores';

function hayPanelDelMarcoAbierto(): boolean {
  const copiloto = document.getElementById('copiloto-modal');
  return (
    document.querySelector('#tesmor-chat-panel.open:not([aria-modal="false"]), #sidebar.mobile-open') !== null ||
    (copiloto !== null && !copiloto.classList.contains('hidden'))
  );
}

/** Turns new dialogs into side panels, then locks or frees the page's scrolling to match what is open. */
export function acomodarDialogos(): void {
  const dialogos = dialogosDeLaPagina();
  dialogos.forEach(convertirEnPanel);
  if (hayDialogoDelKit()) return; // it keeps the page still itself, and leaves it as it was
  const { style } = document.body;
  const quieta = dialogos.some(seMuestra) || hayPanelDelMarcoAbierto();
  if (quieta === (style.overflow === 'hidden')) return;
  const barra = quieta && innerWidth - document.documentElement.clientWidth;
  style.paddingRight = barra ? `${barra}px` : ''; // the scroll bar's place is kept: nothing moves sideways
  style.overflow = quieta ? 'hidden' : '';
}

const RELEVANTE = `body, #tesmor-chat-panel, #copiloto-modal, #sidebar, ${DIALOGOS}`;

const esRelevante = (nodo: Node) => nodo instanceof Element && nodo.matches(RELEVANTE);

const traeDialogo = (nodo: Node) =>
  esRelevante(nodo) || (nodo instanceof Element && nodo.querySelector(DIALOGOS) !== null);

const cambiaUnDialogo = (cambios: MutationRecord[]) =>
  cambios.some(({ type, target, addedNodes, removedNodes }) =>
    type === 'attributes' ? esRelevante(target) : [...addedNodes, ...removedNodes].some(traeDialogo),
  );

/** Follows dialogs that appear, open and close, at most once per drawn frame. */
export function vigilarDialogos(): void {
  let pendiente = false;
  const alCambiar = (cambios: MutationRecord[]) => {
    if (pendiente || !cambiaUnDialogo(cambios)) return;
    pendiente = true;
    requestAnimationFrame(() => {
      pendiente = false;
      acomodarDialogos();
    });
  };
  new MutationObserver(alCambiar).observe(document.body, {
    subtree: true,
    childList: true,
    attributes: true,
    attributeFilter: ['class', 'style', 'hidden'],
  });
}
