import { debounce } from '../../runtime/debounce';
import { escucharEventos } from '../../runtime/eventos';

/** Time in which two changes are one: an own change is also heard of as everybody's. */
const JUNTOS_MS = 250;

/** Shows what anybody changes in the timetable. Gives the function to call after an own change. */
export function enVivo(mostrarCambios: () => unknown): () => void {
  const mostrar = debounce(mostrarCambios, JUNTOS_MS);
  escucharEventos({ clases_updated: () => mostrar() }, { alVolver: mostrar });
  return mostrar;
}
