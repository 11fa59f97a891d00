import { hayDialogoDelKit } from './abierto';

const seUsaConElDedo = () => matchMedia('(pointer: coarse)').matches;

/**
 * On phones the gesture that goes back closes this dialog, or the question in front of it, in place of leaving the page.
 * Gives what ends that.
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
      if (!capa.classList.contains('hidden')) esperar(); // it asks first
    };
  };
  esperar();
  return () => gesto.destroy();
}
