// A focus trap: the Tab key stays inside the open dialog, since the page behind can be neither seen nor pressed.
const ALCANZABLE = 'a[href], button, input, select, textarea, summary, [tabindex]';

export const seVe = (elemento: Element): boolean => elemento.getClientRects().length > 0;

export const seAlcanza = (elemento: Element): boolean =>
  !elemento.matches(':disabled, [type="hidden"], [tabindex="-1"]') && seVe(elemento);

/** Lists what the Tab key may reach after an element, now or later: some of it may be hidden. */
export const losQueSiguen = (elemento: Element): HTMLElement[] =>
  [...document.querySelectorAll<HTMLElement>(ALCANZABLE)].filter(
    (otro) => elemento.compareDocumentPosition(otro) & Node.DOCUMENT_POSITION_FOLLOWING,
  );

const dialogoDeArriba = () => [...document.querySelectorAll('[aria-modal="true"]')].filter(seVe).at(-1);

/** The focus trap's answer to the Tab key. The dialog kit has one of its own. */
export function retenerFoco(evento: KeyboardEvent): void {
  if (evento.key !== 'Tab' || evento.defaultPrevented) return;
  const dialogo = dialogoDeArriba();
  if (!dialogo || dialogo.closest('.swal2-container')) return;
  const paradas = [...dialogo.querySelectorAll<HTMLElement>(ALCANZABLE)].filter(seAlcanza);
  const { DOCUMENT_POSITION_PRECEDING: antes, DOCUMENT_POSITION_FOLLOWING: despues } = Node;
  const [adelante, entrada] = evento.shiftKey ? [antes, paradas.at(-1)] : [despues, paradas[0]];
  const actual = document.activeElement ?? dialogo;
  const sigueOtra = paradas.some((una) => actual.compareDocumentPosition(una) & adelante);
  if (dialogo.contains(actual) && sigueOtra) return;
  evento.preventDefault();
  entrada?.focus();
}

/** Buttons that take something away, by their icon: no focus goes there that nobody has asked for. */
const BORRA = ':has([href$=delete], [href$=link_off])';

/**
 * Gives the focus on to what follows a control that has gone. It stops at the row or notice before a deletion, and after
 * a press of the mouse before all but text: the next key may be meant for the page, or for what stood there.
 */
export function pasarFoco(control: HTMLElement | undefined, opciones?: FocusOptions): void {
  const peligro = window._tesmorMano ? ':not(:read-write)' : BORRA;
  const fila = control?.matches(peligro) && control.closest<HTMLElement>('tr, li, article, .tesmor-notice');
  if (fila) fila.tabIndex = -1;
  (fila || control)?.focus(opciones);
}
