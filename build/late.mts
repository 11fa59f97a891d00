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
    Object.entries(metafile.outputs).map(([path, { entryPoint, imports }]) => [
      basename(path),
      {
        text: outputFiles.find((file) => basename(file.path) === basename(path))?.text ?? '',
        late: isOurs(entryPoint) && entryPoint !== entry.in ? entryPoint : undefined,
        needs: imports.filter(({ kind }) => kind === 'import-statement').map(({ path }) => basename(path)),
      },
    ]),
  );
}

/**
 * Builds one entry whose dialogs and tools are fetched when somebody first opens them. Each module taken with `await
 * import()` becomes a file in a folder named like the entry. Modules that both need stay in the entry, which lends
 * them: so each exists once on the page.
 */
export async function buildWithLateParts(entry: { in: string; out: string }, options: BuildOptions): Promise<Files> {
  const pieces = await split(entry, options);
  const late = [...pieces].filter(([, piece]) => piece.late);
  const lent = [...new Set(late.flatMap(([, { needs }]) => needs))];
  const addressOf = ({ late = '' }: Piece) => `/${entry.out}/${parse(late).name}.js`;
  const versionOf = ({ text }: Piece) => builtFile(text).version;

  /**
   * Puts the pieces back in the places of their imports, but for those `elsewhere`: another script of the page has
   * them.
   */
  const joining = (elsewhere: string[]): Plugin => ({
    name: 'joining',
    setup({ onResolve, onLoad }) {
      onResolve({ filter: /^[./].*\.js$/ }, ({ path, kind }) => {
        const isLate = kind === 'dynamic-import' && pieces.get(basename(path))?.late;
        return { path: basename(path), namespace: isLate ? 'late' : 'piece' };
      });
      onLoad({ filter: /.*/, namespace: 'piece' }, ({ path }) => ({
        contents: elsewhere.includes(path) ? lookedUp(path) : pieces.get(path)?.text,
      }));
      onLoad({ filter: /.*/, namespace: 'late' }, ({ path }) => {
        const piece = pieces.get(path) as Piece;
        const script = inVersion(addressOf(piece), versionOf(piece));
        return { contents: waitedFor(script, piece.late ?? ''), resolveDir: '.' };
      });
    },
  });

  async function join(address: string, contents: string, elsewhere: string[], version?: string): Promise<Files> {
    const { outputFiles = [] } = await build({
      ...options,
      stdin: { contents, resolveDir: '.' },
      entryNames: address.slice(1, -3),
      write: false,
      plugins: [joining(elsewhere), ...(options.plugins ?? [])],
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
  const part = (name: string, { late, needs }: Piece) => `
    if (${JSON.stringify(needs)}.every((piece) => window.kits[piece])) window.kits['${late}'] = require('./${name}');`;
  const files = await Promise.all([
    join(`/${entry.out}.js`, own, []),
    ...late.map(([name, piece]) => join(addressOf(piece), part(name, piece), lent, versionOf(piece))),
  ]);
  return new Map(files.flatMap((some) => [...some]));
}
