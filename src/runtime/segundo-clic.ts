import { contarToques } from './contar-toques';

/**
 * Whether this is the second click of a double one. Many people press everything twice, and don't mean what the first
 * click has brought: a question, another row, the same button that by then takes back what it did.
 */
export const esSegundoClic = ({ detail }: UIEvent): boolean => detail > 1;

/** Answers only the first click of a double one, where the second would undo or repeat it. */
export const alPrimerClic =
  (hacer: () => unknown) =>
  (evento: UIEvent): void => {
    if (!esSegundoClic(evento)) hacer();
  };

/** Things that the next press closes again: menus, and cards that turn. */
const SE_CIERRA = ':is(a, button)[aria-expanded], summary, .tesmor-flip';
/** Things that open over the place that was pressed, or move there: a group of the menu closes the one before. */
const SE_ABRE =
  '.tesmor-sidepanel-overlay, .swal2-container, .tesmor-tour, #tesmor-chat-backdrop, #tesmor-chat-panel, .tesmor-toasts, dialog, .sidebar-nav a';

/** The tick that a press changes, also by its label. */
const casillaDe = (pulsado: Element): Element | null =>
  (pulsado.closest('label')?.control ?? pulsado).closest('[type="checkbox"]');

/**
 * Has Enter press a button once, however long it is held: it would also press what takes the button's place, or send the form
 * that it has opened.
 */
function atajarEnterSostenido(evento: KeyboardEvent): void {
  const { key, repeat, target } = evento;
  if (repeat && key === 'Enter' && target instanceof Element && target.closest('button, a, summary, input'))
    evento.preventDefault();
}

export function atajarSegundoClic(): void {
  contarToques();
  let anterior: Element | null = null;
  /** What the first click has ticked, by itself, its label or its row. */
  let casilla: Element | null = null;
  /** Whether what the first click hit is gone: another record stands in its place, or "Pausar" where "Iniciar" was. */
  const yaNoEsta = () => anterior !== null && (!anterior.isConnected || anterior.closest('.hidden') !== null);
  const acabaDeAbrirse = (pulsado: Element) => {
    const capa = pulsado.closest(SE_ABRE);
    return capa !== null && !capa.contains(anterior);
  };
  const esLaMismaCasilla = (pulsado: Element) => casilla !== null && casilla === casillaDe(pulsado);
  const sobra = (evento: MouseEvent) => {
    const pulsado = evento.target as Element;
    return (
      esSegundoClic(evento) &&
      (yaNoEsta() || pulsado.closest(SE_CIERRA) !== null || acabaDeAbrirse(pulsado) || esLaMismaCasilla(pulsado))
    );
  };
  const atajar = (evento: MouseEvent) => {
    if (!evento.detail) return; // by no hand: panels that open press their first tab
    if (sobra(evento)) {
      evento.preventDefault();
      evento.stopImmediatePropagation();
    }
    const pulsado = evento.target as Element;
    anterior = pulsado.closest('button, a') ?? pulsado; // who goes on pressing means what is there
    if (!esSegundoClic(evento)) casilla = casillaDe(pulsado);
  };
  document.addEventListener('click', atajar, true);
  // A press alone moves the keyboard's focus, and may open a phone's keyboard over the page.
  document.addEventListener('mousedown', (evento) => sobra(evento) && evento.preventDefault(), true);
  document.addEventListener('keydown', atajarEnterSostenido, true);
}

/** Time in which two presses are one to whoever makes them. */
export const DOBLE_MS = 500;
