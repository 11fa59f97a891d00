import { botonPorId } from '../../runtime/elementos';
import type { Modo } from './textos-modos';

export const MODOS: readonly Modo[] = ['personal', 'tutor', 'alumno'];

/** Shows which of the role buttons is chosen. */
export function marcarModo(modo: Modo): void {
  for (const uno of MODOS) {
    botonPorId(`mode-${uno}`).classList.toggle('active', uno === modo);
    botonPorId(`mode-${uno}`).setAttribute('aria-pressed', String(uno === modo));
  }
  botonPorId('mode-tutor').classList.toggle('tutor-active', modo === 'tutor');
}
