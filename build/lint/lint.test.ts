/*
 * Runs Biome in a temporary folder, with copies of this project's own rules, over the small
 * samples in `CODE`, and compares the reported places with a fixed list. The folder's name is
 * shared through `project`, so that it goes away after the test even when that fails.
 */
import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';
import { afterEach, expect, test } from 'vitest';

let project = '';
afterEach(() => rmSync(project, { recursive: true }));

const CODE = {
  'src/admin/uno/uno.ts': `
export const ahora = new Date();
export const dia = new Date().toISOString().slice(0, 10);
export const ayer = new Date(Date.now() - 86_400_000);
export const momento = new Date().toISOString();
document.body.innerHTML = dia;
`,
  'src/profesor/pase-lista/uno.ts': `Object.assign(cambiar(), {});\nObject.assign(state, {});\n`,
  'src/velmar-app/engine/uno.ts': `import '../data/records';\nexport const now = new Date();\n`,
};

test('the linter refuses the time of the device, text that becomes markup, a roll call that changes unseen, and what the engine may not know', () => {
  project = mkdtempSync(join(tmpdir(), 'lint-'));
  for (const config of ['biome.json', 'build/lint']) cpSync(config, join(project, config), { recursive: true });
  for (const [file, code] of Object.entries(CODE)) {
    mkdirSync(dirname(join(project, file)), { recursive: true });
    writeFileSync(join(project, file), code);
  }
  // Resolved against the folder the test starts in, since Biome itself runs in the temporary one.
  const biome = resolve('node_modules/@biomejs/biome/bin/biome');
  const { stderr } = spawnSync(process.execPath, [biome, 'lint', '--vcs-enabled=false'], {
    cwd: project,
    encoding: 'utf8',
  });
  // Compares order as well as content, and leaves out diagnostics of other groups.
  expect([...stderr.matchAll(/^(src\S+):\d+ (?:plugin|lint\/style)/gm)].map(([, place]) => place)).toEqual([
    'src/admin/uno/uno.ts:2',
    'src/admin/uno/uno.ts:3',
    'src/admin/uno/uno.ts:4',
    'src/admin/uno/uno.ts:6',
    'src/profesor/pase-lista/uno.ts:2',
    'src/velmar-app/engine/uno.ts:1',
  ]);
});
