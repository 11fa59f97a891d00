import Swal from 'sweetalert2';
import { hayDialogoDelKit } from '../../runtime/dialogos/abierto';
import { closeSidebarMobile } from '../menu/rail-y-cajon';

const DIALOGOS_DEL_PASE = [
  'modal-escaner-qr',
  'modal-proyector-qr-aula',
  'modal-pase-voz',
  'modal-copiloto-ia',
  'modal-radar-evasion',
  'modal-expediente-360',
  'modal-ajustes-pase-lista',
  'modal-canalizar',
];

const ABRIBLES = [
  ...DIALOGOS_DEL_PASE.map((id) => `#${id}`),
  '.modal:not(.modal-backdrop)',
  '[role="dialog"]',
  '.fixed.inset-0:not(#sidebar-overlay, #loadingOverlay)',
].join();

const CONTROLES_DE_CIERRE = '[id*="cerrar"], [class*="close"], button[aria-label="Cerrar"], .btn-close';

function seVe(elemento: Element): boolean {
  const { display, visibility, opacity } = getComputedStyle(elemento);
  return display !== 'none' && visibility !== 'hidden' && opacity !== '0';
}

function cerrarElemento(elemento: Element) {
  if (elemento.id === 'modal-escaner-qr' && window.cerrarEscanerCamaraModal) {
    window.cerrarEscanerCamaraModal();
    return;
  }
  const control = elemento.querySelector<HTMLElement>(CONTROLES_DE_CIERRE);
  if (control) control.click();
  else elemento.classList.add('hidden');
}

/** What closes the topmost open thing of the page: the dialog kit's window, the drawer, or a dialog of the screen. */
export function buscarCierre(): (() => void) | undefined {
  if (hayDialogoDelKit()) return () => Swal.close();
  if (document.getElementById('sidebar')?.classList.contains('mobile-open')) return closeSidebarMobile;
  const abierto = [...document.querySelectorAll(ABRIBLES)]
    .filter((elemento) => !elemento.classList.contains('hidden') && seVe(elemento))
    .at(-1);
  return abierto && (() => cerrarElemento(abierto));
}
