import type { Locator, Page } from '@playwright/test';
import { soloEnChromium } from './firefox';

/**
 * Counts the presses of fingers as an iPhone does, to which each is a first one. By the page's clock they come 600 ms apart,
 * however long the runner takes. Clicks have a clock of their own, as on some iPhones.
 */
export async function contarComoIPhone(page: Page) {
  soloEnChromium(); // in Firefox the runner's finger touches nothing
  await page.addInitScript(() => {
    let instante = performance.now();
    addEventListener('pointerdown', () => (instante += 600), true);
    const contados = Object.getOwnPropertyDescriptor(UIEvent.prototype, 'detail')?.get;
    const detail = {
      get() {
        return Math.min(1, contados?.call(this));
      },
    };
    const timeStamp = {
      get(this: UIEvent) {
        return this.type === 'click' ? 0 : instante;
      },
    };
    Object.defineProperties(UIEvent.prototype, { detail, timeStamp });
  });
}

/** Presses something, and its place once more as soon as `entretanto` has come of that. */
export async function tocarDosVeces(cosa: Locator, entretanto?: Locator) {
  await cosa.scrollIntoViewIfNeeded();
  const { x, y, width, height } = (await cosa.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const tocar = () => cosa.page().touchscreen.tap(x + width / 2, y + height / 2);
  await tocar();
  await entretanto?.waitFor();
  await tocar();
}
