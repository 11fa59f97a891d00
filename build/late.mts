import { basename, parse } from 'node:path';
import { type BuildOptions, build, type Metafile, type Plugin } from 'esbuild';
import { builtFile, type Files, inVersion } from './files.mts';
import { lookedUp, waitedFor } from './kits.mts';

const isOurs = (path = '') => path.startsWith('src/');

/** The entries that take a module of ours with `await import()`. */
export const entriesWithLateParts = ({ inputs, outputs }: Pick<Metafile, 'inputs' | 'outputs'>): string[] =>
  Object.values(outputs).flatMap(({ entryPoint, inputs: own }) => {
    const takesLate = (file: string) =>
      inputs[file]?.imports.some(({ kind, path }) => kind === 'dynamic-import' && isOurs(path));
    return entryPoint && Object.keys(own).some(takesLate) ? entryPoint : [];
  });

/** A file that esbuild splits an entry into. Its name changes with its contents. */
interface Piece {
  text: string;
  /** The module of ours in it, where scripts fetch that with `await import()`. */
  late?: string;
  /** It holds esbuild's own functions. Each file has those that it uses. */
  isHelper: boolean;
  needs: string[];
}

async function split(entry: { in: string; out: string }, options: BuildOptions): Promise<Map<string, Piece>> {
  const { outputFiles, metafile } = await build({
    ...options,
    entryPoints: [entry],
    format: 'esm',
    splitting: true,
    sourcemap: 'inline',
    write: false,
    metafile: true,
  });
  return new Map(
    Object.entries(metafile.outputs).map(([path, { entryPoint, imports, inputs }]) => [
      basename(path),
      {
        isHelper: Object.keys(inputs).length === 0,
        text: outputFiles.find((file) => basename(file.path) === basename(path))?.text ?? '',
        late: isOurs(entryPoint) && entryPoint !== entry.in ? entryPoint : undefined,
        needs: imports
          .filter(({ kind, external }) => kind === 'import-statement' && !external)
          .map(({ path }) => basename(path)),
      },
    ]),
  );
}

/**
 * Builds one entry whose dialogs and tools are fetched when somebody first opens them. Each module taken with `await
 * import()` becomes a file in a folder named like the entry. Modules that it shares with the entry stay there, which lends
 * them; those that late files alone share come with each of them, and the first one's serve all: so each runs once on the
 * page.
 */
export async function buildWithLateParts(entry: { in: string; out: string }, options: BuildOptions): Promise<Files> {
  const pieces = await split(entry, options);
  const late = [...pieces].filter(([, piece]) => piece.late);
  /** Gives the pieces that one needs, and those that they need in turn, but for what `known` ones do. */
  function neededBy(name: string, known = new Set<string>()): Set<string> {
    const needed = new Set(pieces.get(name)?.needs);
    for (const piece of needed)
      if (!known.has(piece)) for (const need of pieces.get(piece)?.needs ?? []) needed.add(need);
    return needed;
  }
  const early = new Set([...neededBy(`${basename(entry.out)}.js`)].filter((name) => !pieces.get(name)?.isHelper));
  /** Gives the pieces that a late one takes from the entry. */
  const borrowedBy = (name: string) => [...neededBy(name, early)].filter((piece) => early.has(piece));
  const lent = [...new Set(late.flatMap(([name]) => borrowedBy(name)))];
  const addressOf = ({ late = '' }: Piece) => `/${entry.out}/${parse(late).name}.js`;
  const versionOf = (name: string) => builtFile(`${pieces.get(name)?.text}${borrowedBy(name)}`).version;

  /** Puts the pieces back in the places of their imports. In a late file, others of the page may have them already. */
  const joining = (isLateFile: boolean): Plugin => ({
    name: 'joining',
    setup({ onResolve, onLoad }) {
      onResolve({ filter: /^[./].*\.js$/ }, ({ path, kind, namespace }) => {
        const isLate = kind === 'dynamic-import' && pieces.get(basename(path))?.late;
        const isShared = isLateFile && namespace === 'piece' && !pieces.get(basename(path))?.isHelper;
        return { path: basename(path), namespace: isLate ? 'late' : isShared ? 'shared' : 'piece' };
      });
      onLoad({ filter: /.*/, namespace: 'piece' }, ({ path }) => ({ contents: pieces.get(path)?.text }));
      onLoad({ filter: /.*/, namespace: 'shared' }, ({ path }) => ({
        contents: `${early.has(path) ? '' : `window.kits['${path}'] ??= require('./${path}');`}${lookedUp(path)}`,
      }));
      onLoad({ filter: /.*/, namespace: 'late' }, ({ path }) => {
        const piece = pieces.get(path) as Piece;
        const script = inVersion(addressOf(piece), versionOf(path));
        return { contents: waitedFor(script, piece.late ?? ''), resolveDir: '.' };
      });
    },
  });

  async function join(address: string, contents: string, version?: string): Promise<Files> {
    const { outputFiles = [] } = await build({
      ...options,
      stdin: { contents, resolveDir: '.' },
      entryNames: address.slice(1, -3),
      write: false,
      plugins: [joining(version !== undefined), ...(options.plugins ?? [])],
    });
    return new Map(
      outputFiles.map(({ path, contents }) => {
        const file = builtFile(contents);
        return [path.endsWith('.map') ? `${address}.map` : address, { ...file, version: version ?? file.version }];
      }),
    );
  }

  const own = [
    ...lent.map((piece, i) => `import * as m${i} from './${piece}';`),
    `Object.assign((window.kits ??= {}), { ${lent.map((piece, i) => `'${piece}': m${i}`)} });`,
    `import './${basename(entry.out)}.js';`,
  ].join('\n');
  // After a deployment an open page still runs the older script, which may lend other pieces.
  const part = (name: string, { late }: Piece) => `
    if (${JSON.stringify(borrowedBy(name))}.every((piece) => window.kits[piece]))
      window.kits['${late}'] = window.kits['${name}'] ??= require('./${name}');`;
  const files = await Promise.all([
    join(`/${entry.out}.js`, own),
    ...late.map(([name, piece]) => join(addressOf(piece), part(name, piece), versionOf(name))),
  ]);
  return new Map(files.flatMap((some) => [...some]));
}
