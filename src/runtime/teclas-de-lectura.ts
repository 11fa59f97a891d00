/** The keys that people read on with, and how much of what they see each one scrolls. */
const PASOS: Record<string, number> = {
  ArrowDown: 0.07,
  ArrowUp: -0.07,
  ArrowRight: 0,
  ArrowLeft: 0,
  PageDown: 0.85,
  PageUp: -0.85,
  End: 1e6,
  Home: -1e6,
};

/** Scrolls the innermost thing around an element that can go further: the page only where no dialog covers it. */
function desplazar(desde: Element, paso: number): void {
  for (let caja = desde.parentElement; caja; caja = caja.parentElement) {
    const { scrollTop, clientHeight } = caja;
    const seDesplaza =
      caja === document.scrollingElement
        ? !desde.closest('[aria-modal="true"]')
        : /auto|scroll/.test(getComputedStyle(caja).overflowY);
    if (seDesplaza) caja.scrollBy({ top: paso * clientHeight, behavior: 'instant' });
    if (caja.scrollTop !== scrollTop) return;
  }
}

/**
 * Keeps arrows and the like from choosing in a closed list, or among radio buttons, after a press of mouse or finger: who
 * presses them wants the page to go on. They choose for whoever works by keys: after Tab, after a screen reader's press, and
 * in a list that lacks a choice and to which the page itself has led. For them they open a list that acts at once, one with
 * `data-actua`: closed, it would act at each of them. Questions, and the focus where a row has gone, go by `_tesmorMano`, too.
 */
export function leerConLasTeclas(): void {
  let pulsado: Node | null = null;
  const alPulsar = ({ buttons, detail, target }: MouseEvent) => {
    pulsado = target as Node;
    // A screen reader's press has no button in Firefox, and in Chromium it counts as no click.
    window._tesmorSinTeclas = buttons > 0 && detail > 0;
    window._tesmorMano = window._tesmorSinTeclas ? 'pulsa' : undefined;
  };
  const alElegir = ({ target }: Event) => {
    // The page doesn't hear the keys that choose from an open list, or a file.
    if (target instanceof Element && target.matches('select, [type="file"]')) window._tesmorSinTeclas = false;
  };
  const alTeclear = (evento: KeyboardEvent) => {
    window._tesmorSinTeclas = false;
    const { key, altKey, target } = evento;
    if (!(target instanceof Element)) return;
    if (key === 'Tab' || (target !== pulsado && target.matches('select:invalid'))) window._tesmorMano = undefined;
    const pregunta = target.closest('.swal2-popup'); // keys answer it, unless the mouse has been there
    const conLaMano = window._tesmorMano && (!pregunta || pregunta.contains(pulsado));
    // Enter in a tick sends its form. The space bar, pressed to read on, would answer what the tick asks.
    const enUnCampo = target.matches(key === 'Enter' ? 'input, :read-write' : ':read-write');
    if (conLaMano) window._tesmorMano = enUnCampo ? 'pulsa' : 'lee';
    const paso = PASOS[key];
    if (paso === undefined || altKey || !target.matches(conLaMano ? 'select, [type="radio"]' : '[data-actua]')) return;
    if (conLaMano) desplazar(target, paso);
    else if ('showPicker' in target) (target as HTMLSelectElement).showPicker();
    else return;
    evento.preventDefault();
  };
  addEventListener('mousedown', alPulsar, true);
  addEventListener('change', alElegir, true);
  addEventListener('keydown', alTeclear, true);
}
