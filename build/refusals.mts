import { readFileSync } from 'node:fs';
import { dirname } from 'node:path';
import type { Metafile } from 'esbuild';
import { sourceOf } from './lent.mts';

type Inputs = Metafile['inputs'];

/** Gives the place of a text in a source file as `file:line`, which editors open. */
export function placeOf(file: string, text: string): string {
  const line = readFileSync(file, 'utf8')
    .split('\n')
    .findIndex((content) => content.includes(text));
  return line < 0 ? file : `${file}:${line + 1}`;
}

/** Names each place in these files where the pattern finds something, or its group if it has one, and says what is wrong with it. */
const placesOf = (files: string[], pattern: RegExp, say: (found: string) => string): string[] =>
  files.flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(pattern)].map(
      ([whole, found = whole]) => `${placeOf(file, found)}: ${say(found)}`,
    ),
  );

const isEntry = (file: string) => /\.entry\.\w+$/.test(file);

/**
 * Finds the screen that a file belongs to: the rest of `src` may not import it. `screens` are the folders with a page.
 */
const screenOf = (file: string, screens: Set<string>) => {
  for (let folder = dirname(file); folder !== '.'; folder = dirname(folder)) if (screens.has(folder)) return folder;
  return undefined;
};

/** Imports that would give the page a second copy of something, or tie one screen to another. */
export function forbiddenImports(inputs: Inputs, screens: Set<string>): string[] {
  return Object.entries(inputs).flatMap(([file, { imports }]) =>
    imports.flatMap(({ path, original = path }) => {
      if (!file.startsWith('src/') || !path.startsWith('src/')) return [];
      const screen = screenOf(path, screens);
      if (isEntry(path))
        return `${placeOf(file, original)}: imports the entry ${path}. Use what it publishes on window, or import one of its modules.`;
      if (screen && !file.startsWith(`${screen}/`))
        return `${placeOf(file, original)}: imports ${path}, which belongs to the screen ${screen}. What two screens share goes to their portal's comun/.`;
      return [];
    }),
  );
}

/** Imports that close a circle. Those with `await import()` don't: they wait until all of it has run. */
export function circles(inputs: Inputs): string[] {
  const followed = new Set<string>();
  const follow = (file: string, way: string[]): string[] => {
    followed.add(file);
    const here = [...way, file];
    return (inputs[file]?.imports ?? []).flatMap(({ path, kind, original = path }) => {
      const source = sourceOf(path);
      if (kind === 'dynamic-import' || !source.startsWith('src/')) return [];
      if (!here.includes(source)) return followed.has(source) ? [] : follow(source, here);
      const back = here.slice(here.indexOf(source)).join(' → ');
      return `${placeOf(file, original)}: imports ${source}, which leads back here: ${back}. What both need goes to a file of its own, or one hands it to the other.`;
    });
  };
  return Object.keys(inputs).flatMap((file) =>
    file.startsWith('src/') && !followed.has(file) ? follow(file, []) : [],
  );
}

/** Files that may hold requests: those beside the records, and the runtime's own. */
const ASKS =
  /\/datos\/|^src\/velmar-app\/(data|trabajador)\/|^src\/runtime\/(actualizador|direcciones|peticiones|push|sesion|trabajador|eventos)\b/;

/** Addresses of the server in files that may hold none. */
export const strayRequests = (files: string[]): string[] =>
  placesOf(
    files.filter((file) => file.startsWith('src/') && !ASKS.test(file)),
    /["'`}](\/api\/(?=[\w$])[\w/-]*)/g,
    (address) =>
      `asks for ${address}. Requests stand with their record, in the portal's comun/datos/ or in src/runtime/datos/.`,
  );

/** Pictures, fonts and kits that a source names and nobody serves. */
export function missingPictures(files: string[], isServed: (address: string) => boolean): string[] {
  return files
    .filter((file) => file.startsWith('src/'))
    .flatMap((file) =>
      [...readFileSync(file, 'utf8').matchAll(/["'`(](\/(?:IMG|img|fuentes|kits)\/[\w./-]+\.\w+)/g)]
        .map(([, address = '']) => address)
        .filter((address) => !isServed(address))
        .map((address) => `${placeOf(file, address)}: ${address} does not exist. Pictures go to public/.`),
    );
}

const isOurStyle = (file: string) => file.endsWith('.css') && file.startsWith('src/');

/** What our style sheets may not hold, and what to write instead. */
const UNWANTED: [found: RegExp, reason: string][] = [
  // Only the common style sheet goes through Tailwind, which knows them all: elsewhere the browser drops the whole block.
  [/@variant (?!narrow )/g, 'Screens know @variant narrow alone. Write &:hover or a media query.'],
  [
    /body:has\(/g,
    'body:has() has the browser work out the whole page anew whenever anything on it changes. Have the script put a class on the body.',
  ],
  [
    /\[aria-busy="true"\] > \*/g,
    'This has the browser work out anew all that stands inside of whatever becomes busy, on every page. Put a veil over it, or name what is inside.',
  ],
];

export const unwantedStyles = (files: string[]): string[] =>
  UNWANTED.flatMap(([found, reason]) => placesOf(files.filter(isOurStyle), found, () => reason));

const DRAWS = /lit-html|^src\/runtime\/icono\.ts$/;
const WRITES = /^src\/pages\//;

/** Imports in pages' markup of what only draws in a browser. */
export const drawnInPages = (inputs: Inputs): string[] =>
  Object.entries(inputs).flatMap(([file, { imports }]) =>
    imports
      .filter(({ path }) => !file.startsWith('node_modules/') && DRAWS.test(path))
      .map(
        ({ path, original = path }) =>
          `${placeOf(file, original)}: imports ${original}, which draws in the browser. Pages take html and icono from src/pages. What both need goes to a file without templates.`,
      ),
  );

/** Imports in scripts of what only writes pages: lit-html would show "[object Object]". `adoptar` makes elements. */
export function writtenInScripts(scripts: Inputs, pages: Inputs): string[] {
  const writes = (file: string) => WRITES.test(file) || pages[file]?.imports.some(({ path }) => WRITES.test(path));
  const adopts = (file: string) => scripts[file]?.imports.some(({ path }) => path === 'src/shell/adoptar.ts');
  return Object.entries(scripts).flatMap(([file, { imports }]) =>
    imports
      .filter(({ path }) => writes(path) && !(file in pages) && !adopts(file))
      .map(
        ({ path, original = path }) =>
          `${placeOf(file, original)}: imports ${path}, which writes pages. Scripts take html from lit-html and icono from src/runtime/icono. What both need goes to a file without templates.`,
      ),
  );
}
