// The build gives each file a second address, `/v/0eefdb58cb/js/login.js`, which has one content alone.
const VERSION = /^\/v\/[0-9a-f]{10}(?=\/)/;

export const tieneVersion = (camino: string): boolean => VERSION.test(camino);

/** Gives the path at which the file stands in its newest version. */
export const sinVersion = (camino: string): string => camino.replace(VERSION, '');
