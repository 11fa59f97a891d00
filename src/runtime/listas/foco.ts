import { pasarFoco } from '../dialogos/foco';

const CONTROLES = 'a[href], button, input, select, textarea, summary';

/**
 * Draws a list anew under somebody's hands. A row that moves or goes would take the keyboard with it: the focus stays
 * on its control, else goes to the one that took its place.
 */
export function conservarFoco(lugar: HTMLElement, dibujar: () => void): void {
  const actual = document.activeElement as HTMLElement;
  const controles = () => [...lugar.querySelectorAll<HTMLElement>(CONTROLES)];
  const puesto = lugar.contains(actual) ? controles().indexOf(actual) : -1;
  dibujar();
  if (puesto < 0 || document.activeElement === actual) return;
  const quedan = controles();
  if (quedan.includes(actual)) actual.focus({ preventScroll: true });
  else pasarFoco(quedan[Math.min(puesto, quedan.length - 1)], { preventScroll: true });
}
