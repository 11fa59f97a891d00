/** Tells whether a field holds what the page itself suggests. */
export const esSugerencia = ({ type, value, defaultValue }: HTMLInputElement): boolean =>
  ['text', 'number'].includes(type) && value !== '' && value === defaultValue;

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
    const { target, button } = evento;
    if (button !== 0 || !cedeAhora(target)) return;
    const elegir = () => {
      target.select();
      enCurso = target;
    };
    // The press may be on one of the small arrows that a number has for the mouse.
    if (target.type === 'number' && !matchMedia('(pointer: coarse)').matches)
      return target.addEventListener('click', elegir, { once: true });
    // Else the browser drops the selection, some of them only after the click. Nor need the field stay under the mouse.
    evento.preventDefault();
    target.focus({ preventScroll: true });
    elegir();
    // At the release, too: the browser drops it there where an earlier press had fallen on selected text.
    document.addEventListener('mouseup', (suelta) => suelta.preventDefault(), { once: true });
  });
  lugar.addEventListener('beforeinput', ({ target, inputType }) => {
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
