import { debounce } from '../../runtime/debounce';
import { escucharEventos } from '../../runtime/eventos';

/** Time within which two changes count as one: the page hears of its own changes twice. */
const JUNTOS_MS = 250;

/** Shows what anybody changes in the timetable. Gives the function to call after an own change. */
export function enVivo(mostrarCambios: () => unknown): () => void {
  const mostrar = debounce(mostrarCambios, JUNTOS_MS);
  escucharEventos({ clases_updated: () => mostrar() }, { alVolver: mostrar });
  return mostrar;
}
