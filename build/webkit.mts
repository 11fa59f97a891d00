// Opens every page in WebKit, the engine of iPhones, and prints what is wrong with it there; pictures lie in
// node_modules/.cache/webkit. `npm run webkit -- tutor` opens those alone whose address has that word.
import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { filesIn } from './files.mts';
import { Browser } from './webkit/browser.mts';

const IN_CLASS = '2026-10-13T10:20:00';
const PICTURES = 'node_modules/.cache/webkit';
const SIZES = { phone: { width: 360, height: 740 }, desktop: { width: 1280, height: 720 } };
const LONGEST = 2800;
const [word = ''] = process.argv.slice(2);

const site = mkdtempSync(join(tmpdir(), 'site-'));
process.env.SITIO = site;
process.env.TZ = 'America/Mexico_City'; // of the schools
spawnSync(process.execPath, ['--import', 'tsx', 'build/build.mts'], { stdio: 'inherit' });

// These read the folder's name when they load.
const { iniciar } = await import('../local-server/arranque');
const { setClock } = await import('./measure/phone.mts');
const { comoScript } = await import('../tests/journeys/comun/modulo');
const { PAGINAS, quienAbre } = await import('../tests/journeys/comun/paginas');

/** Has each page tell what goes wrong, by the school's clock. */
function watchPages(): void {
  const clock = setClock(new Date(IN_CLASS).getTime() - Date.now());
  writeFileSync(join(site, 'watch.js'), clock + comoScript('build/webkit/watch.mts', 'watch'));
  for (const file of filesIn(site).filter((name) => name.endsWith('.html'))) {
    const page = readFileSync(join(site, file), 'utf8');
    writeFileSync(join(site, file), page.replace('<title>', '<script src="/watch.js"></script><title>'));
  }
}

watchPages();
const school = await iniciar({ puerto: 0, pruebas: true, ahora: IN_CLASS });

type Page = (typeof PAGINAS)[number];

interface Seen {
  faults: string[];
  height: number;
}

/** Has the page tell what is wrong with it, or the one that it leads to. */
const listen = (browser: Browser): Promise<Seen> =>
  browser.run<Seen>('return watch.look()').catch((error) => {
    if (/unload/.test(error)) return listen(browser);
    throw error;
  });

/** Signs in to an account, in a window that remembers nothing else. */
async function signIn(browser: Browser, cuenta: string | undefined): Promise<void> {
  const [portal, { escuela, storageState }] = quienAbre(school, cuenta, 'orvic318');
  await browser.renew();
  await browser.goto(school.url(portal, '/nada', escuela));
  await browser.setCookies(storageState?.cookies ?? []);
  for (const { name, value } of storageState?.origins[0]?.localStorage ?? [])
    await browser.run('localStorage.setItem(...arguments)', name, value);
}

async function look(browser: Browser, size: keyof typeof SIZES, { ruta, cuenta }: Page): Promise<string[]> {
  const { width, height: shown } = SIZES[size];
  await browser.resize({ width, height: shown });
  const [portal, { escuela }] = quienAbre(school, cuenta, 'orvic318');
  const url = school.url(portal, ruta, escuela);
  await browser.goto(url);
  const { faults, height } = await listen(browser);
  const end = await browser.url();
  await browser.resize({ width, height: Math.min(Math.max(height, shown), LONGEST) });
  await browser.run('return watch.dibujado()');
  await browser.takePicture(join(PICTURES, `${ruta.slice(1).replaceAll(/[^\w-]+/g, '-')}-${size}.png`));
  return end === url ? faults : [`leads to ${end}`, ...faults];
}

async function lookAtAll(size: keyof typeof SIZES): Promise<void> {
  const browser = await Browser.open(join(PICTURES, `settings-${size}`));
  const built = filesIn(site);
  let account: string | undefined | null = null;
  for (const page of PAGINAS.filter(({ ruta }) => ruta.includes(word) && built.includes(ruta.replace(/^\/|\?.*/g, ''))))
    try {
      if (page.cuenta !== account) await signIn(browser, page.cuenta);
      account = page.cuenta;
      const faults = await look(browser, size, page);
      console.log([`${page.ruta}, ${size}`, ...faults].join('\n  '));
    } catch (error) {
      console.log(`${page.ruta}, ${size}\n  ${error}`);
      account = null;
    }
  await browser.close();
}

try {
  mkdirSync(PICTURES, { recursive: true });
  await Promise.all([lookAtAll('phone'), lookAtAll('desktop')]);
} finally {
  await school.cerrar();
  rmSync(site, { recursive: true });
}
process.exit();
