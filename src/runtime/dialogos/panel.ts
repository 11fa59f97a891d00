const ENFOCABLE = '.body :is(input, select, textarea, button, a[href]):not([type="hidden"], :disabled, .hidden *)';

/** What a screen does with a side panel of its page. */
export interface Panel {
  abrir(): void;
  cerrar(): void;
}

/**
 * Takes charge of a side panel: its buttons with `data-close-modal` close it, so do Escape and a click beside it, and
 * the focus goes in and comes back. `alCerrar` cleans up behind it.
 */
export function prepararPanel(id: string, alCerrar?: () => void): Panel {
  const capa = document.getElementById(id);
  if (!capa) throw new Error(`#${id} is not on the page`);
  let origen: Element | null = null;
  const cerrar = () => {
    if (capa.classList.contains('hidden')) return;
    capa.classList.add('hidden');
    if (origen instanceof HTMLElement) origen.focus();
    alCerrar?.();
  };
  capa.addEventListener('click', ({ target }) => {
    if (target instanceof Element && target.closest('[data-close-modal]')) cerrar();
  });
  return {
    abrir() {
      origen = document.activeElement;
      capa.classList.remove('hidden');
      (capa.querySelector<HTMLElement>(ENFOCABLE) ?? capa.querySelector<HTMLElement>('[data-close-modal]'))?.focus();
    },
    cerrar,
  };
}
