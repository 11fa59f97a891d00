import { basename, extname } from 'node:path';
import { builtFile, type Files, newest } from './files.mts';
import { ADDRESS, loadedBy } from './offline.mts';

const FOLDER = '/velmar/';
const WORKER = `${FOLDER}service-worker.js`;

const isText = (address: string) => /\.(html|js|css)$/.test(address);

/**
 * Makes a folder's pages work wherever the folder stands, also at the root of a host of its own: what they load comes to
 * `./assets/`, under a name that changes with it and with all that it loads in turn. The folder's worker, which finds
 * files by their path, is told those names.
 */
export function standAlone(files: Files, pages: Set<string>): void {
  const isLeftAsWritten = (address: string) => pages.has(address) || address.endsWith('/service-worker.js');
  const versionOf = (address: string) =>
    builtFile([...loadedBy([address], files, isLeftAsWritten).keys()].map((one) => files.get(one)?.version).join())
      .version;
  const placeOf = (address: string) => {
    const isThere = address.startsWith(FOLDER) && (pages.has(address) || !isText(address));
    if (isThere) return address.slice(FOLDER.length);
    const extension = extname(address);
    return `assets/${basename(address, extension)}-${versionOf(address)}${extension}`;
  };
  const ownPages = [...pages].filter((page) => page.startsWith(FOLDER));
  const places = new Map(
    [...loadedBy(ownPages, files, isLeftAsWritten).keys()].map((address) => [address, placeOf(address)]),
  );

  const moved: Files = new Map();
  for (const [address, place] of places) {
    const fromHere = (asked: string) => {
      const target = places.get(newest(asked));
      if (!target) return asked;
      return address.endsWith('.css') ? `../${target}` : `./${target}`;
    };
    const { contents } = files.get(address) ?? builtFile('');
    const text = () =>
      Buffer.from(contents)
        .toString()
        .replace(ADDRESS, fromHere)
        .replace(`sourceMappingURL=${FOLDER}`, 'sourceMappingURL=../');
    moved.set(`${FOLDER}${place}`, isText(address) ? builtFile(text()) : builtFile(contents));
    if (address.startsWith(FOLDER)) files.delete(address);
  }
  for (const [address, file] of moved) files.set(address, file);

  const built = JSON.stringify({
    version: builtFile([...moved.values()].map(({ version }) => version).join()).version,
    assets: [...places.values()].filter((place) => place.startsWith('assets/')).map((place) => `./${place}`),
  });
  files.set(WORKER, builtFile(`const BUILT=${built};${Buffer.from(files.get(WORKER)?.contents ?? '')}`));
}
