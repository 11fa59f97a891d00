import { hayDialogoDelKit } from './abierto';

const seUsaConElDedo = () => matchMedia('(pointer: coarse)').matches;

/**
 * Has a phone's gesture that goes back close what is open, or the question in front of it, in place of leaving the page.
 * Gives a function that ends that.
 */
export function alGestoAtras(cerrar: () => void, sigueAbierto: () => boolean): () => void {
  if (typeof CloseWatcher === 'undefined' || !seUsaConElDedo()) return () => {};
  let gesto: CloseWatcher;
  const esperar = () => {
    gesto = new CloseWatcher();
    gesto.onclose = () => {
      if (hayDialogoDelKit())
        document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
      else cerrar();
      if (sigueAbierto()) esperar(); // it asks before it closes
    };
  };
  esperar();
  return () => gesto.destroy();
}

/** Has that gesture close a dialog by its own button. Gives a function that ends that. */
export function atenderGestoAtras(capa: HTMLElement): () => void {
  const cierre = capa.querySelector<HTMLElement>('[data-close-modal]');
  if (!cierre) return () => {};
  const estaAbierta = () => !capa.classList.contains('hidden');
  return alGestoAtras(() => cierre.click(), estaAbierta);
}
