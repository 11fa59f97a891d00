import { cerrarSinResponder } from '../../runtime/avisos/dialogo';
import { CAMPANA_ABIERTA, hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { cerrarDialogo } from '../../runtime/dialogos/descarte';
import { CIERRES_DE_DIALOGO, DIALOGOS } from '../../runtime/dialogos/selectores';
import { closeSidebarMobile } from '../menu/rail-y-cajon';
import { closeAllPanels, MENUS_ABIERTOS } from '../panel-superior/paneles';

const ABRIBLES = [
  DIALOGOS,
  '.modal:not(.modal-backdrop)',
  'dialog[open]',
  '[role="dialog"]:not([aria-modal="false"])', // that one stands beside the page
  '.fixed.inset-0:not(#sidebar-overlay, #loadingOverlay)',
].join();

const CONTROLES_DE_CIERRE = `${CIERRES_DE_DIALOGO}, :is([id*="cerrar"], [class*="close"], [aria-label="Cerrar"]):is(button, a, [role="button"])`;

/** Whether an element is seen. Inside of something hidden it has a style of its own, but no place on the page. */
function seVe(elemento: Element): boolean {
  const { visibility, opacity } = getComputedStyle(elemento);
  const seDibuja = opacity !== '0' || elemento.getAnimations().length > 0; // it may just be coming in
  return elemento.getClientRects().length > 0 && visibility !== 'hidden' && seDibuja;
}

function cerrarElemento(elemento: HTMLElement) {
  if (elemento instanceof HTMLDialogElement) {
    // As at Escape, the window may stay: some are closed by their own buttons alone.
    if (elemento.dispatchEvent(new Event('cancel', { cancelable: true }))) elemento.close();
    return;
  }
  const dialogo = elemento.closest<HTMLElement>(DIALOGOS) ?? elemento;
  const control = dialogo.querySelector<HTMLElement>(CONTROLES_DE_CIERRE);
  if (control) control.click();
  else cerrarDialogo(dialogo);
}

/** Finds what closes the topmost open thing of the page: the dialog kit's window, a menu, the drawer, or a dialog. */
export function buscarCierre(): (() => void) | undefined {
  if (hayDialogoDelKit()) return cerrarSinResponder;
  if (document.querySelector(MENUS_ABIERTOS)) return closeAllPanels;
  const campana = document.querySelector<HTMLElement>(CAMPANA_ABIERTA);
  if (campana) return () => campana.click();
  if (document.getElementById('sidebar')?.classList.contains('mobile-open')) return closeSidebarMobile;
  const abierto = [...document.querySelectorAll<HTMLElement>(ABRIBLES)]
    .filter((elemento) => !elemento.classList.contains('hidden') && seVe(elemento))
    .at(-1);
  return abierto && (() => cerrarElemento(abierto));
}
