import { type Browser, type BrowserContext, type CDPSession, chromium, type Page } from '@playwright/test';
import { iniciar, type ServidorLocal } from '../../local-server/arranque';
import type { Portal } from '../../local-server/modelo/tipos';
import { estadoDe } from '../../tests/journeys/persona';
import { findBrowser } from '../browsers.mjs';
import { openSlowLine } from './slow-line.mts';

const SCHOOL = 'orvic318';
const IN_CLASS = '2026-10-13T10:20:00';
const QUIET = 1500;
const PHONE = { viewport: { width: 360, height: 740 }, isMobile: true, hasTouch: true, locale: 'es-MX' };

export interface Phones {
  school: ServidorLocal;
  browser: Browser;
  /** A new phone over slow 4G, at the portal's address and signed in when an account is named. */
  open(portal: Portal, account?: string): Promise<BrowserContext>;
  /** Bytes that have come over the line so far. */
  carried(): number;
  close(): Promise<void>;
}

/** Script that shows the browser the school's time; its timers run as always. */
export const setClock = (ahead: number) => `{
  const Real = Date;
  Date = class extends Real {
    static now = () => Real.now() + ${ahead};
    constructor(...given) { super(...(given.length ? given : [Date.now()])); }
  };
}`;

export async function openPhones(): Promise<Phones> {
  const school = await iniciar({ puerto: 0, pruebas: true, ahora: IN_CLASS });
  const slow = await openSlowLine(Number(new URL(school.origen).port));
  const browser = await chromium.launch({ executablePath: findBrowser('chromium-headless-shell') });
  return {
    school,
    browser,
    async open(portal, account) {
      const address = new URL(school.url(portal));
      address.port = String(slow.port);
      const storageState = account ? estadoDe(school, account, SCHOOL).storageState : undefined;
      for (const origin of storageState?.origins ?? []) origin.origin = address.origin;
      const context = await browser.newContext({ ...PHONE, baseURL: address.href, storageState });
      await context.addInitScript({ content: setClock(school.reloj.ahora().getTime() - Date.now()) });
      return context;
    },
    carried: slow.carried,
    async close() {
      await browser.close();
      slow.close();
      await school.cerrar();
    },
  };
}

const devices = new WeakMap<Page, Promise<CDPSession>>();

export function deviceOf(page: Page): Promise<CDPSession> {
  const device = devices.get(page) ?? page.context().newCDPSession(page);
  devices.set(page, device);
  return device;
}

/** Gives an expression's value inside the page. Playwright's own way would cost a slow phone thirty milliseconds. */
export async function ask<T>(page: Page, expression: string): Promise<T> {
  const device = await deviceOf(page);
  const { result, exceptionDetails } = await device.send('Runtime.evaluate', {
    expression,
    awaitPromise: true,
    returnByValue: true,
  });
  if (exceptionDetails) throw new Error(exceptionDetails.exception?.description ?? exceptionDetails.text);
  return result.value;
}

/** Waits until the page has asked for nothing more for a while. Answers that it never reads don't count. */
export async function settled(page: Page): Promise<void> {
  let last = performance.now();
  const ask = () => {
    last = performance.now();
  };
  for (const moment of ['request', 'response', 'requestfinished'] as const) page.on(moment as 'request', ask);
  await page.waitForLoadState('load');
  while (performance.now() - last < QUIET) await page.waitForTimeout(100);
}
