import { readFileSync } from 'node:fs';
import { Script } from 'node:vm';
import { transformSync } from 'esbuild';
import { optimize } from 'svgo';
import { type BuiltFile, builtFile, inVersion } from './files.mts';

/** On a grid of 240, in place of 960 units, the icons' curves look the same and weigh less. */
const FINER = 4;
const SIZE = 960 / FINER;

function symbolOf(name: string): string {
  const drawing = readFileSync(`node_modules/@material-symbols/svg-600/rounded/${name}.svg`, 'utf8');
  return optimize(drawing.replaceAll('<path ', `<path transform="scale(${1 / FINER})" `), {
    plugins: [{ name: 'preset-default', params: { floatPrecision: 0 } }],
  })
    .data.replace(/<svg [^>]*>/, `<symbol id="${name}" viewBox="0 -${SIZE} ${SIZE} ${SIZE}">`)
    .replace('</svg>', '</symbol>');
}

const SOURCE = 'src/estilos/iconos.ts';

function namesIn(source: string): string[] {
  const { code } = transformSync(source, { loader: 'ts', format: 'cjs' });
  const module = { exports: { ICONOS: [] } };
  new Script(`(module) => {${code}}`).runInThisContext()(module);
  return module.exports.ICONOS;
}

function drawAll(names: string[]) {
  const symbols = new Map(names.map((name) => [name, symbolOf(name)]));
  const sprite = builtFile(`<svg xmlns="http://www.w3.org/2000/svg">${[...symbols.values()].join('')}</svg>`);
  return {
    symbols,
    /** One file with every icon in use. */
    sprite,
    address: inVersion('/IMG/iconos.svg', sprite.version),
    names: names.join(' '),
  };
}

let drawn: { source: string; icons: ReturnType<typeof drawAll> } | undefined;

/** Gives the icons that the sources name at this moment: while `npm start` runs, some are added. */
export function readIcons() {
  const source = readFileSync(SOURCE, 'utf8');
  if (drawn?.source !== source) drawn = { source, icons: drawAll(namesIn(source)) };
  return drawn.icons;
}

/**
 * Icons with names that are ordinary words in every page's scripts. The few pages that draw one take it from the file.
 */
const RARELY_DRAWN = ['android', 'cancel', 'dark_mode', 'ios', 'password', 'pause'];

/** Script of the assistant. Pages whose frame fetches it draw these icons. */
const ASSISTANT = '/js/tesmor-chat-assistant.js';
const DRAWN_BY_ASSISTANT = ['explore', 'refresh', 'send'];

const words = new WeakMap<BuiltFile, Set<string>>();

/** Gives the words in quotes of a script: the names of its icons are among them. */
function wordsOf(script: BuiltFile): Set<string> {
  const known = words.get(script);
  if (known) return known;
  const found = new Set(
    Buffer.from(script.contents)
      .toString()
      .match(/(?<=["'`])\w+(?=["'`])/g),
  );
  words.set(script, found);
  return found;
}

/**
 * Puts into a page the icons that it, its later parts and its scripts draw. From a file of their own they would come
 * late, and cost a cheap phone a twentieth of a second. They stand before the first script, which may draw them at once.
 */
export function withOwnIcons(body: string, laterParts: string, scripts: BuiltFile[]): string {
  const { symbols, address } = readIcons();
  const named = new Set((body + laterParts).match(/(?<=#)\w+(?=")/g));
  if (scripts.some(({ contents }) => Buffer.from(contents).includes(ASSISTANT)))
    for (const name of DRAWN_BY_ASSISTANT) named.add(name);
  const isDrawn = (name: string) =>
    named.has(name) || (!RARELY_DRAWN.includes(name) && scripts.some((script) => wordsOf(script).has(name)));
  const own = [...symbols].flatMap(([name, symbol]) => (isDrawn(name) ? symbol.replace('id="', 'id="icono-') : []));
  const itsOwn = body.replaceAll(`<use href="${address}#`, '<use href="#icono-');
  const firstScript = itsOwn.indexOf('<script');
  const place = firstScript < 0 ? itsOwn.length : firstScript;
  return `${itsOwn.slice(0, place)}<svg class="hidden">${own.join('')}</svg>${itsOwn.slice(place)}`;
}
