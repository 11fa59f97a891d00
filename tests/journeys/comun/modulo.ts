import { buildSync } from 'esbuild';

/** A script that gives a page what one of our modules exports, under a name, for journeys ahead of their screen. */
export const comoScript = (modulo: string, nombre: string) =>
  buildSync({ entryPoints: [modulo], bundle: true, format: 'iife', globalName: nombre, write: false }).outputFiles[0]
    ?.text;
