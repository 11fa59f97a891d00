/*
 * Measures the pages in `PAGES` on a slow phone in three states: new, with everything stored from
 * an earlier visit, and without a network. `measurePage` takes three visits in each state through
 * `usualVisit`, which picks the middle figures, and prints them with their goals. The second and
 * third states share one context, which `settle` has filled beforehand, so their order matters.
 * Pages run one after another, because they share the line and its count of bytes.
 */
import type { BrowserContext } from '@playwright/test';
import type { Portal } from '../../local-server/modelo/tipos';
import { kilobytes, line, milliseconds, seconds } from './lines.mts';
import { type Phones, settled } from './phone.mts';
import { answers, touch, type Visit, type Visited, visit } from './visit.mts';

/**
 * `measurePage` takes out `name`, `portal` and `account`, and passes what is left to `visit`.
 */
interface Measured extends Visited {
  name: string;
  portal: Portal;
  account?: string;
}

const PAGES: Measured[] = [
  { name: 'Sign-in', path: '/index.html', portal: 'personal', start: '#login-form' },
  {
    name: 'Roll call',
    path: '/profesor/pase-lista.html',
    portal: 'profesor',
    account: 'docente',
    start: '.clase-card',
    // 10:20 is the hour at which the phones' school clock starts, and the class that
    // `openLargeClass` has activated before the pages are measured.
    async task(page) {
      await touch(page, '.clase-card', '10:20 -');
      return answers(page, '#lista-alumnos:not(.sin-activar) .asist-btn');
    },
  },
  {
    name: "Teacher's home",
    path: '/profesor/dashboard.html',
    portal: 'profesor',
    account: 'docente',
    start: '#clases-hoy a',
  },
  {
    name: 'Staff dashboard',
    path: '/admin/dashboard.html',
    portal: 'personal',
    account: 'admin',
    start: '#dashboard-widgets-grid:not(.opacity-0)',
  },
  {
    name: 'Student list',
    path: '/admin/alumnos.html',
    portal: 'personal',
    account: 'admin',
    start: '#alumnos .tesmor-empty',
  },
  {
    name: 'Class desk',
    path: '/admin/asistencia-clases.html',
    portal: 'personal',
    account: 'admin',
    start: '#clases-grid button',
  },
  {
    name: "Student's home",
    path: '/alumnos/dashboard.html',
    portal: 'alumno',
    account: 'alumno',
    start: '#clase-activa > *',
  },
  {
    name: 'Credential',
    path: '/alumnos/credencial-qr.html',
    portal: 'alumno',
    account: 'alumno',
    start: '#btn-lock-toggle',
  },
  {
    name: "Guardian's home",
    path: '/tutor/dashboard.html',
    portal: 'tutor',
    account: 'tutor',
    start: '#welcome-message',
  },
  {
    name: "Guardian's statement",
    path: '/tutor/estado-cuenta.html',
    portal: 'tutor',
    account: 'tutor',
    start: '#btn-pay',
  },
  {
    name: 'Payment desk',
    path: '/admin/cobranza/registro-pago.html',
    portal: 'personal',
    account: 'finanzas',
    start: '#metodos-pago button',
  },
  {
    name: "Velmar's calendar",
    path: '/velmar/',
    portal: 'alumno',
    account: 'velmar',
    start: '[role=tab]',
  },
];

/** Waits until the worker has stored the pages for days without a network. */
async function settle(context: BrowserContext, path: string) {
  const page = await context.newPage();
  await page.goto(path);
  // `ready` resolves once a worker is active, so a page that registers none would wait here
  // without end.
  await page.evaluate('navigator.serviceWorker.ready');
  await settled(page);
  // Closes the page but not the context, which keeps the stored files for the visits that follow.
  await page.close();
}

/** Gives the middle one of three visits, figure by figure: now and then a machine has something else to do. */
async function usualVisit(visitOnce: () => Promise<Visit>): Promise<Visit> {
  // One after another, since visits at the same time would compete for the processor and the line.
  const visits = [await visitOnce(), await visitOnce(), await visitOnce()];
  // Sorts by number and takes the second of three: 900, 1400 and 950 give 950. As each figure is
  // sorted by itself, `usable` and `painted` may come from different visits.
  const usual = (figure: Exclude<keyof Visit, 'bytes'>) =>
    visits.map((each) => each[figure]).sort((one, other) => one - other)[1] as number;
  return {
    usable: usual('usable'),
    done: usual('done'),
    painted: usual('painted'),
    shift: usual('shift'),
    blocked: usual('blocked'),
    bytes: (visits[0] as Visit).bytes,
  };
}

async function measurePage({ browser, open, carried }: Phones, { name, portal, account, ...page }: Measured) {
  const first = await usualVisit(async () => {
    // A new context for each of the three, because a second visit in the same one would find files
    // already stored.
    const newPhone = await open(portal, account);
    const visited = await visit(browser, newPhone, page);
    await newPhone.close();
    return visited;
  });

  const context = await open(portal, account);
  const before = carried();
  await settle(context, page.path);
  // `carried` counts everything since the line was opened, so the difference is what this phone
  // fetched, provided that no other phone is at work meanwhile.
  const stored = carried() - before;
  const second = await usualVisit(() => visit(browser, context, page));
  // Goes offline only after `settle` and the second visits, which need the network or may still
  // store something.
  await context.setOffline(true);
  const offline = await usualVisit(() => visit(browser, context, page));
  await context.close();

  // Kits and data are printed apart and stay out of the total. Kinds of 20,000 and 90,000 bytes
  // beside kits of 40,000 make 110 kB.
  const { kits = 0, data = 0, ...own } = first.bytes;
  const total = Object.values(own).reduce((sum, bytes) => sum + bytes, 0);
  const { task } = page;
  console.log(`\n${name}, on a phone four times slower, over slow 4G`);
  line('first visit: it answers to touch', seconds(first.usable));
  if (task) line('the first mark can be made', seconds(first.done));
  line('largest paint', seconds(first.painted), 'under 2.5 s');
  line('layout shift', first.shift.toFixed(3), 'under 0.1');
  line('longest blocked moment', milliseconds(first.blocked), 'under 50 ms');
  line('what it is made of, compressed', kilobytes(total), 'under 150 kB');
  for (const [kind, bytes] of Object.entries(own)) line(`  ${kind}`, kilobytes(bytes));
  line('kits besides', kilobytes(kits));
  line("the server's answers besides", kilobytes(data));
  line('all that comes until it works offline', kilobytes(stored));
  line('second visit: it answers to touch', seconds(second.usable), 'under 1 s');
  if (task) line('the first mark can be made', seconds(second.done));
  line('longest blocked moment', milliseconds(second.blocked), 'under 50 ms');
  line('without a network: it answers to touch', seconds(offline.usable), 'under 0.6 s');
  if (task) line('the first mark can be made', seconds(offline.done));
}

export async function measurePages(phones: Phones): Promise<void> {
  for (const page of PAGES) await measurePage(phones, page);
}
