// Screens may build a dialog as a centred card; people always see it as a panel at the right-hand edge.

const NUNCA = [
  'copiloto-modal',
  'tesmor-chat-panel',
  'sidebar-overlay',
  'loadingOverlay',
  'loading-overlay',
  'modalOverlay',
];

const PANEL = [
  'tesmor-sidepanel-drawer',
  'modal-content',
  'modal-box',
  'modal-card',
  'apple-modal-sheet',
  'ews-modal',
  'confirm-modal',
  'modal-container-card',
]
  .map((clase) => `.${clase}`)
  .join(', ');

interface Cambio {
  quitar: string;
  poner: string;
}

const CAPA: Cambio = {
  quitar: 'items-center justify-center p-2 p-3 p-4 p-6 px-4 sm:p-4 sm:p-6 md:p-4',
  poner: 'justify-end items-stretch p-0',
};
const ENVOLTURA: Cambio = {
  quitar: 'items-center justify-center p-4 top-8 top-20 mx-auto mb-8',
  poner: 'justify-end items-stretch p-0 ml-auto w-full h-screen h-[100dvh]',
};
const TARJETA: Cambio = {
  quitar:
    'rounded-xl rounded-2xl rounded-3xl rounded-l-3xl rounded-lg my-8 mx-auto mx-4 top-8 top-10 top-20 max-h-[90vh] max-h-[88vh] max-h-[85vh]',
  poner: 'tesmor-sidepanel-drawer h-screen h-[100dvh] max-h-[100dvh] rounded-none ml-auto',
};

function cambiar({ classList }: Element, { quitar, poner }: Cambio) {
  classList.remove(...quitar.split(' '));
  classList.add(...poner.split(' '));
}

const esDecorado = (hijo: Element) => hijo.matches('#modalOverlay, .absolute, .fixed.inset-0');

/** The card of a dialog whose markup does not name it: its only real child, or what a centring wrapper holds. */
function tarjetaSinNombre(dialogo: HTMLElement): Element | null {
  const hijos = [...dialogo.querySelectorAll(':scope > div')].filter((hijo) => !esDecorado(hijo));
  const [hijo] = hijos;
  if (!hijo || hijos.length > 1) return null;
  if (!hijo.matches('.min-h-full, .min-h-screen, .top-8, .top-20')) return hijo;
  cambiar(hijo, ENVOLTURA);
  return hijo.querySelector('div');
}

/** Turns a dialog into a side panel, once. Those of our own pages are that already. */
export function convertirEnPanel(dialogo: HTMLElement): void {
  if (dialogo.matches('.tesmor-sidepanel-overlay')) return;
  const { dataset, id } = dialogo;
  if (dataset.sidepanelNormalized === 'true' || dataset.tesmorSidepanelReady === 'true' || NUNCA.includes(id)) return;
  dataset.sidepanelNormalized = 'true';
  dataset.tesmorSidepanelReady = 'true';
  cambiar(dialogo, CAPA);
  const tarjeta = dialogo.querySelector(PANEL) ?? tarjetaSinNombre(dialogo);
  if (tarjeta) cambiar(tarjeta, TARJETA);
}
