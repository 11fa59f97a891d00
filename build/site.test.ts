import { spawnSync } from 'node:child_process';
import { cpSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';
import { afterEach, expect, test } from 'vitest';
import { SIN_ASISTENTE } from '../src/shell/asistente/al-lado';
import { filesIn, newest } from './files.mts';

let project = '';
afterEach(() => rmSync(project, { recursive: true }));

/** Builds the project with each of these additions in turn, and prints what the builds say. */
const BUILD = `
  import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
  import { dirname } from 'node:path';
  import { openSite } from '${pathToFileURL(resolve('build/site.mts'))}';
  const said = [];
  for (const added of JSON.parse(readFileSync('added.json', 'utf8'))) {
    const before = Object.keys(added).map((file) => [file, existsSync(file) && readFileSync(file)]);
    for (const [file, text] of Object.entries(added)) {
      mkdirSync(dirname(file), { recursive: true });
      writeFileSync(file, text);
    }
    said.push(await openSite({ out: 'dist', minify: true })().then(() => '', ({ message }) => message));
    for (const [file, text] of before) text ? writeFileSync(file, text) : rmSync(file);
  }
  writeFileSync('said.json', JSON.stringify(said));`;

/** Keeps the site up to date as `npm start` does, while its folder vanishes and the additions come one by one. */
const KEEP = `
  import { readFileSync, rmSync, writeFileSync } from 'node:fs';
  import { openSite } from '${pathToFileURL(resolve('build/site.mts'))}';
  const update = openSite({ out: 'dist', minify: false });
  const said = [];
  for (const added of JSON.parse(readFileSync('added.json', 'utf8'))) {
    for (const [file, text] of Object.entries(added)) writeFileSync(file, text);
    said.push(await update(Object.keys(added)).then(() => '', ({ message }) => message));
    if (said.length === 1) rmSync('dist', { recursive: true, force: true });
  }
  writeFileSync('said.json', JSON.stringify(said));`;

type Added = Record<string, string>;

/** Gives what builds of a copy of the site say, one for each addition. The kits, half of the work, are built once. */
function buildWith(tries: Added[], isCopied = (_file: string) => true, how = BUILD): string[] {
  project = mkdtempSync(join(tmpdir(), 'site-'));
  cpSync('src', join(project, 'src'), { recursive: true, filter: isCopied });
  for (const folder of ['public', 'node_modules']) symlinkSync(resolve(folder), join(project, folder), 'junction');
  writeFileSync(join(project, 'added.json'), JSON.stringify(tries));
  const { status, stderr } = spawnSync(process.execPath, ['--import', 'tsx', '--input-type=module', '--eval', how], {
    cwd: project,
    encoding: 'utf8',
  });
  expect(status, stderr).toBe(0);
  return JSON.parse(readFileSync(join(project, 'said.json'), 'utf8'));
}

/** Keeps what the screens share, and leaves out the screens. */
const isShared = (file: string) => !/\.(page|entry)\.\w+$/.test(file) || /^src.(runtime|shell)\b/.test(file);

const page = (path: string, scripts: string) => `import { html } from '../../pages/html';
import { paginaPersonal } from '../comun/pagina';
export default paginaPersonal({
  path: '${path}',
  title: 'x',
  scripts: [${scripts}],
  contenido: html\`<img src="/IMG/nadie.png" alt="">\`,
});`;

/** Mistakes that end a build at once, so that one would hide the next. */
const REFUSED: [what: string, added: Added, said: RegExp][] = [
  [
    'an import that no kit answers',
    { 'src/admin/uno/uno.entry.ts': "\nimport 'sweetalert2/src/x';" },
    /src\/admin\/uno\/uno\.entry\.ts:2:\d+: .*No kit has "sweetalert2\/src\/x"/,
  ],
  [
    'a page that is drawn in the browser',
    { 'src/admin/uno/uno.page.ts': page('/admin/uno.html', '').replace('../../pages/html', 'lit-html') },
    /src\/admin\/uno\/uno\.page\.ts:1: imports lit-html, which draws in the browser/,
  ],
  [
    'a page that needs a browser to be written',
    { 'src/admin/uno/uno.page.ts': `document.title = 'x';\n${page('/admin/uno.html', '')}` },
    /src\/admin\/uno\/uno\.page\.ts: document is not defined/,
  ],
];

const MISPLACED: Added = {
  'src/admin/uno/uno.page.ts': page('/admin/uno.html', "'/js/admin/Uno.js'"),
  'src/admin/uno/uno.entry.ts': "import '../dos/datos';\nimport '../../runtime/entradas/tesmor-utils.entry';",
  'src/admin/dos/dos.page.ts': page('/admin/dos.html', ''),
  'src/admin/dos/dos.entry.css': 'a {\n  @variant hover {\n    color: red;\n  }\n}',
  'src/admin/dos/datos.ts': 'import "./vuelta";\nvoid fetch("/api/grupos");',
  'src/admin/dos/vuelta.ts': 'import "./datos";',
  'src/admin/tres/tres.page.ts': page('/admin/dos.html', ''),
  'src/admin/tres/tres.entry.ts': "import { icono } from '../../pages/icono';\nimport '../dos/marcado';\nicono('add');",
  'src/admin/dos/marcado.ts': "import { html } from '../../pages/html';\nexport const nada = html``;",
  'src/admin/dos/otra.page.ts': `import './marcado';\n${page('/admin/otra.html', '')}`,
  'src/runtime/trabajador/precarga.ts': `export const PRECARGA = ['/',
      '/js/login.js', '/no-existe.html'];
      export const SOLO_CON_RED = ['/kits/chart.js'];`,
};

test('the build names the place of everything that a browser would not find, and of imports between screens', () => {
  const [misplaced, ...refused] = buildWith([MISPLACED, ...REFUSED.map(([, added]) => added)], isShared);
  for (const place of [
    'src/admin/uno/uno.page.ts:6: /admin/uno.html asks for /js/admin/Uno.js',
    'src/admin/uno/uno.page.ts:7: /IMG/nadie.png does not exist',
    'src/admin/tres/tres.page.ts:4: /admin/dos.html is already the address of src/admin/dos/dos.page.ts',
    'src/admin/uno/uno.entry.ts:1: imports src/admin/dos/datos.ts, which belongs to the screen src/admin/dos',
    'src/admin/dos/datos.ts:2: asks for /api/grupos.',
    'src/admin/dos/datos.ts:1: imports src/admin/dos/vuelta.ts, which leads back here: src/admin/dos/vuelta.ts → src/admin/dos/datos.ts.',
    'src/admin/dos/dos.entry.css:2: Screens know @variant narrow alone',
    'src/admin/uno/uno.entry.ts:2: imports the entry src/runtime/entradas/tesmor-utils.entry.ts',
    'src/admin/tres/tres.entry.ts: no page loads it. Its page names /js/admin/tres.js',
    'src/admin/tres/tres.entry.ts:1: imports src/pages/icono.ts, which writes pages',
    'src/admin/tres/tres.entry.ts:2: imports src/admin/dos/marcado.ts, which writes pages',
    'src/runtime/trabajador/precarga.ts:2: /js/login.js is no page',
    'src/runtime/trabajador/precarga.ts:2: /no-existe.html is no page',
    'src/runtime/trabajador/precarga.ts:3: /kits/chart.js is loaded by no offline page',
  ])
    expect(misplaced).toContain(place);
  for (const [i, [what, , said]] of REFUSED.entries()) expect(refused[i], what).toMatch(said);
});

test('who goes on working after another build has every page whole, with icons that are new since', () => {
  const pageWith = (icon: string) => `import { html } from '../pages/html';
    import { icono } from '../pages/icono';
    export default { path: '/una.html', title: 'x', scripts: ['/js/cabeza.js'], body: html\`\${icono('${icon}')}\` };`;
  const icons = readFileSync('src/estilos/iconos.ts', 'utf8');
  const said = buildWith(
    [
      {
        'src/signin/una.page.ts': pageWith('add'),
        'src/runtime/trabajador/precarga.ts': "export const PRECARGA = ['/una.html'];\nexport const SOLO_CON_RED = [];",
      },
      {
        'src/signin/una.page.ts': pageWith('anchor'),
        'src/estilos/iconos.ts': icons.replace("'add',", "'add', 'anchor',"),
      },
    ],
    (file) => !/\.(page|entry)\.\w+$/.test(file) || /^src.runtime\b/.test(file),
    KEEP,
  );
  expect(said).toEqual(['', '']);
  const markup = readFileSync(join(project, 'dist/una.html'), 'utf8');
  expect(markup).toContain('id="icono-anchor"');
  const asked = [...markup.matchAll(/(?:href|src)="(\/[^"]+)"/g)].map(([, address = '']) => address);
  expect(asked).not.toEqual([]);
  expect(asked.filter((address) => !existsSync(join(project, 'dist', address)))).toEqual([]);
});

/** Scripts that the portals' frame fetches on every page. */
const FETCHED_LATER = [
  '/js/tesmor-messages.js',
  '/js/tesmor-desktop-client.js',
  '/js/tesmor-permissions.js',
  '/js/tesmor-tour.js',
  '/js/layout-common.ligero/registrar.js',
  '/IMG/LOGO.png',
];

const FETCHED_FOR_TEACHERS = [
  '/js/profesor/copiloto-profesor.js',
  '/js/profesor/tesmor-offline-profesor/paquete-semanal.js',
];

const fetchedLater = (page: string, markup: string) => [
  ...FETCHED_LATER,
  ...(page.startsWith('profesor/') ? FETCHED_FOR_TEACHERS : []),
  ...(markup.includes(SIN_ASISTENTE) ? [] : ['/js/tesmor-chat-assistant.js']),
];

/** Finds pages of more than 150 kB, as a phone gets them before anybody has pressed anything. Kits don't count. */
function tooHeavy(site: string): string[] {
  const weights = new Map<string, number>();
  const weightOf = (address: string) => {
    const weight = weights.get(address) ?? gzipSync(readFileSync(join(site, address))).length;
    weights.set(address, weight);
    return weight;
  };
  return filesIn(site)
    .filter((file) => file.endsWith('.html'))
    .flatMap((page) => {
      const markup = readFileSync(join(site, page), 'utf8');
      const named = [...markup.matchAll(/<(?:link rel="(?:preload|stylesheet)" href|script src)="([^"?]+)/g)];
      const inFolder = (address: string) => (address.startsWith('./') ? join(dirname(page), address) : newest(address));
      const frame = markup.includes('data-portal="velmar"') ? [] : fetchedLater(page, markup);
      const loaded = new Set([page, ...named.map(([, address = '']) => inFolder(address)), ...frame]);
      const broughtKit = loaded.has('/js/tesmor-utils.js') ? weightOf('/kits/lit.js') : 0;
      const total = [...loaded]
        .filter((address) => !address.startsWith('/kits/'))
        .reduce((sum, address) => sum + weightOf(address), -broughtKit);
      return total > 150_000
        ? `${page}: ${Math.round(total / 1000)} kB, of 150. Fetch late what only a dialog or a tool needs, by conModulo()`
        : [];
    });
}

test('the worker keeps what the offline pages load, down to pictures and late kits, and no page behind a link; what only late parts share comes with them; no page is heavy', () => {
  const page = `import { html } from '../../pages/html';
    import { paginaAlumno } from '../comun/pagina';
    export default paginaAlumno({
      path: '/alumnos/uno.html', title: 'x', scripts: ['/js/alumno/uno.js'], styles: ['/css/alumno/uno.css'],
      contenido: html\`<a href="/alumnos/dashboard.html"></a>\`,
    });`;
  const added = {
    'src/alumno/uno/uno.page.ts': page,
    'src/alumno/uno/uno.entry.ts': "void import('chart.js/auto');\nvoid import('./dos');\nvoid import('./tres');",
    'src/alumno/uno/dos.ts': "import { decir } from './de-ambas';\nexport const dos = decir(2);",
    'src/alumno/uno/tres.ts': "import { decir } from './de-ambas';\nexport const tres = decir(3);",
    'src/alumno/uno/de-ambas.ts': "export const decir = (cuantas: number) => console.log('De ambas', cuantas);",
    'src/alumno/uno/uno.entry.css': 'p { background: url("/IMG/default-avatar.png"); }',
    'src/runtime/trabajador/precarga.ts':
      "export const PRECARGA = ['/alumnos/uno.html'];\nexport const SOLO_CON_RED: string[] = [];",
  };
  expect(buildWith([added])).toEqual(['']);
  const kept = JSON.parse(
    readFileSync(join(project, 'dist/service-worker.js'), 'utf8').match(/SIN_RED=(.*?\}\})/)?.[1] ?? '',
  ).direcciones['/alumnos/'].join('\n');
  for (const loaded of [
    /^\/alumnos\/uno\.html$/m,
    /^\/v\/\w{10}\/js\/alumno\/uno\.js$/m,
    /^\/v\/\w{10}\/css\/alumno\/uno\.css$/m,
    /^\/v\/\w{10}\/kits\/chart\.js$/m,
    /^\/IMG\/default-avatar\.png$/m,
    /^\/components\/alumno-sidebar\.html$/m,
  ])
    expect(kept).toMatch(loaded);
  expect(kept).not.toContain('/alumnos/dashboard.html');
  expect(kept.match(/tesmor-(?:bridge|desktop-client).*/g)).toEqual([
    'tesmor-bridge.ligero.js',
    'tesmor-desktop-client.js?v=20261009',
  ]);
  const withShared = ['uno', 'uno/dos', 'uno/tres'].filter((script) =>
    readFileSync(join(project, `dist/js/alumno/${script}.js`), 'utf8').includes('De ambas'),
  );
  expect(withShared).toEqual(['uno/dos', 'uno/tres']);
  expect(tooHeavy(join(project, 'dist'))).toEqual([]);
});
