import { buildSync } from 'esbuild';

/** Makes a script that gives a page one of our modules, as a global object of this name. */
export const comoScript = (modulo: string, nombre: string) =>
  buildSync({ entryPoints: [modulo], bundle: true, format: 'iife', globalName: nombre, write: false }).outputFiles[0]
    ?.text;
