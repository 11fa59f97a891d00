// Writes a report's spreadsheet beside the page, which goes on answering.
import { escribirHoja } from '../../../runtime/hoja-escrita';
import type { HojaPorEscribir } from './hoja';

declare function importScripts(direccion: string): void;

/** Makes up for the missing window, on which kits are looked up. */
Object.assign(globalThis, { window: globalThis });
importScripts('/kits/xlsx.js');

addEventListener('message', ({ data: { hoja, institucion } }: MessageEvent<HojaPorEscribir>) => {
  escribirHoja(hoja, institucion).then((bytes) => postMessage(bytes), reportError);
});
