// Which notices are news to whoever has the page open. A newer notice has a greater id.
import type { Aviso } from '../../runtime/datos/avisos';

/** Nobody reads more at once. */
const CABEN = 3;

/** The newest of what has come since, in the order in which it happened. */
export const novedades = (avisos: Aviso[], conocido: number): Aviso[] =>
  avisos
    .filter(({ id }) => Number(id) > conocido)
    .sort((uno, otro) => Number(uno.id) - Number(otro.id))
    .slice(-CABEN);
