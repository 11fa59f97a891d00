import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { sinVersion } from '../src/runtime/version-de-archivo';
import { COMPACTOR } from './compact.mts';

export interface BuiltFile {
  contents: Uint8Array;
  /** Changes with the contents; names the folder in which pages ask for the file. */
  version: string;
}

/** The site's files, by address. */
export type Files = Map<string, BuiltFile>;

/** Scripts ask for each other by their versions before they are made smaller: what does that counts as contents. */
export function builtFile(contents: string | Uint8Array): BuiltFile {
  const bytes = typeof contents === 'string' ? Buffer.from(contents) : contents;
  return { contents: bytes, version: createHash('md5').update(COMPACTOR).update(bytes).digest('hex').slice(0, 10) };
}

/** Gives the address that a file has in one version alone: caches may keep it for ever. */
export const inVersion = (address: string, version: string) => `/v/${version}${address}`;

/** Gives the address by which pages ask for a file. */
export const versioned = (address: string, files: Files) => inVersion(address, files.get(address)?.version ?? '');

/** Gives the address at which a file stands in its newest version, whichever is asked for. */
export const newest = (asked: string) => sinVersion(asked).replace(/\?.*/, '');

/** Lists the files under a folder, with `/` between their names on every system. */
export const filesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, withFileTypes: true, encoding: 'utf8' })
    .filter((entry) => entry.isFile())
    .map((entry) =>
      join(entry.parentPath, entry.name)
        .slice(folder.length + 1)
        .replaceAll('\\', '/'),
    )
    .sort();

const known = new Map<string, { changed: number; file: BuiltFile }>();

/**
 * Reads a file, again only if it has changed: each build reads whole folders. In a built site the folder of a version
 * names it, since scripts got smaller afterwards.
 */
function readBuilt(folder: string, name: string): BuiltFile {
  const path = join(folder, name);
  const changed = statSync(path).ctimeMs;
  const before = known.get(path);
  if (before?.changed === changed) return before.file;
  const contents = readFileSync(path);
  const [, version] = /^v\/(\w+)\//.exec(name) ?? [];
  const file = version ? { contents, version } : builtFile(contents);
  known.set(path, { changed, file });
  return file;
}

/** Reads a folder of files, or a built site. */
export function readFolder(folder: string): Files {
  const files: Files = new Map(filesIn(folder).map((name) => [`/${name}`, readBuilt(folder, name)]));
  for (const [address, file] of files) {
    const now = address.startsWith('/v/') && files.get(newest(address));
    if (now && Buffer.compare(now.contents, file.contents) === 0) files.set(newest(address), file);
  }
  return files;
}

/** What must be there before a file is: pages ask for versions, and workers keep pages. */
function rankOf(address: string): number {
  if (address !== newest(address)) return 0;
  if (address.endsWith('/service-worker.js')) return 3;
  return address.endsWith('.html') ? 2 : 1;
}

/** Makes the folder hold exactly these files. A server can go on serving it: what they need is there before them. */
export function writeFolder(folder: string, files: Files, before: Files): void {
  const inOrder = [...files].sort(([one], [other]) => rankOf(one) - rankOf(other));
  for (const [address, { contents, version }] of inOrder) {
    if (before.get(address)?.version === version) continue;
    mkdirSync(dirname(join(folder, address)), { recursive: true });
    writeFileSync(join(folder, address), contents);
  }
  for (const address of before.keys()) if (!files.has(address)) rmSync(join(folder, address), { force: true });
}
