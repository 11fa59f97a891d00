// Follows the teacher's finger on the list: no row may move from under it.

/** A finger that stays down longer presses nothing: it scrolls or selects. */
const PULSACION_MS = 700;
/** After this time without a touch the hand rests. */
const REPOSO_MS = 3000;

let ultimoToque = Number.NEGATIVE_INFINITY;
let pulsa = false;

export const msDesdeElToque = (): number => performance.now() - ultimoToque;

/** Tells whether a finger is down that will press the row under it. */
export const estaPulsando = (): boolean => pulsa && msDesdeElToque() < PULSACION_MS;

/** Gives the time until the hand rests. */
export const msHastaElReposo = (): number => Math.max(0, REPOSO_MS - msDesdeElToque());

export function seguirMano(lista: HTMLElement): void {
  lista.addEventListener('pointerdown', () => {
    ultimoToque = performance.now();
    pulsa = true;
  });
  lista.addEventListener('keydown', () => {
    ultimoToque = performance.now();
  });
  for (const fin of ['click', 'pointercancel'])
    lista.addEventListener(fin, () => {
      pulsa = false;
    });
}
