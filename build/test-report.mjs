// Reads the reports of both test runners into one shape: how many tests passed, and what failed and why.
import { readFileSync } from 'node:fs';
import { relative } from 'node:path';
import { stripVTControlCharacters } from 'node:util';

function read(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return undefined;
  }
}

/** Reads the module tests' report. A test file that doesn't even load counts as one failure. */
export function readModules(file) {
  const report = read(file);
  if (!report) return { passed: 0, failures: [{ test: 'module tests', reasons: ['They wrote no report.'] }] };
  const failures = report.testResults.flatMap(({ name, status, message, assertionResults }) => {
    const place = relative('.', name);
    if (status === 'failed' && !assertionResults.length) return [{ test: place, reasons: [message] }];
    return assertionResults
      .filter((test) => test.status === 'failed')
      .map((test) => ({ test: `${place} › ${test.fullName}`, reasons: test.failureMessages }));
  });
  return { passed: report.numPassedTests, failures };
}

const specsIn = ({ title, specs, suites = [] }) =>
  [...specs, ...suites.flatMap(specsIn)].map((spec) => ({ ...spec, title: `${title} › ${spec.title}` }));

const passes = ({ tests }) => tests.every(({ status }) => status === 'expected');

/** Reads the journeys' report, and that of the second try of those that failed. */
export function readJourneys(file, secondTry) {
  const report = read(file);
  if (!report) return { passed: 0, unsteady: [], failures: [{ test: 'journeys', reasons: ['They wrote no report.'] }] };
  const mended = new Set(
    read(secondTry)
      ?.suites.flatMap(specsIn)
      .filter(passes)
      .map(({ id }) => id),
  );
  const describe = ({ title, tests }) => ({
    test: title,
    reasons: tests.flatMap(({ results }) => results.at(-1)?.errors ?? []).map(({ message }) => message),
  });
  const failed = report.suites.flatMap(specsIn).filter((spec) => !spec.ok);
  const unsteady = failed.filter(({ id }) => mended.has(id));
  return {
    passed: report.stats.expected + unsteady.length,
    unsteady: unsteady.map(describe),
    failures: [
      ...report.errors.map(({ message }) => ({ test: 'journeys', reasons: [message] })),
      ...failed.filter(({ id }) => !mended.has(id)).map(describe),
    ],
  };
}

/** Lines of a failure's text that help nobody: empty ones, code, and places in the tools. */
const NOISE = /^\s*$|^\s*>?\s*\d* \||^\s+at \S+:\d+$|node_modules/;
const LINES = 8;
const WIDTH = 200;

/** Gives a failed test's name, and the first lines of its reasons. */
export const describeFailure = ({ test, reasons }) =>
  [
    test,
    ...stripVTControlCharacters(reasons.join('\n'))
      .split('\n')
      .filter((line) => !NOISE.test(line))
      .slice(0, LINES)
      .map((line) => `  ${line.slice(0, WIDTH)}`),
  ].join('\n');
