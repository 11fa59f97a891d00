/** Tells whether a field holds what the page itself suggests. */
export const esSugerencia = ({ type, value, defaultValue }: HTMLInputElement): boolean =>
  ['text', 'number'].includes(type) && value !== '' && value === defaultValue;

/** So far a hand may slip while it presses. */
const DESLIZ_PX = 4;

/**
 * Has typing replace the text of a field that somebody has just got to, by whatever way, and also if they press it once
 * after that. Further presses place the cursor, as does any after the first key, until Enter ends the text. `lugar` is
 * the field, or holds several; `cede` says which of them.
 */
export function cederAlEscribir(lugar: HTMLElement, cede: (campo: HTMLInputElement) => boolean = () => true): void {
  /** The field that has been pressed or typed in since somebody got there. */
  let enCurso: EventTarget | null = null;
  const cedeAhora = (campo: EventTarget | null): campo is HTMLInputElement =>
    campo !== enCurso && campo instanceof HTMLInputElement && cede(campo);

  lugar.addEventListener('focusin', ({ target }) => {
    if (cedeAhora(target)) target.select();
  });
  lugar.addEventListener('mousedown', (evento) => {
    const { target, button, clientX, defaultPrevented } = evento;
    if (button !== 0 || defaultPrevented || !cedeAhora(target)) return;
    target.focus({ preventScroll: true });
    // A finger draws over nothing, and some phones place the cursor late. A mouse would carry along what is selected.
    if (matchMedia('(pointer: coarse)').matches) evento.preventDefault();
    else if (target.selectionEnd) target.selectionEnd = 0;
    else getSelection()?.removeAllRanges(); // a number doesn't tell of its own
    const alSoltar = (clic: MouseEvent) => {
      if (document.activeElement !== target) return; // the page has led elsewhere, or no click has come of this press
      enCurso = target;
      if (Math.abs(clic.clientX - clientX) > DESLIZ_PX && target.selectionStart !== target.selectionEnd) return;
      clic.preventDefault(); // else Safari drops the selection after it
      target.select();
    };
    document.addEventListener('click', alSoltar, { once: true, capture: true });
  });
  lugar.addEventListener('beforeinput', (evento) => {
    const { target, data, inputType } = evento;
    const campo = target as HTMLInputElement;
    // The space bar, pressed to read on, would take the place of it all. Only a password may begin with a blank.
    if (data === ' ' && !campo.selectionStart && campo.type !== 'password' && cede(campo))
      return evento.preventDefault();
    enCurso = inputType === 'insertLineBreak' ? null : target; // that one is Enter
  });
  // Whoever looks at another window in mid-word comes back to the same field. Firefox calls it changed meanwhile.
  lugar.addEventListener('change', () => {
    if (document.hasFocus()) enCurso = null;
  });
  lugar.addEventListener('focusout', ({ target }) => {
    if (document.activeElement !== target) enCurso = null;
  });
}
