import { expect, type Page } from '@playwright/test';

/** Stops the page's clock, so that what passes by itself stays. A busy machine may need a second try to be ahead of it. */
export const pararReloj = (page: Page) =>
  expect(async () => page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))).toPass();
