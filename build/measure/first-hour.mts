/*
 * Measures staff pages of a large school in two ways. `measureFollowing` leaves a page open while
 * students come in, and counts its requests and its longest task; `measureLong` presses one button
 * and looks for the longest task that follows. Both start a trace before the page opens, wait with
 * `atRest`, and hand the time it gives to `longestTask`, which leaves out tasks that began
 * earlier. They share one server and one browser context, and run one page at a time.
 */
import { type BrowserContext, chromium, type Page } from '@playwright/test';
import { iniciar, type ServidorLocal } from '../../local-server/arranque';
import { registrarAcceso } from '../../local-server/tienda/asistencia/accesos';
import { estadoDe } from '../../tests/journeys/persona';
import { findBrowser } from '../browsers.mjs';
import { line, milliseconds } from './lines.mts';
import { ask, setClock, settled } from './phone.mts';
import { longestTask, SLOWER, TRACED } from './slow-phone.mts';

const SCHOOL = 'grande';
const FIRST_HOUR = '2026-10-13T07:10:00';
const SCREEN = { width: 1366, height: 700 };
/**
 * At one entry a second this makes about 20 entries, so the goal of under 40 requests allows fewer
 * than about two for an entry.
 */
const SECONDS = 20;

/** Pages that follow what happens at school, and what must be there before they do. */
const FOLLOWING = [
  ['Notices', '/admin/caja-notificaciones.html?tab=torniquetes', '#feed-accesos li'],
  ['Class desk', '/admin/asistencia-clases.html', '#clases-grid button'],
] as const;

/**
 * One action for `measureLong`, which opens `path`, runs `prepare` if there is one, waits for
 * `press`, clicks it and waits for `shows`.
 */
interface Step {
  name: string;
  path: string;
  /** Brings the page to where the step begins. */
  prepare?: (page: Page) => Promise<unknown>;
  /** What is pressed, and what shows that it was done. */
  press: string;
  shows: string;
}

/** What shows or asks about the most records at once. */
const LONG: Step[] = [
  {
    name: 'General report of a month',
    path: '/admin/reportes-estadisticas.html',
    press: '[data-report=general]',
    shows: '#tabla-general-container tbody tr',
  },
  {
    name: 'Question before a shift is marked',
    path: '/admin/gestionar-asistencia.html',
    async prepare(page) {
      await page.locator('#turno').selectOption({ index: 1 }, { force: true });
      // Counts from zero, so this waits until at least 31 rows are there.
      await page.locator('#registros tbody tr').nth(30).waitFor();
    },
    press: '#marcar-todos',
    shows: '.swal2-confirm',
  },
  {
    name: 'Assignments by subject',
    path: '/admin/asignaciones.html',
    press: '#vistas-asignaciones [value=por-materia]',
    shows: '#lista-asignaciones article h2',
  },
];

/** Waits until the page asks for nothing more, and has drawn its long lists to the end. Gives the time by its own clock. */
async function atRest(page: Page): Promise<number> {
  await settled(page);
  // The collection is live, so its length follows the page. With 900 elements, then 1,400, then
  // still 1,400, the loop waits twice, 4 s in all. The time it returns counts from the page's
  // navigation, as `longestTask` expects.
  return ask(
    page,
    `(async () => {
    const elements = document.getElementsByTagName('*');
    for (let before = 0; before !== elements.length; ) {
      before = elements.length;
      await new Promise((next) => setTimeout(next, 2000));
    }
    return performance.now();
  })()`,
  );
}

/** Has a student come in each second, as long as `work` takes. */
async function whileTheyComeIn<Result>({ escuelas }: ServidorLocal, work: () => Promise<Result>): Promise<Result> {
  const { tienda } = escuelas.cuenta('admin', SCHOOL);
  const students = tienda.alumnos.values();
  const gate = setInterval(() => {
    const { value } = students.next();
    // Once the students run out, `value` is undefined and the tick does nothing.
    if (value) registrarAcceso(tienda, value, { movimiento: 'ENTRADA', metodo: 'QR' });
  }, 1000);
  // Stops the entries when the work fails too; otherwise the timer would go on changing the school
  // during later measurements.
  return work().finally(() => clearInterval(gate));
}

async function measureFollowing(
  school: ServidorLocal,
  context: BrowserContext,
  [name, path, start]: (typeof FOLLOWING)[number],
) {
  const page = await context.newPage();
  const browser = context.browser();
  // Has to come before `goto`: `longestTask` looks in the trace for the start of the navigation
  // and the first paint.
  await browser?.startTracing(page, TRACED);
  await page.goto(path);
  await page.locator(start).first().waitFor();
  const since = await atRest(page);
  let requests = 0;
  // Listens from here on, so the requests of the page's own loading don't count.
  page.on('request', (request) => {
    if (request.url().includes('/api/')) requests++;
  });
  await whileTheyComeIn(school, () => page.waitForTimeout(SECONDS * 1000));
  const trace = await browser?.stopTracing();
  await page.close();
  line(`${name}: requests in ${SECONDS} s`, String(requests), 'under 40');
  // A task that took 40 ms of this machine's processor is printed as 160 ms.
  if (trace) line('longest blocked moment', milliseconds(longestTask(trace, since) * SLOWER), 'under 200 ms');
}

async function measureLong(context: BrowserContext, { name, path, prepare, press, shows }: Step) {
  const page = await context.newPage();
  const browser = context.browser();
  await browser?.startTracing(page, TRACED);
  await page.goto(path);
  await prepare?.(page);
  await page.locator(press).waitFor();
  const since = await atRest(page);
  // The selector stands between single quotes inside the expression, so a `press` may not contain
  // one.
  await ask(page, `document.querySelector('${press}').click()`);
  await page.locator(shows).first().waitFor({ timeout: 120_000 });
  // Rests again before the trace ends, so that rows drawn after the first one count too.
  await atRest(page);
  const trace = await browser?.stopTracing();
  await page.close();
  if (trace) line(name, milliseconds(longestTask(trace, since) * SLOWER), 'under 200 ms');
}

/** Measures the staff's pages in a school with 2,000 students, while these come in. */
export async function measureFirstHour(): Promise<void> {
  const school = await iniciar({ puerto: 0, pruebas: true, ahora: FIRST_HOUR });
  const browser = await chromium.launch({ executablePath: findBrowser('chromium-headless-shell') });
  const { portal, storageState } = estadoDe(school, 'admin', SCHOOL);
  const context = await browser.newContext({
    baseURL: school.url(portal, '/', SCHOOL),
    storageState,
    viewport: SCREEN,
    locale: 'es-MX',
  });
  // Set on the context before a page exists, so that the pages' scripts start with the school's
  // hour.
  await context.addInitScript({ content: setClock(school.reloj.ahora().getTime() - Date.now()) });
  console.log('\nThe first hour of a large school, 60 entries a minute, on a computer four times slower');
  for (const page of FOLLOWING) await measureFollowing(school, context, page);
  for (const step of LONG) await measureLong(context, step);
  await browser.close();
  await school.cerrar();
}
