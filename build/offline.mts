import { carpetaDe } from '../src/runtime/trabajador/carpeta';
import { type BuiltFile, builtFile, type Files, versioned } from './files.mts';
import { placeOf } from './refusals.mts';

/** As `precarga.ts` exports it. */
export interface Offline {
  PRECARGA: string[];
  SOLO_CON_RED: string[];
}

export const OFFLINE_SOURCE = 'src/runtime/trabajador/precarga.ts';
const WORKER = '/service-worker.js';

/** A page at the root of a folder is a file all the same. */
export const fileOf = (address: string) => (address.endsWith('/') ? `${address}index.html` : address);

/** An address of the site in a text, with its query. */
export const ADDRESS = /(?<=["'`(])(?:\/[\w.-]+)+\.\w+(?:\?v=\w+)?/g;
const known = new WeakMap<BuiltFile, string[]>();

function addressesIn(file: BuiltFile): string[] {
  const addresses = known.get(file) ?? Buffer.from(file.contents).toString().match(ADDRESS) ?? [];
  known.set(file, addresses);
  return addresses;
}

/** What these pages load, since their text names it, or the text of what they load. Gives how pages ask for each address. */
export function loadedBy(pages: string[], files: Files, isLeftOut: (address: string) => boolean): Map<string, string> {
  const found = new Map(pages.map((page) => [page, page]));
  for (const address of found.keys()) {
    const file = /\.(html|js|css)$/.test(fileOf(address)) && files.get(fileOf(address));
    for (const asked of file ? addressesIn(file) : []) {
      const named = asked.replace(/\?.*/, '');
      if (!files.has(named) || isLeftOut(named)) continue;
      if (asked === versioned(named, files)) found.set(named, asked);
      else if (!found.has(named)) found.set(named, named);
    }
  }
  return found;
}

/**
 * Tells the service worker what to keep for the days without a network, for each folder of pages: every file as pages ask
 * for it, so that what a page has just fetched comes from the browser's cache, under a name that changes with any of them.
 * Gives what is wrong with the list. `pages` are the addresses of all pages: what leads to another one doesn't load it.
 */
export function tellWorker(files: Files, { PRECARGA, SOLO_CON_RED }: Offline, pages: Set<string>): string[] {
  const leftOut = new Set<string>();
  const isLeftOut = (address: string) => {
    if (SOLO_CON_RED.includes(address)) leftOut.add(address);
    return leftOut.has(address) || pages.has(address) || address === WORKER;
  };
  const kept = [...new Set(PRECARGA.map(carpetaDe))].map((folder) => {
    const own = PRECARGA.filter((page) => carpetaDe(page) === folder);
    return { folder, loaded: loadedBy(own, files, isLeftOut) };
  });
  const versions = kept.flatMap(({ loaded }) =>
    [...loaded.keys()].map((address) => files.get(fileOf(address))?.version),
  );
  const direcciones = Object.fromEntries(kept.map(({ folder, loaded }) => [folder, [...loaded.values()]]));
  const told = JSON.stringify({ nombre: `tesmor-pwa-${builtFile(versions.join()).version}`, direcciones });
  files.set(WORKER, builtFile(`const SIN_RED=${told};${Buffer.from(files.get(WORKER)?.contents ?? '')}`));

  const place = (address: string) => `${placeOf(OFFLINE_SOURCE, `'${address}'`)}: ${address}`;
  return [
    ...PRECARGA.filter((address) => !pages.has(fileOf(address))).map(
      (address) => `${place(address)} is no page. Name pages only: the build adds what they load.`,
    ),
    ...SOLO_CON_RED.filter((address) => !leftOut.has(address)).map(
      (address) => `${place(address)} is loaded by no offline page, so it need not be left out.`,
    ),
  ];
}
