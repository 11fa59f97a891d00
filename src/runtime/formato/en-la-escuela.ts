declare global {
  interface Window {
    /** Milliseconds by which the school's clock is ahead of this device's, by `sesion/hora-de-la-escuela`. */
    _tesmorDesvio?: number;
    /** The part of it by which this device's clock is behind the server's; the rest is the time zone's. */
    _tesmorAtraso?: number;
  }
}

/**
 * Gives a date that reads here as the school's clock does now, or did at that moment of this device's clock: both may
 * be wrong here, clock and time zone. It is for people; what is sent or kept as a moment comes from `Date.now()`.
 */
export const enLaEscuela = (momento = Date.now()): Date => new Date(momento + (globalThis.window?._tesmorDesvio ?? 0));

const atraso = () => globalThis.window?._tesmorAtraso ?? 0;

/** Gives a date that reads here as the school's clock did at a moment that the server names. */
export const segunElServidor = (momento: number): Date => enLaEscuela(momento - atraso());

/** Gives a moment of this device's clock by the server's, in milliseconds. */
export const ahoraEnElServidor = (momento = Date.now()): number => momento + atraso();

/** Gives a moment of this device's clock as servers write it, by theirs: "2026-10-13T16:20:00.000Z". */
export const ahoraEscrito = (momento?: number): string => new Date(ahoraEnElServidor(momento)).toISOString();
