// Picks the notices that are news to whoever has the page open. A newer notice has a greater id.
import type { Aviso } from '../../runtime/datos/avisos';

/** Most notices that are shown at once: nobody reads more. */
const CABEN = 3;

/** Gives the newest notices since `conocido`, in the order in which they happened. */
export const novedades = (avisos: Aviso[], conocido: number): Aviso[] =>
  avisos
    .filter(({ id }) => Number(id) > conocido)
    .sort((uno, otro) => Number(uno.id) - Number(otro.id))
    .slice(-CABEN);
