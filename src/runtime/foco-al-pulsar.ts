const SIN_TEXTO = 'a[href], button, summary, [type="checkbox"], [type="radio"]';

/**
 * Gives the focus to what is pressed, as all browsers do but Safari, which gives it to fields with text alone. By the
 * focus screens know which button waits for an answer, and where to go back to after a dialog.
 */
export function enfocarLoPulsado(): void {
  let seEnfoca = false;
  addEventListener('mousedown', ({ defaultPrevented }) => {
    seEnfoca = !defaultPrevented;
  });
  addEventListener(
    'click',
    ({ target }) => {
      const { activeElement: actual } = document;
      const pulsado = target instanceof Element ? target.closest<HTMLElement>(SIN_TEXTO) : null;
      if (seEnfoca && pulsado && pulsado !== actual && actual?.contains(pulsado))
        pulsado.focus({ preventScroll: true, focusVisible: false });
    },
    { capture: true },
  );
}
