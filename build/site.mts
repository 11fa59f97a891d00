import { existsSync } from 'node:fs';
import { dirname } from 'node:path';
import { requestFor, servedTwice } from './addresses.mts';
import { builtFile, type Files, filesIn, readFolder, writeFolder } from './files.mts';
import { readIcons } from './icons.mts';
import { findBorrowers } from './lent.mts';
import { fileOf, tellWorker, withVersions } from './offline.mts';
import { type Pages, readPages, requestsOf, toDocument } from './pages.mts';
import {
  circles,
  forbiddenImports,
  missingPictures,
  placeOf,
  strayRequests,
  unwantedStyles,
  writtenInScripts,
} from './refusals.mts';
import { buildScripts, entriesWith, joinScripts, kits, type Scripts } from './scripts.mts';
import { standAlone } from './stand-alone.mts';
import { openStyles, type Styles } from './styles.mts';

interface Options {
  /** Folder that the site is written to. */
  out: string;
  minify: boolean;
  /** Keeps whatever pages of earlier builds may still ask for. */
  isServed?: boolean;
}

/** The last build, with the sources that it was made of. */
interface State {
  sources: string[];
  scripts: Scripts;
  styles: Styles;
  pages: Pages;
}

const entriesOf = (sources: string[]) => sources.filter((file) => /\.(entry\.(tsx?|css)|server\.ts)$/.test(file));
const pagesOf = (sources: string[]) => sources.filter((file) => file.endsWith('.page.ts'));

/** Builds the site, and then builds again only what changed files touch. */
export function openSite({ out, minify, isServed = false }: Options) {
  let last: State | undefined;

  async function buildAll(sources: string[]): Promise<State> {
    const twice = servedTwice(entriesOf(sources));
    if (twice.length) throw new Error(twice.join('\n'));
    const pages = readPages(pagesOf(sources));
    const [scripts, styles] = await Promise.all([
      pages.then(({ bySource }) => buildScripts(entriesOf(sources), minify, findBorrowers(bySource))),
      openStyles(),
    ]);
    return { sources, scripts, styles, pages: await pages };
  }

  async function buildAgain(state: State, changed: string[]): Promise<State> {
    const entries = entriesWith(changed, state.scripts);
    const [rebuilt, styles, pages] = await Promise.all([
      entries.length ? buildScripts(entries, minify, findBorrowers(state.pages.bySource)) : undefined,
      changed.some(state.styles.isPart) ? openStyles() : state.styles,
      changed.some((file) => file in state.pages.inputs) ? readPages(pagesOf(state.sources)) : state.pages,
    ]);
    styles.scan(changed);
    return { ...state, scripts: rebuilt ? joinScripts(state.scripts, rebuilt) : state.scripts, styles, pages };
  }

  /** Builds everything, or what the changed sources touch. A refused build leaves the site as it was. */
  return async function update(changed?: string[]): Promise<void> {
    const sources = filesIn('src').map((file) => `src/${file}`);
    const touched = last && sources.join() === last.sources.join() ? changed : undefined;
    const state = last && touched ? await buildAgain(last, touched) : await buildAll(sources);
    const files: Files = new Map([
      ...readFolder('public'),
      ...kits,
      ['/IMG/iconos.svg', readIcons().sprite] as const,
      ...state.scripts.files,
      ...state.styles.build().map(([address, sheet]) => [address, builtFile(sheet)] as const),
    ]);
    const served = [...state.pages.bySource.values()].flat();
    const pages = served.filter((page) => 'body' in page);
    for (const part of served) if ('fragment' in part) files.set(part.path, builtFile(part.fragment.markup));
    for (const page of pages) files.set(page.path, builtFile(toDocument(page, state.scripts, files)));
    const addresses = new Set(pages.map(({ path }) => path));
    const problems = [...refuse(state, files, touched), ...tellWorker(files, state.pages.offline, addresses)];
    if (problems.length) throw new Error([...new Set(problems)].join('\n'));
    standAlone(files, addresses);
    const written: Files = existsSync(out) ? readFolder(out) : new Map(); // others build there, too
    writeFolder(out, withVersions(files, written, isServed), written);
    last = state;
  };
}

/** A page, or a part of one, with the source that makes it. */
interface Served {
  source: string;
  path: string;
  isPage: boolean;
  /** Addresses that it names. */
  requests: string[];
}

const servedFrom = ({ bySource }: Pages): Served[] =>
  [...bySource].flatMap(([source, served]) =>
    served.map((page) => {
      const isPage = 'body' in page;
      return { source, path: page.path, isPage, requests: isPage ? requestsOf(page) : [] };
    }),
  );

const neverBuilt = (served: Served[], isServed: (address: string) => boolean): string[] =>
  served.flatMap(({ source, path, requests }) =>
    requests
      .filter((address) => !isServed(address))
      .map((address) => `${placeOf(source, address)}: ${path} asks for ${address}, which nothing in src builds.`),
  );

function neverLoaded(entries: string[], served: Served[]): string[] {
  const asked = new Set(served.flatMap(({ requests }) => requests));
  return entries
    .filter((entry) => !asked.has(requestFor(entry)))
    .map((entry) => `${entry}: no page loads it. Its page names ${requestFor(entry)} among its scripts or styles.`);
}

function atOneAddress(served: Served[]): string[] {
  const first = new Map(served.toReversed().map(({ path, source }) => [path, source]));
  return served
    .filter(({ path, source }) => first.get(path) !== source)
    .map(({ path, source }) => `${placeOf(source, path)}: ${path} is already the address of ${first.get(path)}.`);
}

/** Finds everything in the sources that would fail in a browser, each with its place. */
function refuse({ sources, scripts, pages }: State, files: Files, touched?: string[]): string[] {
  const served = servedFrom(pages);
  const isServed = (address: string) => files.has(fileOf(address));
  const screens = new Set(served.filter(({ isPage }) => isPage).map(({ source }) => dirname(source)));
  const inputs = { ...scripts.inputs, ...pages.inputs };
  const unread = touched?.every((file) => file in inputs) ? touched : Object.keys(inputs);
  return [
    ...neverBuilt(served, isServed),
    ...neverLoaded(
      entriesOf(sources).filter((entry) => screens.has(dirname(entry))),
      served,
    ),
    ...atOneAddress(served),
    ...forbiddenImports(inputs, screens),
    ...circles(inputs),
    ...writtenInScripts(scripts.inputs, pages.inputs),
    ...missingPictures(unread, isServed),
    ...strayRequests(unread),
    ...unwantedStyles(unread),
  ];
}
