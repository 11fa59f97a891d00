import { hayDialogoDelKit } from './abierto';

const seUsaConElDedo = () => matchMedia('(pointer: coarse)').matches;

/** Has a phone's gesture that goes back do this, once, in place of leaving the page. Gives a function that ends that. */
export function alGestoAtras(volver: () => void): () => void {
  if (typeof CloseWatcher === 'undefined' || !seUsaConElDedo()) return () => {};
  const gesto = new CloseWatcher();
  gesto.onclose = volver;
  return () => gesto.destroy();
}

/** Has that gesture close this dialog, or the question in front of it. Gives a function that ends that. */
export function atenderGestoAtras(capa: HTMLElement): () => void {
  const cierre = capa.querySelector<HTMLElement>('[data-close-modal]');
  if (!cierre) return () => {};
  const esperar = () =>
    alGestoAtras(() => {
      if (hayDialogoDelKit())
        document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
      else cierre.click();
      if (!capa.classList.contains('hidden')) soltar = esperar(); // the dialog asks before it closes
    });
  let soltar = esperar();
  return () => soltar();
}
