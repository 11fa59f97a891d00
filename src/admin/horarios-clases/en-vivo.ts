import { debounce } from '../../runtime/debounce';
import { escucharEventos } from '../../runtime/eventos';

/** An own change is also heard of as everybody's: in so many milliseconds both are one. */
const JUNTOS_MS = 250;

/** Shows what anybody changes in the timetable. Gives what is called after an own change. */
export function enVivo(mostrarCambios: () => unknown): () => void {
  const mostrar = debounce(mostrarCambios, JUNTOS_MS);
  escucharEventos({ clases_updated: () => mostrar() }, { alVolver: mostrar });
  return mostrar;
}
