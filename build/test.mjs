// Checks, builds and tests everything. Goes on after a failure, so that one run shows them all.
import { spawnSync } from 'node:child_process';
import { rmSync } from 'node:fs';
import { describeFailure, readJourneys, readModules } from './test-report.mjs';

const CACHE = 'node_modules/.cache';
const MODULES = `${CACHE}/modules.json`;
const JOURNEYS = `${CACHE}/journeys.json`;

const run = (script, ...args) =>
  spawnSync(process.execPath, [script, ...args], {
    stdio: 'inherit',
    env: { ...process.env, SITIO: `${CACHE}/site`, SIN_IMAGEN: '1', PLAYWRIGHT_JSON_OUTPUT_FILE: JOURNEYS },
  }).status === 0;

for (const report of [MODULES, JOURNEYS]) rmSync(report, { force: true });
const steps = {
  'lint and format': run('node_modules/@biomejs/biome/bin/biome', 'check'),
  types: run('node_modules/typescript/bin/tsc', '-b'),
  'module tests': run(
    'node_modules/vitest/vitest.mjs',
    'run',
    '--silent=passed-only',
    '--reporter=dot',
    '--reporter=json',
    `--outputFile.json=${MODULES}`,
  ),
  build: run('node_modules/tsx/dist/cli.mjs', 'build/build.mts'),
};
if (steps.build)
  steps.journeys = run(
    'node_modules/@playwright/test/cli.js',
    'test',
    `--reporter=${process.stdout.isTTY ? 'line' : 'dot'},json`,
  );

const failed = Object.keys(steps).filter((step) => !steps[step]);
const reports = [readModules(MODULES), readJourneys(JOURNEYS)];
const failures = reports.flatMap((report) => report.failures);
if (failed.length) console.log(['', `Failed: ${failed.join(', ')}`, ...failures.map(describeFailure)].join('\n\n'));
const passed = reports.reduce((sum, report) => sum + report.passed, 0);
console.log(`\n${passed} passed, ${failures.length} failed`);
process.exitCode = failed.length ? 1 : 0;
