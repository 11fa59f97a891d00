// Follows the teacher's hand on the roll: no row may move from under it, and the next student comes to where the finger is.
// Other lists go by `runtime/listas/mano`, for which a press elsewhere ends the work. Here it doesn't: behind a dialog about
// a student, too, the rows stay until the hand has rested.
import { REPOSO_MS } from '../../../runtime/listas/mano';

/** A finger that stays down longer presses nothing: it scrolls or selects. */
const PULSACION_MS = 700;
/** So long after a tap another one may be its second half. */
export const DOBLE_TOQUE_MS = 500;
/** How far from the first half the second one may come down. */
const DEDO_PX = 24;

let ultimoToque = Number.NEGATIVE_INFINITY;
let pulsa = false;
let alturaDelDedo: number | undefined;
let primeraMitad = Number.NEGATIVE_INFINITY;

export const msDesdeElToque = (): number => performance.now() - ultimoToque;

/** Tells whether a finger is down that will press the row under it. */
export const estaPulsando = (): boolean => pulsa && msDesdeElToque() < PULSACION_MS;

/** Gives the time until the hand rests. */
export const msHastaElReposo = (): number => Math.max(0, REPOSO_MS - msDesdeElToque());

/** Gives how far up on the screen the finger has pressed last. Who presses keys has none there. */
export const dondeEstaElDedo = (): number | undefined => alturaDelDedo;

/** Tells whether the last tap was the second half of a double one. */
export const esSegundaMitad = (): boolean => primeraMitad < ultimoToque;

export function seguirMano(lista: HTMLElement): void {
  const bajar = ({ clientY }: PointerEvent) => {
    ultimoToque = performance.now();
    const sigueAhi = Math.abs(clientY - (alturaDelDedo ?? 0)) < DEDO_PX;
    if (!sigueAhi || ultimoToque - primeraMitad > DOBLE_TOQUE_MS) primeraMitad = ultimoToque;
    pulsa = true;
    alturaDelDedo = clientY;
  };
  lista.addEventListener('pointerdown', bajar, true);
  lista.addEventListener('keydown', () => {
    ultimoToque = performance.now();
    alturaDelDedo = undefined;
  });
  const levantar = () => {
    pulsa = false;
  };
  for (const fin of ['click', 'pointercancel']) lista.addEventListener(fin, levantar, true);
}
