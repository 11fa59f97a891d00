/** Of each letter, for whoever reads slowly. */
const LETRA_MS = 60;

/** How long a text stands that goes away by itself: `alMenos`, and longer where there is more to read. */
export const tiempoDeLectura = (texto: string | null, alMenos: number): number =>
  Math.max(alMenos, (texto?.trim().length ?? 0) * LETRA_MS);
