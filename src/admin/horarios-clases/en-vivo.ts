import { debounce } from '../../runtime/debounce';
import { escucharEventos } from '../../runtime/eventos';

/** Time within which two changes count as one: the page hears of its own changes twice. */
const JUNTOS_MS = 250;

/** Shows what anybody changes in the timetable. Gives the function to call after an own change, which waits for that. */
export function enVivo(mostrarCambios: () => unknown): () => Promise<void> {
  let esperan: (() => void)[] = [];
  const mostrar = debounce(() => {
    mostrarCambios();
    for (const seguir of esperan) seguir();
    esperan = [];
  }, JUNTOS_MS);
  escucharEventos({ clases_updated: () => mostrar() }, { alVolver: mostrar });
  return () =>
    new Promise((seguir) => {
      esperan.push(seguir);
      mostrar();
    });
}
