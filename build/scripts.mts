import { relative } from 'node:path';
import { type BuildOptions, build, type Metafile, type Plugin } from 'esbuild';
import { addressOf, isForServer, requestFor } from './addresses.mts';
import { compact } from './compact.mts';
import { builtFile, type Files } from './files.mts';
import { readIcons } from './icons.mts';
import { kitEntries, kitImports, kitSources } from './kits.mts';
import { buildWithLateParts, entriesWithLateParts } from './late.mts';
import { type Borrowers, borrowing, lending, lightAddress } from './lent.mts';
import { narrowVariant } from './styles.mts';

/** Scripts and their styles, with the record of what went into each. */
export interface Scripts {
  files: Files;
  inputs: Metafile['inputs'];
  outputs: Metafile['outputs'];
}

const OUT = 'out';

/** Packages that jspdf needs only for HTML and SVG, which no screen gives it. */
const FOR_HTML_IN_PDF = ['canvg', 'dompurify', 'html2canvas'];

const options = {
  bundle: true,
  format: 'iife',
  outdir: OUT,
  write: false,
  metafile: true,
  assetNames: 'kits/[name]',
  publicPath: '/',
  external: ['/IMG/*', '/fuentes/*', ...FOR_HTML_IN_PDF],
  get define() {
    const { address, names } = readIcons();
    return {
      DIRECCION_DE_ICONOS: JSON.stringify(address),
      NOMBRES_ICONOS: JSON.stringify(names),
      PARA_PAGINAS_DE_FUERA: 'true',
    };
  },
  loader: { '.wasm': 'file', '.woff': 'file', '.woff2': 'file' },
  target: ['chrome109', 'safari16.4', 'firefox128'],
  charset: 'utf8',
  logLevel: 'silent',
} satisfies BuildOptions;

async function run(extra: BuildOptions): Promise<Scripts> {
  const { outputFiles, metafile } = await build({ ...options, ...extra, write: false, metafile: true });
  const addressIn = (path: string) => relative(OUT, path).replaceAll('\\', '/');
  return {
    files: new Map(outputFiles.map(({ path, contents }) => [`/${addressIn(path)}`, builtFile(contents)])),
    inputs: metafile.inputs,
    outputs: Object.fromEntries(
      Object.entries(metafile.outputs).map(([path, output]) => [`/${addressIn(path)}`, output]),
    ),
  };
}

const { files: kits } = await run({
  entryPoints: kitEntries,
  plugins: [kitSources],
  alias: { sweetalert2: 'sweetalert2/dist/sweetalert2.esm.js' },
  minify: true,
});

export { kits };

const toServe = (entries: string[]) => entries.map((entry) => ({ in: entry, out: addressOf(entry) }));

const NOBODY: Borrowers = { always: new Set(), sometimes: new Set() };

type Entry = { in: string; out: string };

async function buildForPages(entryPoints: Entry[], sharing: Plugin, minify: boolean): Promise<Scripts> {
  const how = { plugins: [sharing, kitImports(kits), narrowVariant], sourcemap: true, minify };
  const scripts = await run({ ...how, entryPoints });
  const withLateParts = entriesWithLateParts(scripts);
  const parted = await Promise.all(
    entryPoints
      .filter((entry) => withLateParts.includes(entry.in))
      .map((entry) => buildWithLateParts(entry, { ...options, ...how })),
  );
  return { ...scripts, files: new Map([...scripts.files, ...parted.flatMap((files) => [...files])]) };
}

export async function buildScripts(entries: string[], minify: boolean, borrowers = NOBODY): Promise<Scripts> {
  const forPages = entries.filter((entry) => !isForServer(entry));
  const among = (scripts: Set<string>) => (entry: string) => scripts.has(requestFor(entry));
  const alwaysBorrows = among(borrowers.always);
  const light = toServe(forPages.filter(among(borrowers.sometimes))).map((entry) => ({
    ...entry,
    out: lightAddress(`${entry.out}.js`).slice(0, -3),
  }));
  const scripts = await Promise.all([
    buildForPages(toServe(forPages.filter((entry) => !alwaysBorrows(entry))), lending(kits), minify),
    buildForPages([...toServe(forPages.filter(alwaysBorrows)), ...light], borrowing, minify),
    run({
      entryPoints: toServe(entries.filter(isForServer)),
      platform: 'node',
      target: 'node20',
      format: 'cjs', // both kinds of Node modules can load it
      outExtension: { '.js': '.cjs' },
    }),
  ]);
  const all = scripts.reduce(joinScripts);
  return minify ? { ...all, files: await compact(all.files) } : all;
}

/** Lists the entries that have one of these files inside. */
export const entriesWith = (changed: string[], { outputs }: Scripts) =>
  Object.values(outputs).flatMap(({ entryPoint, inputs }) =>
    entryPoint && changed.some((file) => file in inputs) ? entryPoint : [],
  );

export const joinScripts = (all: Scripts, rebuilt: Scripts): Scripts => ({
  files: new Map([...all.files, ...rebuilt.files]),
  inputs: { ...all.inputs, ...rebuilt.inputs },
  outputs: { ...all.outputs, ...rebuilt.outputs },
});
