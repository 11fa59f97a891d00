// What opens by itself, though people came for something else: a tour, at most one in a visit, or the browser's question
// about notices. Never both on one page.

const CLAVE = 'tesmor_recorrido_de_la_visita';

/** Tells whether somebody has been shown round since they opened this tab or signed in. */
export const huboRecorrido = (): boolean => sessionStorage.getItem(CLAVE) !== null;

export const anotarRecorrido = (): void => sessionStorage.setItem(CLAVE, 'true');

/** Takes the page's one turn to open something by itself. False where something else has had it. */
export function tomarTurno(): boolean {
  if (window._tesmorTurnoTomado) return false;
  window._tesmorTurnoTomado = true;
  return true;
}

/** Height of the top panel, below which people read. */
const PANEL = 50;

/** Whether people have scrolled past a place, and read what stands below it. The top panel goes with them. */
function quedoAtras(lugar: Element): boolean {
  const { top, bottom } = lugar.getBoundingClientRect();
  return top < PANEL && bottom < innerHeight / 2 && !lugar.closest('.tesmor-top-panel');
}

/**
 * Gives the steps of a tour from where people are: without those about places that they have scrolled past, and none
 * where they would have to be moved to the first.
 */
export function desdeDondeEstan<Paso>(pasos: Paso[], lugarDe: (paso: Paso) => Element | undefined): Paso[] {
  const quedan = pasos.filter((paso) => {
    const lugar = lugarDe(paso);
    return !lugar || !quedoAtras(lugar);
  });
  const primero = quedan[0] && lugarDe(quedan[0]);
  return primero && primero.getBoundingClientRect().top > innerHeight - PANEL ? [] : quedan;
}
