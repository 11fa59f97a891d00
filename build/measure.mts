// Prints how long building, checking and opening pages takes. Judging the figures is up to the reader.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { createServer, request } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createGzip, gzipSync } from 'node:zlib';
import { type BrowserContext, chromium } from '@playwright/test';
import { findBrowser } from './browsers.mjs';
import { openSite } from './site.mts';

const PAGES = [
  ['admin', '/admin/dashboard.html'],
  ['docente', '/profesor/dashboard.html'],
  ['alumno', '/alumnos/dashboard.html'],
  ['tutor', '/tutor/dashboard.html'],
] as const;

const site = mkdtempSync(join(tmpdir(), 'site-'));
process.env.SITIO = site;

const line = (name: string, figure: string, goal: string) =>
  console.log(`  ${name.padEnd(44)}${figure.padStart(9)}   ${goal}`);
const seconds = (ms: number) => `${(ms / 1000).toFixed(2)} s`;

async function timed(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}

const node =
  (...command: string[]) =>
  () =>
    spawnSync(process.execPath, command, { stdio: 'ignore' });

async function measureBuilding() {
  console.log('\nBuilding');
  line('everything', seconds(await timed(node('--import', 'tsx', 'build/build.mts'))), 'under 5 s');
  const update = await openSite({ out: site, minify: false });
  await update();
  for (const changed of [
    'src/profesor/dashboard/dashboard.page.ts',
    'src/runtime/ajustes.ts',
    'src/estilos/tokens.css',
  ])
    line(
      `again after a change to ${changed.split('/').at(-1)}`,
      seconds(await timed(() => update([changed]))),
      'under 0.3 s',
    );
  const check = async () => {
    node('node_modules/@biomejs/biome/bin/biome', 'check')();
    node('node_modules/typescript/bin/tsc', '-b', '--force')();
  };
  line('types, lint and format', seconds(await timed(check)), 'under 20 s');
}

/** Stands before the local server and compresses, as the servers of the real site do. */
async function compress(port: number) {
  const proxy = createServer((asked, answer) => {
    const { method, url, headers } = asked;
    const forward = request({ host: 'localhost', port, method, path: url, headers }, (given) => {
      const isText = /^(text\/(?!event-stream)|application\/json|image\/svg)/.test(given.headers['content-type'] ?? '');
      if (isText && given.statusCode === 200) {
        const { 'content-length': _, ...rest } = given.headers;
        answer.writeHead(200, { ...rest, 'content-encoding': 'gzip' });
        given.pipe(createGzip()).pipe(answer);
      } else {
        answer.writeHead(given.statusCode ?? 500, given.headers);
        given.pipe(answer);
      }
    });
    asked.pipe(forward.on('error', () => answer.destroy()));
  });
  await new Promise<void>((ready) => proxy.listen(0, 'localhost', ready));
  return { port: (proxy.address() as AddressInfo).port, close: () => proxy.close() };
}

/** Milliseconds until the page's scripts have run and it has drawn itself: from then on it answers to touch. */
async function openOnSlowPhone(context: BrowserContext, address: string): Promise<number> {
  const page = await context.newPage();
  const device = await context.newCDPSession(page);
  await device.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  await device.send('Network.enable');
  await device.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: 1.6e6 / 8,
    uploadThroughput: 0.75e6 / 8,
  });
  await page.goto(address, { waitUntil: 'domcontentloaded', timeout: 60_000 });
  const ready = await page.evaluate(
    () => new Promise<number>((ready) => requestAnimationFrame(() => setTimeout(() => ready(performance.now())))),
  );
  await page.waitForLoadState('load');
  await page.evaluate(() => navigator.serviceWorker.ready); // a second visit comes when the first has settled
  await page.close();
  return ready;
}

/** Compressed size of what a page asks for besides its kits. */
function weighPage(path: string): number {
  const own = [...readFileSync(site + path, 'utf8').matchAll(/(?:src|href)="(\/(?:js|css)\/[^?"]+)/g)];
  return own.reduce((sum, [, address = '']) => sum + gzipSync(readFileSync(site + address)).length, 0);
}

async function measurePages() {
  spawnSync(process.execPath, ['--import', 'tsx', 'build/build.mts'], { stdio: 'ignore' });
  const { iniciar } = await import('../local-server/arranque'); // reads the folder's name when it loads
  const { estadoDe } = await import('../tests/journeys/persona');
  const server = await iniciar({ puerto: 0, pruebas: true });
  const proxy = await compress(Number(new URL(server.origen).port));
  const browser = await chromium.launch({ executablePath: findBrowser('chromium-headless-shell') });
  console.log('\nOpening a page on a phone four times slower, over slow 4G');
  for (const [account, path] of PAGES) {
    const { portal, storageState } = estadoDe(server, account, 'orvic318');
    const address = new URL(server.url(portal, path));
    address.port = String(proxy.port);
    for (const origin of storageState.origins) origin.origin = address.origin;
    const context = await browser.newContext({ storageState, viewport: { width: 360, height: 740 } });
    line(`${path}, first visit`, seconds(await openOnSlowPhone(context, address.href)), 'under 3 s');
    line('second visit', seconds(await openOnSlowPhone(context, address.href)), 'under 1 s');
    line('scripts and styles', `${Math.round(weighPage(path) / 1000)} kB`, 'under 150 kB');
    await context.close();
  }
  await browser.close();
  proxy.close();
  await server.cerrar();
}

try {
  await measureBuilding();
  await measurePages();
} finally {
  rmSync(site, { recursive: true });
}
process.exit();
