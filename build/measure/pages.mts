import type { BrowserContext, Page } from '@playwright/test';
import type { Portal } from '../../local-server/modelo/tipos';
import { kilobytes, line, milliseconds, seconds } from './lines.mts';
import { type Phones, settled } from './phone.mts';
import { answers, touch, visit } from './visit.mts';

/** Opens the class that is going on, as soon as it is offered. */
async function openClass(page: Page) {
  await answers(page, '.clase-card');
  await touch(page, '.clase-card', '10:20 -');
  await answers(page, '#lista-alumnos:not(.sin-activar) .asist-btn');
}

interface Measured {
  name: string;
  path: string;
  portal: Portal;
  account?: string;
  /** What the person waits for. */
  wanted: string;
  untilReady: (page: Page) => Promise<void>;
}

const PAGES: Measured[] = [
  {
    name: 'Sign-in',
    path: '/index.html',
    portal: 'personal',
    wanted: 'the form answers',
    untilReady: (page) => answers(page, '#login-form'),
  },
  {
    name: 'Roll call',
    path: '/profesor/pase-lista.html',
    portal: 'profesor',
    account: 'docente',
    wanted: 'the first mark can be made',
    untilReady: openClass,
  },
  {
    name: "Student's start page",
    path: '/alumnos/dashboard.html',
    portal: 'alumno',
    account: 'alumno',
    wanted: 'the menu answers',
    untilReady: (page) => answers(page, '#sidebar-container a'),
  },
  {
    name: 'Credential',
    path: '/alumnos/credencial-qr.html',
    portal: 'alumno',
    account: 'alumno',
    wanted: 'the card answers',
    untilReady: (page) => answers(page, '#btn-lock-toggle'),
  },
];

/** Until the worker has stored the pages for days without a network. */
async function settle(context: BrowserContext, path: string) {
  const page = await context.newPage();
  await page.goto(path);
  await page.evaluate('navigator.serviceWorker.ready');
  await settled(page);
  await page.close();
}

async function measurePage({ browser, open }: Phones, { name, path, portal, account, wanted, untilReady }: Measured) {
  const context = await open(portal, account);
  const first = await visit(browser, context, path, untilReady);
  await settle(context, path);
  const second = await visit(browser, context, path, untilReady);
  await context.setOffline(true);
  const offline = await visit(browser, context, path, untilReady);
  await context.close();

  const { kits = 0, data = 0, ...own } = first.bytes;
  const total = Object.values(own).reduce((sum, bytes) => sum + bytes, 0);
  console.log(`\n${name}, on a phone four times slower, over slow 4G`);
  line(`first visit: ${wanted}`, seconds(first.ready));
  line('largest paint', seconds(first.painted), 'under 2.5 s');
  line('layout shift', first.shift.toFixed(3), 'under 0.1');
  line('longest blocked moment', milliseconds(first.blocked), 'under 50 ms');
  line('what it is made of, compressed', kilobytes(total), 'under 150 kB');
  for (const [kind, bytes] of Object.entries(own)) line(`  ${kind}`, kilobytes(bytes));
  line('kits besides', kilobytes(kits));
  line("the server's answers besides", kilobytes(data));
  line('second visit', seconds(second.ready), 'under 1 s');
  line('longest blocked moment', milliseconds(second.blocked), 'under 50 ms');
  line('without a network', seconds(offline.ready), 'under 0.6 s');
}

export async function measurePages(phones: Phones): Promise<void> {
  for (const page of PAGES) await measurePage(phones, page);
}
