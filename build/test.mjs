// Checks, builds and tests everything. Goes on after a failure, so that one run shows them all.
import { execFile, spawnSync } from 'node:child_process';
import { rmSync } from 'node:fs';
import { promisify } from 'node:util';
import { describeFailure, readJourneys, readModules } from './test-report.mjs';

const CACHE = 'node_modules/.cache';
const MODULES = `${CACHE}/modules.json`;
const JOURNEYS = `${CACHE}/journeys.json`;
const SECOND_TRY = `${CACHE}/journeys-again.json`;

const ENV = { ...process.env, SITIO: `${CACHE}/site` };

const runWith = (env, script, ...args) =>
  spawnSync(process.execPath, [script, ...args], { stdio: 'inherit', env: { ...ENV, ...env } }).status === 0;
const run = (...command) => runWith({}, ...command);

/** Runs beside what comes next, which the machine has room for. Prints what it said when it has ended. */
async function runAside(...command) {
  const running = promisify(execFile)(process.execPath, command, { env: ENV, maxBuffer: Number.POSITIVE_INFINITY });
  const { stdout, stderr, code = 0 } = await running.catch((failure) => failure);
  process.stdout.write(stdout + stderr);
  return code === 0;
}

const runJourneys = (report, env, ...args) =>
  runWith(
    { ...env, PLAYWRIGHT_JSON_OUTPUT_FILE: report },
    'node_modules/@playwright/test/cli.js',
    'test',
    `--reporter=${process.stdout.isTTY ? 'line' : 'dot'},json`,
    ...args,
  );

for (const old of [MODULES, JOURNEYS, SECOND_TRY, ENV.SITIO]) rmSync(old, { recursive: true, force: true });
const aside = {
  browsers: runAside('build/prepare.mjs', '--browsers'),
  'lint and format': runAside('node_modules/@biomejs/biome/bin/biome', 'check'),
  types: runAside('node_modules/typescript/bin/tsc', '-b'),
  build: runAside('node_modules/tsx/dist/cli.mjs', 'build/build.mts'),
};
const steps = {
  'module tests': run(
    'node_modules/vitest/vitest.mjs',
    'run',
    '--silent=passed-only',
    '--reporter=dot',
    '--reporter=json',
    `--outputFile.json=${MODULES}`,
  ),
};
for (const [step, passes] of Object.entries(aside)) steps[step] = await passes;
// Pages without pictures save a quarter of the time. What fails is tried once more, with them.
if (steps.build && steps.browsers) {
  run('node_modules/tsx/dist/cli.mjs', 'local-server/muestrario/armar.mts'); // else the first journeys would wait for it
  steps.journeys =
    runJourneys(JOURNEYS, { SIN_IMAGEN: '1' }) ||
    runJourneys(SECOND_TRY, {}, '--last-failed', '--max-failures=20', '--trace=retain-on-failure');
}

const list = (title, tests) => console.log(['', title, ...tests.map(describeFailure)].join('\n\n'));

const failed = Object.keys(steps).filter((step) => !steps[step]);
const [modules, journeys] = [readModules(MODULES), readJourneys(JOURNEYS, SECOND_TRY)];
const failures = [...modules.failures, ...journeys.failures];
if (journeys.unsteady.length) list('Passed only at the second try:', journeys.unsteady);
if (failed.length) list(`Failed: ${failed.join(', ')}`, failures);
console.log(`\n${modules.passed + journeys.passed} passed, ${failures.length} failed`);
process.exitCode = failed.length ? 1 : 0;
