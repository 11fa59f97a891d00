import { relative } from 'node:path';
import { type BuildOptions, build, type Metafile } from 'esbuild';
import { addressOf, isForServer } from './addresses.mts';
import { builtFile, type Files } from './files.mts';
import { iconNames, iconVersion } from './icons.mts';
import { kitEntries, kitImports, kitSources } from './kits.mts';
import { buildWithLateParts, entriesWithLateParts } from './late.mts';

/** Scripts and their styles, with the record of what went into each. */
export interface Scripts {
  files: Files;
  inputs: Metafile['inputs'];
  outputs: Metafile['outputs'];
}

const OUT = 'out';

const options = {
  bundle: true,
  format: 'iife',
  outdir: OUT,
  write: false,
  metafile: true,
  assetNames: 'kits/[name]',
  publicPath: '/',
  external: ['/IMG/*', '/fuentes/*'],
  define: { VERSION_ICONOS: JSON.stringify(iconVersion), NOMBRES_ICONOS: JSON.stringify(iconNames) },
  loader: { '.wasm': 'file', '.woff': 'file', '.woff2': 'file' },
  target: ['chrome111', 'safari16.4', 'firefox128'],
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
  external: ['canvg', 'dompurify', 'html2canvas'], // only for jspdf's HTML and SVG input, which no screen uses
  minify: true,
});

export { kits };

const toServe = (entries: string[]) => entries.map((entry) => ({ in: entry, out: addressOf(entry) }));

async function buildForPages(entries: string[], minify: boolean): Promise<Scripts> {
  const how = { plugins: [kitImports(kits)], sourcemap: true, minify };
  const scripts = await run({ ...how, entryPoints: toServe(entries) });
  const parted = await Promise.all(
    toServe(entriesWithLateParts(scripts)).map((entry) => buildWithLateParts(entry, { ...options, ...how })),
  );
  return { ...scripts, files: new Map([...scripts.files, ...parted.flatMap((files) => [...files])]) };
}

export async function buildScripts(entries: string[], minify: boolean): Promise<Scripts> {
  const [forPages, forServer] = await Promise.all([
    buildForPages(
      entries.filter((entry) => !isForServer(entry)),
      minify,
    ),
    run({
      entryPoints: toServe(entries.filter(isForServer)),
      platform: 'node',
      target: 'node20',
      format: 'cjs', // which servers of either kind can load
      outExtension: { '.js': '.cjs' },
    }),
  ]);
  return joinScripts(forPages, forServer);
}

/** The entries that have one of these files inside. */
export const entriesWith = (changed: string[], { outputs }: Scripts) =>
  Object.values(outputs).flatMap(({ entryPoint, inputs }) =>
    entryPoint && changed.some((file) => file in inputs) ? entryPoint : [],
  );

export const joinScripts = (all: Scripts, rebuilt: Scripts): Scripts => ({
  files: new Map([...all.files, ...rebuilt.files]),
  inputs: { ...all.inputs, ...rebuilt.inputs },
  outputs: { ...all.outputs, ...rebuilt.outputs },
});
