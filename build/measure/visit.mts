import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Browser, BrowserContext, Page } from '@playwright/test';
import { outputFolder } from '../output-folder.mjs';
import { ask, settled } from './phone.mts';
import { longestTask, onSlowPhone, SLOWER, TRACED } from './slow-phone.mts';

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

/** Weight of the kit that the portals' common script brings inside. */
const BROUGHT = gzipSync(readFileSync(join(outputFolder, 'kits/lit.js'))).length;

/** Script that reads what the page knows about its loading. It is text, so that no tool rewrites it. */
const RECORD = `new Promise((done) => {
  const KINDS = [[/\\/kits\\//, 'kits'], [/\\.js$/, 'scripts'], [/\\.css$/, 'styles'], [/\\.woff2$/, 'font'], [/\\.(svg|png|webp|ico)$/, 'pictures']];
  const kindOf = (address) => KINDS.find(([pattern]) => pattern.test(new URL(address).pathname))?.[1] ?? 'data';
  const entries = { 'largest-contentful-paint': [], 'layout-shift': [] };
  for (const type in entries)
    new PerformanceObserver((list) => entries[type].push(...list.getEntries())).observe({ type, buffered: true });
  const [page] = performance.getEntriesByType('navigation');
  const bytes = { page: page.encodedBodySize };
  for (const { name, encodedBodySize } of performance.getEntriesByType('resource')) {
    const brought = name.includes('/js/tesmor-utils.js') ? ${BROUGHT} : 0;
    bytes[kindOf(name)] = (bytes[kindOf(name)] ?? 0) + encodedBodySize - brought;
    bytes.kits = (bytes.kits ?? 0) + brought;
  }
  setTimeout(() => done({
    painted: entries['largest-contentful-paint'].at(-1)?.startTime ?? 0,
    shift: entries['layout-shift'].reduce((sum, { value, hadRecentInput }) => sum + (hadRecentInput ? 0 : value), 0),
    bytes,
  }), 100);
})`;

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
  const page = await context.newPage();
  await browser.startTracing(page, TRACED);
  await page.goto(path, { waitUntil: 'commit', timeout: 60_000 });
  const usable = await answers(page, start);
  const done = (await task?.(page)) ?? usable;
  await settled(page);
  const trace = await browser.stopTracing();
  const slowed = onSlowPhone(trace);
  const { painted, ...record } = await ask<Pick<Visit, 'painted' | 'shift' | 'bytes'>>(page, RECORD);
  await page.close();
  return {
    usable: slowed(usable),
    done: slowed(done),
    painted: slowed(painted),
    blocked: longestTask(trace) * SLOWER,
    ...record,
  };
}
