/** How far the keys scroll that people read on with. A page's step leaves some lines in sight. */
const PASOS: Record<string, (caja: Element) => ScrollToOptions> = {
  ArrowDown: () => ({ top: 40 }),
  ArrowUp: () => ({ top: -40 }),
  ArrowRight: () => ({ left: 40 }),
  ArrowLeft: () => ({ left: -40 }),
  PageDown: ({ clientHeight }) => ({ top: clientHeight * 0.85 }),
  PageUp: ({ clientHeight }) => ({ top: clientHeight * -0.85 }),
  End: ({ scrollHeight }) => ({ top: scrollHeight }),
  Home: ({ scrollHeight }) => ({ top: -scrollHeight }),
};

/** Whether the browser would scroll this with a key: the page only where no dialog covers it. */
const seDesplaza = (caja: Element, desde: Element) =>
  caja === document.scrollingElement
    ? !desde.closest('[aria-modal="true"]')
    : /auto|scroll/.test(getComputedStyle(caja).overflow);

/** Scrolls the innermost thing around an element that can go further this way. */
function desplazar(desde: Element, paso: (typeof PASOS)[string]): void {
  for (let caja = desde.parentElement; caja; caja = caja.parentElement) {
    const { scrollTop, scrollLeft } = caja;
    if (seDesplaza(caja, desde)) caja.scrollBy({ ...paso(caja), behavior: 'instant' });
    if (caja.scrollTop !== scrollTop || caja.scrollLeft !== scrollLeft) return;
  }
}

/**
 * Keeps arrows and the like from choosing in a closed list, or among radio buttons, after a press of mouse or finger: who
 * presses them wants the page to go on. Tab gives them back to whoever works by keys.
 */
export function leerConLasTeclas(): void {
  let conLaMano = false;
  addEventListener(
    'pointerdown',
    () => {
      conLaMano = true;
    },
    true,
  );
  addEventListener(
    'keydown',
    (evento) => {
      const { key, altKey, target } = evento;
      if (key === 'Tab') conLaMano = false;
      const paso = PASOS[key];
      if (!conLaMano || !paso || altKey || !(target instanceof Element) || !target.matches('select, [type="radio"]'))
        return;
      evento.preventDefault();
      desplazar(target, paso);
    },
    true,
  );
}

/** Has those keys open a list that acts at once: closed, it would act at each of them. For `keydown`. */
export function abrirAntesDeElegir(evento: KeyboardEvent): void {
  const { key, altKey, target } = evento;
  if (evento.defaultPrevented || altKey || !(key in PASOS)) return;
  if (!(target instanceof HTMLSelectElement) || !target.showPicker) return;
  evento.preventDefault();
  target.showPicker();
}
