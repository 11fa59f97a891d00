/** Time for each letter, for whoever reads slowly. */
const LETRA_MS = 60;

/** Gives how long a passing text stands: `alMenos` milliseconds, and longer where there is more to read. */
export const tiempoDeLectura = (texto: string | null, alMenos: number): number =>
  Math.max(alMenos, (texto?.trim().length ?? 0) * LETRA_MS);
