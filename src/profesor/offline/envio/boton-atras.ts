import { aplicacion } from '../../../runtime/plataforma/telefono';

/** Goes one step back where the page's frame does not answer the phone's button. */
function retroceder(puedeVolver?: boolean): void {
  if (window.TesmorLayout?.handleBack) return;
  const abierto = document.querySelector(':is(.fixed, [id^="modal-"]):not(.hidden)');
  const menu = document.querySelector('#sidebar.open');
  if (abierto) abierto.classList.add('hidden');
  else if (menu) {
    menu.classList.remove('open');
    document.getElementById('sidebar-overlay')?.classList.remove('active');
  } else if (puedeVolver) history.back();
}

export const escucharBotonAtras = () =>
  aplicacion()?.addListener('backButton', ({ canGoBack }) => retroceder(canGoBack));
