import { basename } from 'node:path';
import { type BuildOptions, build, type Metafile } from 'esbuild';
import { builtFile, type Files } from './files.mts';
import { lookedUp, waitedFor } from './kits.mts';

const isOurs = (path = '') => path.startsWith('src/');

/** The entries that take a module of ours with `await import()`. */
export const entriesWithLateParts = ({ inputs, outputs }: Pick<Metafile, 'inputs' | 'outputs'>): string[] =>
  Object.values(outputs).flatMap(({ entryPoint, inputs: own }) => {
    const takesLate = (file: string) =>
      inputs[file]?.imports.some(({ kind, path }) => kind === 'dynamic-import' && isOurs(path));
    return entryPoint && Object.keys(own).some(takesLate) ? entryPoint : [];
  });

/** What esbuild splits an entry into, by file name. Names change with the contents. */
interface Piece {
  text: string;
  /** What of ours a piece holds that is only fetched when a script waits for it. */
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
 * Builds one entry whose dialogs and tools are fetched when somebody first opens them. What `await import()` takes
 * becomes a file in a folder named like the entry. What it shares with the entry stays there, and is lent: each module
 * exists once on the page.
 */
export async function buildWithLateParts(entry: { in: string; out: string }, options: BuildOptions): Promise<Files> {
  const pieces = await split(entry, options);
  const late = [...pieces.values()].filter((piece) => piece.late);
  const lent = [...new Set(late.flatMap(({ needs }) => needs))];
  const addressOf = ({ late = '' }: Piece) => `/${entry.out}/${basename(late, '.ts')}.js`;

  /** Joins pieces into one script. `isElsewhere`: another script on the page has it. */
  async function join(address: string, contents: string, isElsewhere: (piece: string) => boolean): Promise<Files> {
    const { outputFiles = [] } = await build({
      ...options,
      stdin: { contents, resolveDir: '.' },
      entryNames: address.slice(1, -3),
      write: false,
      plugins: [
        {
          name: 'pieces',
          setup({ onResolve, onLoad }) {
            onResolve({ filter: /^[./].*\.js$/ }, ({ path, kind }) => {
              const namespace = kind === 'dynamic-import' && pieces.get(basename(path))?.late ? 'late' : 'piece';
              return { path: basename(path), namespace };
            });
            onLoad({ filter: /.*/, namespace: 'piece' }, ({ path }) => ({
              contents: isElsewhere(path) ? lookedUp(path) : pieces.get(path)?.text,
            }));
            onLoad({ filter: /.*/, namespace: 'late' }, ({ path }) => {
              const piece = pieces.get(path) as Piece;
              const script = `${addressOf(piece)}?v=${builtFile(piece.text).version}`;
              return { contents: waitedFor(script, piece.late ?? ''), resolveDir: '.' };
            });
          },
        },
      ],
    });
    return new Map(
      outputFiles.map(({ path, contents }) => [/\.map$/.test(path) ? `${address}.map` : address, builtFile(contents)]),
    );
  }

  const parts = await Promise.all([
    join(
      `/${entry.out}.js`,
      [
        ...lent.map((piece, i) => `import * as m${i} from './${piece}';`),
        `Object.assign((window.kits ??= {}), { ${lent.map((piece, i) => `'${piece}': m${i}`)} });`,
        `import './${basename(entry.out)}.js';`,
      ].join('\n'),
      () => false,
    ),
    ...[...pieces]
      .filter(([, { late }]) => late)
      .map(async ([name, piece]) => {
        // After a deployment an open page still runs the older script, which may lend other modules.
        const files = await join(
          addressOf(piece),
          `if (${JSON.stringify(piece.needs)}.every((piece) => window.kits[piece])) window.kits['${piece.late}'] = require('./${name}');`,
          (asked) => lent.includes(asked),
        );
        const { version } = builtFile(piece.text);
        return new Map([...files].map(([address, { contents }]) => [address, { contents, version }]));
      }),
  ]);
  return new Map(parts.flatMap((files) => [...files]));
}
