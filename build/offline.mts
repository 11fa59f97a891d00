import { builtFile, type Files, versioned } from './files.mts';

const WORKER = '/service-worker.js';

/** A page at the root of a folder is a file all the same. */
const fileOf = (address: string) => (address.endsWith('/') ? `${address}index.html` : address);

/**
 * Tells the service worker what to keep for the days without a network: every file as pages ask for it, so that what a
 * page has just fetched comes from the browser's cache, under a name that changes with any of them.
 */
export function tellWorker(files: Files, precache: string[]): void {
  const worker = files.get(WORKER);
  if (!worker) return;
  const addresses = precache.map((address) => (/\.(js|css|svg)$/.test(address) ? versioned(address, files) : address));
  const { version } = builtFile(precache.map((address) => files.get(fileOf(address))?.version).join());
  const kept = JSON.stringify({ nombre: `tesmor-pwa-${version}`, direcciones: addresses });
  files.set(WORKER, builtFile(`const SIN_RED=${kept};${Buffer.from(worker.contents)}`));
}
