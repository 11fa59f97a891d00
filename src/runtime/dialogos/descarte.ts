// Closes dialogs at Escape and at a click on the backdrop, without any code of their screens.
import { documentoAnalizado } from '../inicio/documento';
import { dialogosDeLaPagina, hayDialogoDelKit, seMuestra } from './abierto';
import { acomodarDialogos, vigilarDialogos } from './bloqueo';
import { convertirEnPanel } from './convertir-en-panel';
import { retenerFoco } from './foco';
import { CIERRES_DE_DIALOGO, DIALOGOS } from './selectores';

/** Several scripts of a page listen for the same key or click. The first that closes something leaves this mark. */
type Descartable = Event & { _tesmorDescartado?: boolean };

const ABREN = ['active', 'show', 'open'];

/** Whether a dialog is shown by adding a class, and so needs none to be hidden. */
const alternaPorClase = ({ classList }: Element) =>
  [...ABREN, 'ews-modal-overlay', 'modal-backdrop'].some((clase) => classList.contains(clase)) ||
  (classList.contains('modal-overlay') && !classList.contains('fixed'));

/** Closes a dialog through its own close button, so that its screen cleans up; hides it when it has none. */
export function cerrarDialogo(dialogo: HTMLElement): void {
  const cierre = dialogo.querySelector<HTMLElement>(CIERRES_DE_DIALOGO);
  if (cierre) {
    cierre.click();
    return;
  }
  if (!alternaPorClase(dialogo)) dialogo.classList.add('hidden');
  dialogo.classList.remove(...ABREN, 'flex');
  if (dialogo.style.display) dialogo.style.display = 'none';
}

function terminarDescarte(evento: Descartable) {
  evento._tesmorDescartado = true;
  setTimeout(acomodarDialogos, 50);
}

const cierraConEscape = (dialogo: HTMLElement) => dialogo.dataset.noEscape !== 'true' && seMuestra(dialogo);

/** Escape closes every dialog that is open at that moment, but none that the closing brings back. */
function descartarConEscape(evento: KeyboardEvent & Descartable, dialogos = dialogosDeLaPagina()): void {
  // A date picker inside a dialog takes the key for itself, and so does the dialog kit.
  if (evento.key !== 'Escape' || evento.defaultPrevented || evento._tesmorDescartado || hayDialogoDelKit()) return;
  try {
    const abiertos = dialogos.filter(cierraConEscape);
    if (abiertos.length === 0) return;
    for (const dialogo of abiertos) if (seMuestra(dialogo)) cerrarDialogo(dialogo);
    evento.preventDefault(); // the browser would take it for the gesture that goes back
    terminarDescarte(evento);
  } catch (error) {
    console.debug('[tesmor-utils] Descarte universal con Escape omitido:', error);
  }
}

/**
 * Elements on which the mouse button went down and up. Selecting text may end outside of the panel: that is no click.
 */
let presion: (EventTarget | null)[] = [];

const esFondo = (dialogo: Element) => (punto: EventTarget | null) =>
  punto === dialogo || (punto instanceof Element && punto.matches('#modalOverlay, .min-h-full, .min-h-screen'));

/** Whether it takes a second mark to keep a click beside the panel off: on staff and teacher pages it does. */
const pideOtraMarca = (dialogo: HTMLElement) =>
  window._tesmorLayoutCommonLoaded === true &&
  dialogo.matches('.modal-backdrop, .modal-overlay, .apple-modal-overlay, .ews-modal-overlay') &&
  dialogo.dataset.noBackdropDismiss !== 'true';

const guardaSuFondo = (dialogo: HTMLElement) => dialogo.dataset.noBackdropClose === 'true' && !pideOtraMarca(dialogo);

function descartarConClic(evento: MouseEvent & Descartable): void {
  const puntos = [...presion, evento.target];
  presion = [];
  const dialogo = evento.target instanceof Element && evento.target.closest<HTMLElement>(DIALOGOS);
  if (!dialogo || evento._tesmorDescartado || guardaSuFondo(dialogo)) return;
  if (!puntos.every(esFondo(dialogo))) return;
  cerrarDialogo(dialogo);
  terminarDescarte(evento);
}

/** Starts listening for Escape and for clicks on the backdrop. `dialogos` gives the dialogs that Escape closes. */
export function escucharDescartes(dialogos = dialogosDeLaPagina): void {
  document.addEventListener(
    'mousedown',
    ({ target }) => {
      presion = [target];
    },
    true,
  );
  document.addEventListener('mouseup', ({ target }) => presion.push(target), true);
  document.addEventListener('keydown', (evento) => descartarConEscape(evento, dialogos()));
  document.addEventListener('click', descartarConClic);
}

export const operacionesDePanel = {
  normalizeAll: acomodarDialogos,
  normalizeModal: convertirEnPanel,
  syncScrollLock: acomodarDialogos,
};

export function atenderDialogos(): void {
  if (window._tesmorModalUniversalDismissInstalled) return;
  window._tesmorModalUniversalDismissInstalled = true;
  window.TesmorSidePanel = operacionesDePanel;
  escucharDescartes();
  document.addEventListener('keydown', retenerFoco);
  void documentoAnalizado().then(() => {
    acomodarDialogos();
    vigilarDialogos();
  });
}
