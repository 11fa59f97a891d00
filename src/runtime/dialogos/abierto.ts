import { DIALOGOS } from './selectores';

/** The bell whose latest notices stand open under it. */
export const CAMPANA_ABIERTA = '#notifications-btn[aria-expanded="true"]';

/** The open assistant, unless it stands beside the page and nobody is writing to it: there it is in nobody's way. */
const ASISTENTE_ABIERTO = '#tesmor-chat-panel.open:is(:not([aria-modal="false"]), :focus-within)';

/** Things that frame, assistants and tours show over a screen, and close themselves at Escape. */
export const ABIERTO_POR_OTROS = [
  CAMPANA_ABIERTA,
  ASISTENTE_ABIERTO,
  ...['#sidebar.mobile-open', '#copiloto-modal:not(.hidden)'],
  ...['.driver-active', '.tesmor-tour-card'],
  ...['.tesmor-user-menu-wrapper.open', '.sidebar-dropdown.flyout-open', '.header-dropdown-panel.active'],
].join();

export const hayDialogoDelKit = (): boolean => document.body.classList.contains('swal2-shown');

const tieneClase = ({ classList }: Element, clases: string[]) => clases.some((clase) => classList.contains(clase));

/** Whether a dialog is shown. Screens show and hide theirs by class, by attribute or by style. */
export function seMuestra(dialogo: HTMLElement): boolean {
  if (dialogo.id === 'modalOverlay' || dialogo.hidden || tieneClase(dialogo, ['hidden', 'swal2-container']))
    return false;
  if (dialogo.style.display === 'none' || dialogo.style.visibility === 'hidden') return false;
  if (tieneClase(dialogo, ['active', 'open', 'show'])) return true;
  const { display, visibility, opacity } = getComputedStyle(dialogo);
  return display !== 'none' && visibility !== 'hidden' && opacity !== '0';
}

export const dialogosDeLaPagina = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>(DIALOGOS)];

export const hayDialogo = (): boolean => hayDialogoDelKit() || dialogosDeLaPagina().some(seMuestra);

/** Whether somebody is busy with something in front of the page. */
export const hayAlgoAbierto = (): boolean => document.querySelector(ABIERTO_POR_OTROS) !== null || hayDialogo();
