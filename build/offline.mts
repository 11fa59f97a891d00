import { carpetaDe } from '../src/runtime/trabajador/carpeta';
import { type BuiltFile, builtFile, type Files, inVersion, newest, versioned } from './files.mts';
import { lightAddress } from './lent.mts';
import { placeOf } from './refusals.mts';

/** The exports of `precarga.ts`. */
export interface Offline {
  PRECARGA: string[];
  SOLO_CON_RED: string[];
}

export const OFFLINE_SOURCE = 'src/runtime/trabajador/precarga.ts';
const WORKER = '/service-worker.js';

/** Gives the file behind an address: for a folder that is its `index.html`. */
export const fileOf = (address: string) => (address.endsWith('/') ? `${address}index.html` : address);

/** Finds the site's addresses in a text, each as it is asked for. */
export const ADDRESS = /(?<=["'`(])(?:\/[\w.-]+)+\.\w+(?:\?v=\w+)?/g;
const known = new WeakMap<BuiltFile, string[]>();

function addressesIn(file: BuiltFile): string[] {
  const addresses = known.get(file) ?? Buffer.from(file.contents).toString().match(ADDRESS) ?? [];
  known.set(file, addresses);
  return addresses;
}

/** Follows the addresses in the pages' texts, and in the texts found there. Gives how pages ask for each. */
export function loadedBy(pages: string[], files: Files, isLeftOut: (address: string) => boolean): Map<string, string> {
  const found = new Map(pages.map((page) => [page, page]));
  for (const address of found.keys()) {
    const file = /\.(html|js|css)$/.test(fileOf(address)) && files.get(fileOf(address));
    for (const asked of file ? addressesIn(file) : []) {
      const named = newest(asked);
      if (!files.has(named) || isLeftOut(named)) continue;
      const isPage = named.endsWith('.html'); // the worker keeps one copy for every query
      if (asked === versioned(named, files) || !found.has(named)) found.set(named, isPage ? named : asked);
    }
  }
  return found;
}

/** Tells a script that others bring where it is missing. It never is: the folder's pages have its light form. */
const isNeverMissing = (address: string, loaded: Map<string, string>) =>
  address.endsWith('.js') && loaded.has(lightAddress(address)) && loaded.get(address) === address;

/** Gives the files that pages, scripts and styles ask for in one version, each at that address. */
const versionsIn = (files: Files): Files =>
  new Map(
    [...files]
      .filter(([address]) => /\.(html|js|css)$/.test(address) && address === newest(address))
      .flatMap(([, file]) => addressesIn(file))
      .flatMap((asked) => {
        const file = files.get(asked) ?? files.get(newest(asked));
        const isThere = file && (files.has(asked) || asked === inVersion(newest(asked), file.version));
        return isThere && asked !== newest(asked) ? [[asked, file] as const] : [];
      }),
  );

const partsOf = (files: Files) => [...files].filter(([address]) => /^\/(v|velmar\/assets)\//.test(address));

/**
 * Puts each file also where pages ask for its version. Those of the build before stay: its pages may be open, and have yet
 * to ask for some of their parts. Where the site is served, those of all builds do.
 */
export const withVersions = (files: Files, before: Files, isServed = false): Files =>
  new Map([...(isServed ? partsOf(before) : versionsIn(before)), ...versionsIn(files), ...files]);

/**
 * Tells the service worker which files to keep for days without a network, for each folder of pages. They are listed as
 * pages ask for them, so that the browser's cache gives those that a page has just fetched; the list's name changes
 * with any of them. Gives complaints about `precarga.ts`. `pages` are the addresses of all pages: a link to one doesn't
 * load it.
 */
export function tellWorker(files: Files, { PRECARGA, SOLO_CON_RED }: Offline, pages: Set<string>): string[] {
  const leftOut = new Set<string>();
  const isLeftOut = (address: string) => {
    if (SOLO_CON_RED.includes(address)) leftOut.add(address);
    return leftOut.has(address) || pages.has(address) || address === WORKER;
  };
  const kept = [...new Set(PRECARGA.map(carpetaDe))].map((folder) => {
    const own = PRECARGA.filter((page) => carpetaDe(page) === folder);
    const loaded = loadedBy(own, files, isLeftOut);
    return { folder, loaded: new Map([...loaded].filter(([address]) => !isNeverMissing(address, loaded))) };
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
