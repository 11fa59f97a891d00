/**
 * Many people press everything twice. The second click is not meant for what the first has brought: a question, another
 * row in the place of one that is gone, the same button that now takes back what it did.
 */
export const esSegundoClic = ({ detail }: UIEvent): boolean => detail > 1;

/** What the next press closes again: menus, cards that turn, and questions by a press beside them. */
const SE_CIERRA = 'button[aria-expanded], summary, .tesmor-flip input, .swal2-container';

export function atajarSegundoClic(): void {
  const atajar = (evento: MouseEvent) => {
    if (!esSegundoClic(evento) || !(evento.target instanceof Element) || !evento.target.closest(SE_CIERRA)) return;
    evento.preventDefault();
    evento.stopImmediatePropagation();
  };
  document.addEventListener('click', atajar, true);
}
