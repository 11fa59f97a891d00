// Lives generated days on bad lines in a browser, a number of them for each portal: `npm run dias -- 200 --semilla 7`.
// Each begins on a date and at an hour of its own. One that fails prints them and its number, which as `--semilla` alone
// repeats it. `--comienzo 2026-10-31T23:50` has all of them begin then.
import { spawnSync } from 'node:child_process';
import { parseArgs } from 'node:util';

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: { semilla: { type: 'string' }, comienzo: { type: 'string' } },
});
const [DIAS = '1'] = positionals;
const run = (script: string, ...args: string[]) =>
  spawnSync(process.execPath, [script, ...args], {
    stdio: 'inherit',
    env: {
      ...process.env,
      SIN_IMAGEN: '1',
      DIAS,
      SEMILLA: values.semilla ?? '1',
      ...(values.comienzo && { COMIENZO: values.comienzo }),
    },
  }).status ?? 1;

process.exitCode =
  run('node_modules/tsx/dist/cli.mjs', 'build/build.mts') ||
  run('node_modules/@playwright/test/cli.js', 'test', 'dias-generados', '--reporter=line');
