// Writes a report's spreadsheet beside the page.
import { escribirHoja } from '../../../runtime/hoja-escrita';
import type { HojaPorEscribir } from './hoja';

declare function importScripts(direccion: string): void;

/** Kits are looked up on the window. */
Object.assign(globalThis, { window: globalThis });
importScripts('/kits/xlsx.js');

addEventListener('message', ({ data: { hoja, institucion } }: MessageEvent<HojaPorEscribir>) => {
  escribirHoja(hoja, institucion).then((bytes) => postMessage(bytes), reportError);
});
