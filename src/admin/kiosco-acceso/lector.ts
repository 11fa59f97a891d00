// The USB reader types each code as a keyboard would, and ends it with Enter. The whole page listens.

import { comoSeLeyo } from '../../runtime/codigo-tecleado';

/** Longest pause within a code. After a longer one another code begins. */
const PAUSA_MS = 600;
/** Time after which no further key of a reader comes. */
const ENTRE_TECLAS_MS = 100;

const enUnCampo = ({ target }: Event) => target instanceof HTMLInputElement;

const esAtajoDelNavegador = ({ ctrlKey, altKey, metaKey }: KeyboardEvent) => metaKey || (ctrlKey && !altKey);

/**
 * Hands over every code that is read from now on, and gives those that were read before the page could listen. A code
 * may hold the letter F: only one that comes alone was pressed by a person.
 */
export function escucharTeclas(alLeer: (codigo: string) => void, alPulsarF: () => void): string[] {
  const tempranos: string[] = [];
  let entregar = (leido: string): unknown => tempranos.push(leido);
  let codigo = '';
  let ultimaTecla = Number.NEGATIVE_INFINITY;
  let quizaSola: number | undefined;

  const atenderTecla = (evento: KeyboardEvent) => {
    const { key, altKey, timeStamp } = evento;
    const esEnter = key === 'Enter';
    if (enUnCampo(evento) || esAtajoDelNavegador(evento) || (!esEnter && key.length !== 1)) return;
    clearTimeout(quizaSola);
    const empieza = timeStamp - ultimaTecla > PAUSA_MS;
    ultimaTecla = timeStamp;
    if (empieza) codigo = '';
    // Else a code could press a button, scroll, or open the browser's search.
    if (!esEnter || !empieza) evento.preventDefault();

    if (esEnter) {
      const leido = codigo.trim();
      codigo = '';
      if (leido) entregar(comoSeLeyo(leido));
      return;
    }
    codigo += key;
    if (empieza && !altKey && key.toLowerCase() === 'f')
      quizaSola = window.setTimeout(() => {
        codigo = '';
        alPulsarF();
      }, ENTRE_TECLAS_MS);
  };
  window._tesmorTeclas?.forEach(atenderTecla);
  window._tesmorTeclas = undefined;
  entregar = alLeer;
  document.addEventListener('keydown', atenderTecla, true); // an open dialog keeps its keys to itself
  // A button that was clicked would keep the focus, and the reader's next Enter would press it again.
  document.addEventListener('mousedown', (evento) => enUnCampo(evento) || evento.preventDefault());
  return tempranos;
}
