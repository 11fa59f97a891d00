import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { afterEach, expect, test, vi } from 'vitest';

vi.setConfig({ testTimeout: 60_000 });

let project = '';
afterEach(() => rmSync(project, { recursive: true }));

/** Builds a copy of the site with these files added, and gives what the build says. */
function buildWith(added: Record<string, string>): string {
  project = mkdtempSync(join(tmpdir(), 'site-'));
  for (const folder of ['src', 'public']) cpSync(folder, join(project, folder), { recursive: true });
  symlinkSync(resolve('node_modules'), join(project, 'node_modules'), 'junction');
  for (const [file, text] of Object.entries(added)) {
    mkdirSync(dirname(join(project, file)), { recursive: true });
    writeFileSync(join(project, file), text);
  }
  const { stdout, stderr } = spawnSync(process.execPath, ['--import', 'tsx', resolve('build/build.mts')], {
    cwd: project,
    encoding: 'utf8',
    env: { ...process.env, SITIO: 'dist' },
  });
  return stdout + stderr;
}

const page = (path: string, scripts: string) => `import { html } from '../../pages/html';
import { paginaPersonal } from '../comun/pagina';
export default paginaPersonal({
  path: '${path}',
  title: 'x',
  scripts: [${scripts}],
  contenido: html\`<img src="/IMG/nadie.png" alt="">\`,
});`;

test('the build names the place of everything that a browser would not find, and of imports between screens', () => {
  const said = buildWith({
    'src/admin/uno/uno.page.ts': page('/admin/uno.html', "'/js/admin/Uno.js'"),
    'src/admin/uno/uno.entry.ts': "import '../dos/datos';\nimport '../../runtime/entradas/tesmor-utils.entry';",
    'src/admin/dos/dos.page.ts': page('/admin/dos.html', ''),
    'src/admin/dos/datos.ts': 'document.title = "";',
    'src/admin/tres/tres.page.ts': page('/admin/dos.html', ''),
    'src/runtime/trabajador/precarga.ts': "export const PRECARGA = [\n'/', '/no-existe.html'];",
  });
  for (const place of [
    'src/admin/uno/uno.page.ts:6: /admin/uno.html asks for /js/admin/Uno.js',
    'src/admin/uno/uno.page.ts:7: /IMG/nadie.png does not exist',
    'src/admin/tres/tres.page.ts:4: /admin/dos.html is already the address of src/admin/dos/dos.page.ts',
    'src/admin/uno/uno.entry.ts:1: imports src/admin/dos/datos.ts, which belongs to the screen src/admin/dos',
    'src/admin/uno/uno.entry.ts:2: imports the entry src/runtime/entradas/tesmor-utils.entry.ts',
    'src/runtime/trabajador/precarga.ts:2: /no-existe.html is precached but not served',
  ])
    expect(said).toContain(place);
});

test('the build names the import that no kit answers', () => {
  expect(buildWith({ 'src/admin/uno/uno.entry.ts': "\nimport 'sweetalert2/src/x';" })).toMatch(
    /src\/admin\/uno\/uno\.entry\.ts:2:\d+: .*No kit has "sweetalert2\/src\/x"/,
  );
});
