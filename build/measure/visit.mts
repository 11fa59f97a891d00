import type { Browser, BrowserContext, Page } from '@playwright/test';
import { ask, openPage, settled } from './phone.mts';

export interface Visit {
  /** Milliseconds until the page answers to touch. */
  usable: number;
  /** Until the person has done there what leads to the purpose of the visit. */
  done: number;
  /** Until the largest thing in view was drawn. */
  painted: number;
  /** How much of what was drawn jumped. */
  shift: number;
  /** The longest time for which the page, once it was seen, could not answer. */
  blocked: number;
  /** Compressed, by kind. */
  bytes: Record<string, number>;
}

export interface Visited {
  path: string;
  /** Selector of what must be there before anybody can begin. */
  start: string;
  /** Does what the visit is for, and gives when it was done. */
  task?: (page: Page) => Promise<number>;
}

interface TraceEvent {
  name: string;
  /** Numbers of the process, and of the thread in it. */
  pid: number;
  tid: number;
  /** Microseconds. */
  ts: number;
  /** Microseconds of the processor's time: other work of this machine doesn't count. */
  tdur?: number;
}

/** Script that reads what the page knows about its loading. It is text, so that no tool rewrites it. */
const RECORD = `new Promise((done) => {
  const KINDS = [[/^\\/kits\\//, 'kits'], [/\\.js$/, 'scripts'], [/\\.css$/, 'styles'], [/\\.woff2$/, 'font'], [/\\.(svg|png|webp|ico)$/, 'pictures']];
  const kindOf = (address) => KINDS.find(([pattern]) => pattern.test(new URL(address).pathname))?.[1] ?? 'data';
  const entries = { 'largest-contentful-paint': [], 'layout-shift': [] };
  for (const type in entries)
    new PerformanceObserver((list) => entries[type].push(...list.getEntries())).observe({ type, buffered: true });
  const [page] = performance.getEntriesByType('navigation');
  const bytes = { page: page.encodedBodySize };
  for (const { name, encodedBodySize } of performance.getEntriesByType('resource'))
    bytes[kindOf(name)] = (bytes[kindOf(name)] ?? 0) + encodedBodySize;
  setTimeout(() => done({
    painted: entries['largest-contentful-paint'].at(-1)?.startTime ?? 0,
    shift: entries['layout-shift'].reduce((sum, { value, hadRecentInput }) => sum + (hadRecentInput ? 0 : value), 0),
    bytes,
  }), 100);
})`;

/**
 * Gives the longest task since the page was first seen, in milliseconds. Before that, the browser's own work takes
 * longer than all that we judge, even for an empty page. Tasks of other pages that the browser holds ready don't count.
 */
export function longestTask(trace: Buffer): number {
  const { traceEvents: events }: { traceEvents: TraceEvent[] } = JSON.parse(trace.toString());
  const paints = events.filter(({ name }) => name === 'firstContentfulPaint');
  const seen = paints.reduce((last, paint) => (paint.ts > last.ts ? paint : last));
  const tasks = events.filter(
    ({ name, pid, tid, ts }) =>
      name === 'ThreadControllerImpl::RunTask' && pid === seen.pid && tid === seen.tid && ts > seen.ts,
  );
  return Math.max(0, ...tasks.map(({ tdur = 0 }) => tdur / 1000));
}

/**
 * Waits until an element is drawn on a page whose scripts have run: from then on it answers to touch. Gives the time since
 * the page was asked for. Looks only when something has changed: looking at every frame would have the page draw frames
 * that nobody needs.
 */
export const answers = (page: Page, selector: string) =>
  ask<number>(
    page,
    `(async () => {
    const isThere = () => document.readyState !== 'loading' && document.querySelector('${selector}');
    await new Promise((there) => {
      const look = () => isThere() && (changes.disconnect(), there());
      const changes = new MutationObserver(look);
      changes.observe(document, { subtree: true, childList: true, attributes: true });
      document.addEventListener('readystatechange', look);
      look();
    });
    const frame = () => new Promise((next) => requestAnimationFrame(next));
    await frame();
    await frame();
    return performance.now();
  })()`,
  );

/** Touches the first of these elements with this text in it. Playwright's own way would take a slow phone long. */
export async function touch(page: Page, selector: string, text = ''): Promise<void> {
  const [x, y] = await ask<[number, number]>(
    page,
    `(() => {
    const element = [...document.querySelectorAll('${selector}')].find((one) => one.textContent.includes('${text}'));
    element.scrollIntoView({ block: 'nearest' });
    const { x, y, width, height } = element.getBoundingClientRect();
    return [x + width / 2, y + height / 2];
  })()`,
  );
  await page.touchscreen.tap(x, y);
}

/** Opens a page as somebody does who wants to get something done there. */
export async function visit(browser: Browser, context: BrowserContext, { path, start, task }: Visited): Promise<Visit> {
  const page = await openPage(context);
  await browser.startTracing(page, { categories: ['toplevel', 'loading'] });
  await page.goto(path, { waitUntil: 'commit', timeout: 60_000 });
  const usable = await answers(page, start);
  const done = (await task?.(page)) ?? usable;
  await settled(page);
  const blocked = longestTask(await browser.stopTracing());
  const record = await ask<Omit<Visit, 'usable' | 'done' | 'blocked'>>(page, RECORD);
  await page.close();
  return { usable, done, blocked, ...record };
}
