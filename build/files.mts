import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

export interface BuiltFile {
  contents: Uint8Array;
  /** Changes with the contents; goes into the query by which pages ask for the file. */
  version: string;
}

/** The site's files, by address. */
export type Files = Map<string, BuiltFile>;

export function builtFile(contents: string | Uint8Array): BuiltFile {
  const bytes = typeof contents === 'string' ? Buffer.from(contents) : contents;
  return { contents: bytes, version: createHash('md5').update(bytes).digest('hex').slice(0, 10) };
}

/**
 * Gives the address by which pages ask for a file. Its query changes with the contents: caches may keep it for ever.
 */
export const versioned = (address: string, files: Files) => `${address}?v=${files.get(address)?.version ?? ''}`;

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

export const readFolder = (folder: string): Files =>
  new Map(filesIn(folder).map((file) => [`/${file}`, builtFile(readFileSync(join(folder, file)))]));

/** Makes the folder hold exactly these files. Unchanged ones stay untouched: a server can go on serving them. */
export function writeFolder(folder: string, files: Files, before: Files): void {
  for (const [address, { contents, version }] of files) {
    if (before.get(address)?.version === version) continue;
    mkdirSync(dirname(join(folder, address)), { recursive: true });
    writeFileSync(join(folder, address), contents);
  }
  for (const address of before.keys()) if (!files.has(address)) rmSync(join(folder, address), { force: true });
}
