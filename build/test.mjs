// Checks, builds and tests everything. Goes on after a failure, so that one run shows them all.
import { spawnSync } from 'node:child_process';
import { readFileSync, rmSync } from 'node:fs';

const CACHE = 'node_modules/.cache';
const MODULES = `${CACHE}/modules.json`;
const JOURNEYS = `${CACHE}/journeys.json`;

const run = (script, ...args) =>
  spawnSync(process.execPath, [script, ...args], {
    stdio: 'inherit',
    env: { ...process.env, SITIO: `${CACHE}/site`, PLAYWRIGHT_JSON_OUTPUT_FILE: JOURNEYS },
  }).status === 0;

const read = (file) => {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return undefined;
  }
};

/** Module tests that passed and failed. A file that cannot even be read counts as one failure. */
function countModules() {
  const report = read(MODULES);
  if (!report) return [0, 1];
  const unread = report.testResults.filter((file) => file.status === 'failed' && !file.assertionResults.length);
  return [report.numPassedTests, report.numFailedTests + unread.length];
}

function countJourneys() {
  const report = read(JOURNEYS);
  if (!report) return [0, 1];
  const { expected, flaky, unexpected } = report.stats;
  return [expected + flaky, unexpected + report.errors.length];
}

for (const report of [MODULES, JOURNEYS]) rmSync(report, { force: true });
const steps = {
  'lint and format': run('node_modules/@biomejs/biome/bin/biome', 'check'),
  types: run('node_modules/typescript/bin/tsc', '-b'),
  'module tests': run(
    'node_modules/vitest/vitest.mjs',
    'run',
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${MODULES}`,
  ),
  build: run('node_modules/tsx/dist/cli.mjs', 'build/build.mts'),
};
if (steps.build)
  steps.journeys = run(
    'node_modules/@playwright/test/cli.js',
    'test',
    `--reporter=${process.env.CI ? 'dot' : 'list'},json`,
  );

const failed = Object.keys(steps).filter((step) => !steps[step]);
if (failed.length) console.log(`\nFailed: ${failed.join(', ')}`);
const [modules, journeys] = [countModules(), countJourneys()];
console.log(`\n${modules[0] + journeys[0]} passed, ${modules[1] + journeys[1]} failed`);
process.exitCode = failed.length ? 1 : 0;
