/** Gives the first folder of a path: `/profesor/` is one portal, `/tutor/` another, and the root belongs to all. */
export const carpetaDe = (camino: string): string => camino.slice(0, camino.indexOf('/', 1) + 1) || '/';
