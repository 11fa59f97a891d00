// Writes a report's spreadsheet beside the page, which goes on answering.
import { escribirHoja, type Hoja } from '../../../runtime/hoja-escrita';

declare function importScripts(direccion: string): void;

/** Makes up for the missing window, on which kits are looked up. */
Object.assign(globalThis, { window: globalThis });
importScripts('/kits/xlsx.js');

addEventListener('message', ({ data }: MessageEvent<Hoja>) => {
  escribirHoja(data).then((bytes) => postMessage(bytes), reportError);
});
