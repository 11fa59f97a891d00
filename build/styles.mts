import { readFileSync } from 'node:fs';
import { dirname, extname, resolve } from 'node:path';
import { compile, optimize } from '@tailwindcss/node';
import { Scanner } from '@tailwindcss/oxide';
import type { Plugin } from 'esbuild';

const PORTALS = resolve('src/estilos/tesmor.css');

const TOKENS = 'src/estilos/tokens.css';

/** Gives screens' own sheets, which don't go through Tailwind, the condition that `@variant narrow` stands for. */
export const narrowVariant: Plugin = {
  name: 'narrow-variant',
  setup({ onLoad }) {
    onLoad({ filter: /\.css$/, namespace: 'file' }, ({ path }) => {
      const [, condition] = /@custom-variant narrow \{\s*(@media [^{]+)/.exec(readFileSync(TOKENS, 'utf8')) ?? [];
      if (!condition) return { errors: [{ text: `${TOKENS} has no @custom-variant narrow` }] };
      return { contents: readFileSync(path, 'utf8').replaceAll('@variant narrow ', condition), loader: 'css' };
    });
  },
};

/** Sheets of pages that work without the portals' frame. They stand in place of the common one. */
const OWN: Record<string, { source: string; address: string }> = {
  velmar: { source: resolve('src/velmar-app/velmar.css'), address: '/velmar/velmar.css' },
};

/** Folders that not all portals need, seen from `src`, by what their pages call the portal. */
const FOLDERS: Record<string, string[]> = {
  staff: ['admin', '../local-server/muestrario'],
  alumno: ['alumno', 'signin/comun/registro'],
  profesor: ['profesor'],
  tutor: ['tutor', 'signin/comun/registro'],
};

/** Folders whose pages have the sheet with everything. */
const OUTSIDE = [
  'brivanta',
  'signin/escritorio',
  'signin/inicio',
  'signin/institucion-no-encontrada',
  'signin/pagina-ausente',
  'signin/sitio-publico',
];

/** Gives the address of a portal's sheet, which lacks the classes that only other pages need. */
const sheetOf = (portal: string) => `/css/tesmor-${portal}.css`;
export const sheetFor = (portal = '') =>
  OWN[portal]?.address ?? (portal in FOLDERS ? sheetOf(portal) : '/css/tesmor.css');

/** Opens the style sheets of all pages: one for each portal, and one with everything. */
export async function openStyles() {
  const folders = Object.values(FOLDERS).flat();
  const sheets = await Promise.all([
    openSheet('/css/tesmor.css', PORTALS, []),
    ...Object.values(OWN).map(({ source, address }) => openSheet(address, source, [])),
    ...Object.entries(FOLDERS).map(([portal, own]) =>
      openSheet(sheetOf(portal), PORTALS, [...folders.filter((folder) => !own.includes(folder)), ...OUTSIDE]),
    ),
  ]);
  return {
    isPart: (file: string) => sheets.some((sheet) => sheet.isPart(file)),
    /** Takes up the class names of changed files. */
    scan(files: string[]) {
      for (const sheet of sheets) sheet.scan(files);
    },
    build: () => sheets.map((sheet) => [sheet.address, sheet.build()] as const),
  };
}

/** Opens a sheet of tokens, components and the utility classes that the sources name, but for some folders. */
async function openSheet(address: string, source: string, without: string[]) {
  const parts = new Set([source]);
  const compiler = await compile(readFileSync(source, 'utf8'), {
    base: dirname(source),
    from: source,
    onDependency: (file) => parts.add(file),
  });
  const root = compiler.root && compiler.root !== 'none' ? [{ ...compiler.root, negated: false }] : [];
  const others = without.map((folder) => ({ base: resolve('src', folder), pattern: '**/*', negated: true }));
  const scanner = new Scanner({ sources: [...root, ...compiler.sources, ...others] });
  const names = new Set(scanner.scan());
  let before = '';
  let sheet = '';

  return {
    address,
    isPart: (file: string) => parts.has(resolve(file)),
    scan(files: string[]) {
      const changed = files.map((file) => ({ file: resolve(file), extension: extname(file).slice(1) }));
      for (const name of scanner.scanFiles(changed)) names.add(name);
    },
    build() {
      const css = compiler.build([...names]);
      if (css !== before) sheet = optimize(css, { file: source, minify: true }).code;
      before = css;
      return sheet;
    },
  };
}

export type Styles = Awaited<ReturnType<typeof openStyles>>;
