declare global {
  interface Window {
    /** Milliseconds by which the school's clock reads later than this device's. `sesion/hora-de-la-escuela` finds them out. */
    _tesmorDesvio?: number;
  }
}

/**
 * Gives a date that reads here as the school's clock does now, or did at that moment of this device's clock: both may
 * be wrong here, clock and time zone. It is for people; what is sent or kept as a moment comes from `Date.now()`.
 */
export const enLaEscuela = (momento = Date.now()): Date => new Date(momento + (globalThis.window?._tesmorDesvio ?? 0));
