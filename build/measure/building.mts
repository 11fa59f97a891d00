/*
 * Times a full build, then a rebuild after a change to one file, then the checks, and prints the
 * figures beside their goals. `node` turns a command into a function, so that `timed` starts its
 * clock before the process does.
 */
import { spawnSync } from 'node:child_process';
import { openSite } from '../site.mts';
import { line, seconds } from './lines.mts';

async function timed(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

const node =
  (...command: string[]) =>
  () =>
    spawnSync(process.execPath, command, { stdio: 'ignore' });

const CHANGED = ['src/profesor/dashboard/dashboard.page.ts', 'src/runtime/ajustes.ts', 'src/estilos/tokens.css'];

export async function measureBuilding(site: string): Promise<void> {
  console.log('\nBuilding');
  line('everything', seconds(await timed(node('--import', 'tsx', 'build/build.mts'))), 'under 5 s');
  const update = openSite({ out: site, minify: false });
  // Runs once untimed, so that the figures below leave out what a first call costs.
  await update();
  for (const changed of CHANGED)
    line(
      `again after a change to ${changed.split('/').at(-1)}`,
      seconds(await timed(() => update([changed]))),
      'under 0.3 s',
    );
  // One after the other, so the figure is their sum.
  const check = () => {
    node('node_modules/@biomejs/biome/bin/biome', 'check')();
    node('node_modules/typescript/bin/tsc', '-b', '--force')();
  };
  line('types, lint and format', seconds(await timed(check)), 'under 20 s');
}
