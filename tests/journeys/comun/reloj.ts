import { expect, type Page } from '@playwright/test';

/** Stops the page's clock, so that passing notices stay. A busy machine may be too late for the first try. */
export const pararReloj = (page: Page) =>
  expect(async () => page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))).toPass();
