import { hayDialogoDelKit } from './abierto';

const seUsaConElDedo = () => matchMedia('(pointer: coarse)').matches;

/**
 * Has a phone's gesture that goes back close this dialog, or the question in front of it, in place of leaving the page.
 * Gives a function that ends that.
 */
export function atenderGestoAtras(capa: HTMLElement): () => void {
  const cierre = capa.querySelector<HTMLElement>('[data-close-modal]');
  if (!cierre || typeof CloseWatcher === 'undefined' || !seUsaConElDedo()) return () => {};
  let gesto: CloseWatcher;
  const esperar = () => {
    gesto = new CloseWatcher();
    gesto.onclose = () => {
      if (hayDialogoDelKit())
        document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
      else cierre.click();
      if (!capa.classList.contains('hidden')) esperar(); // the dialog asks before it closes
    };
  };
  esperar();
  return () => gesto.destroy();
}
