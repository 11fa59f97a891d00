/**
 * Whether this is the second click of a double one. Many people press everything twice, and don't mean what the first
 * click has brought: a question, another row, the same button that now takes back what it did.
 */
export const esSegundoClic = ({ detail }: UIEvent): boolean => detail > 1;

/** Answers only the first click of a double one, where the second would undo or repeat it. */
export const alPrimerClic =
  (hacer: () => unknown) =>
  (evento: UIEvent): void => {
    if (!esSegundoClic(evento)) hacer();
  };

/** Things that the next press closes again: menus, and cards that turn. */
const SE_CIERRA = 'button[aria-expanded], summary, .tesmor-flip input';
/** Things that open over the place that was pressed. */
const SE_ABRE = '.tesmor-sidepanel-overlay, .swal2-container';

export function atajarSegundoClic(): void {
  let anterior: Element | null = null;
  /** Whether what the first click hit is gone: another record stands in its place, or "Pausar" where "Iniciar" was. */
  const yaNoEsta = () => anterior !== null && (!anterior.isConnected || anterior.closest('.hidden') !== null);
  const acabaDeAbrirse = (pulsado: Element) => {
    const capa = pulsado.closest(SE_ABRE);
    return capa !== null && !capa.contains(anterior);
  };
  const atajar = (evento: MouseEvent) => {
    const { target } = evento;
    if (!(target instanceof Element)) return;
    const sobra = esSegundoClic(evento) && (yaNoEsta() || target.closest(SE_CIERRA) || acabaDeAbrirse(target));
    anterior = target.closest('button, a') ?? target; // who goes on pressing means what is there
    if (!sobra) return;
    evento.preventDefault();
    evento.stopImmediatePropagation();
  };
  document.addEventListener('click', atajar, true);
  // A press alone puts the keyboard's focus into a field, and opens a phone's keyboard over the page.
  document.addEventListener(
    'mousedown',
    (evento) => esSegundoClic(evento) && yaNoEsta() && evento.preventDefault(),
    true,
  );
}

/** Time in which two presses are one to whoever makes them. */
const DOBLE_MS = 500;

/**
 * Keeps the Enter that has brought a question from answering it: held down it goes on, and barcode readers send a second one.
 */
export async function sinSegundoEnter<Dato>(pregunta: Promise<Dato>): Promise<Dato> {
  const hasta = performance.now() + DOBLE_MS;
  const atajar = (evento: KeyboardEvent) => {
    if (evento.key !== 'Enter' || (!evento.repeat && performance.now() > hasta)) return;
    evento.preventDefault();
    evento.stopImmediatePropagation();
  };
  document.addEventListener('keydown', atajar, true);
  return pregunta.finally(() => document.removeEventListener('keydown', atajar, true));
}
