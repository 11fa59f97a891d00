// Knows for whom a press was meant: the student who stood there when the teacher's eyes chose the place.

/** So long after the eyes the finger comes down. */
const DEL_OJO_AL_DEDO_MS = 500;

interface Lugar {
  fila: HTMLElement;
  top: number;
  bottom: number;
}

/** Where the rows stood on the screen, and until when. */
let vistas: { hasta: number; lugares: Lugar[] }[] = [];

const esReciente = ({ hasta }: { hasta: number }) => performance.now() - hasta < DEL_OJO_AL_DEDO_MS;

/** Remembers where these rows stand, just before they move. */
export function recordarLugares(filas: readonly HTMLElement[]): void {
  const lugares = filas.map((fila) => {
    const { top, bottom } = fila.getBoundingClientRect();
    return { fila, top, bottom };
  });
  vistas = [...vistas.filter(esReciente), { hasta: performance.now(), lugares }];
}

/** Gives who stood at this height of the screen when her eyes chose it, if rows have moved since. */
export const quienEstabaEn = (altura: number): Lugar | undefined =>
  vistas.find(esReciente)?.lugares.find(({ top, bottom }) => top <= altura && altura < bottom);
