// Where the teacher's hand is: no row may move from under it.

/** A finger that stays longer scrolls or selects, and presses nothing. */
const PULSACION_MS = 700;
/** On its way from one student to the next a hand rests for less than this. */
const REPOSO_MS = 3000;

let ultimoToque = Number.NEGATIVE_INFINITY;
let pulsa = false;

/** A finger is down, and will press what it was put on. */
export const estaPulsando = (): boolean => pulsa && Date.now() - ultimoToque < PULSACION_MS;

/** How long it takes until the hand rests. */
export const msHastaElReposo = (): number => Math.max(0, ultimoToque + REPOSO_MS - Date.now());

export function seguirMano(lista: HTMLElement): void {
  lista.addEventListener('pointerdown', () => {
    ultimoToque = Date.now();
    pulsa = true;
  });
  for (const fin of ['click', 'pointercancel'])
    lista.addEventListener(fin, () => {
      pulsa = false;
    });
}
