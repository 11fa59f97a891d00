// Films the real screens for the public page, and takes the README's pictures. Run it again when those screens have
// changed. Needs ffmpeg.
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Browser, type BrowserContextOptions, chromium, type Locator, type Page } from '@playwright/test';
import { iniciar, type ServidorLocal } from '../local-server/arranque';
import { abrirClase, activar, fila } from '../tests/journeys/comun/pase-lista';
import { abrirNavegador, estadoDe } from '../tests/journeys/persona';
import { findBrowser } from './browsers.mjs';

const OUT = 'public/video';
const PHONE = { viewport: { width: 360, height: 658 }, deviceScaleFactor: 1.5, isMobile: true, hasTouch: true };
const FAMILY = [
  ['tutor', '/tutor/dashboard.html', '#welcome-message'],
  ['tutor', '/tutor/estado-cuenta.html', '#btn-pay'],
  ['alumno', '/alumnos/dashboard.html', '#clase-activa > *'],
] as const;
const STEP = 0.05;
const STEPS_OF_A_MOVE = 8;

/** Takes one picture for each moment that looks different, and says how long it stands. */
class Film {
  #folder = mkdtempSync(join(tmpdir(), 'film-'));
  #list: string[] = [];
  #finger = { x: 300, y: 600 };

  constructor(readonly page: Page) {}

  async hold(seconds: number): Promise<void> {
    const name = `${String(this.#list.length).padStart(4, '0')}.png`;
    await this.page.screenshot({ path: join(this.#folder, name) });
    this.#list.push(`file ${name}\nduration ${seconds}`);
  }

  async tap(target: Locator, seconds = 0.5): Promise<void> {
    await target.scrollIntoViewIfNeeded();
    const box = await target.boundingBox();
    if (!box) throw new Error(`${target} cannot be seen`);
    const from = this.#finger;
    const to = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    for (let step = 1; step <= STEPS_OF_A_MOVE; step++) {
      const part = 1 - (1 - step / STEPS_OF_A_MOVE) ** 3;
      await this.#show(from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part);
      await this.hold(STEP);
    }
    await this.#show(to.x, to.y, true);
    await this.hold(2 * STEP);
    await target.click();
    await this.#show(to.x, to.y);
    this.#finger = to;
    await this.hold(seconds);
  }

  #show = (x: number, y: number, pressed = false) =>
    this.page.evaluate(
      ([x, y, size]) => {
        const finger = document.getElementById('dedo') ?? document.createElement('div');
        finger.id = 'dedo';
        finger.style.cssText = `position:fixed;z-index:9999;pointer-events:none;border-radius:50%;background:#0b1a2d55;
          border:2px solid #fff;width:${size}px;height:${size}px;left:${x - size / 2}px;top:${y - size / 2}px`;
        document.documentElement.append(finger);
      },
      [x, y, pressed ? 30 : 38] as const,
    );

  save(name: string): void {
    const last = this.#list.at(-1)?.split('\n')[0]; // the last duration counts only before another picture
    writeFileSync(join(this.#folder, 'list.txt'), [...this.#list, last].join('\n'));
    const input = ['-y', '-loglevel', 'error', '-f', 'concat', '-i', join(this.#folder, 'list.txt')];
    const encode = (file: string, ...how: string[]) => execFileSync('ffmpeg', [...input, ...how, join(OUT, file)]);
    const rate = ['-vf', 'fps=20,crop=trunc(iw/2)*2:trunc(ih/2)*2', '-pix_fmt', 'yuv420p', '-an'];
    encode(`${name}.webm`, ...rate, '-c:v', 'libvpx-vp9', '-crf', '38', '-b:v', '0', '-g', '400');
    encode(`${name}.mp4`, ...rate, '-c:v', 'libx264', '-crf', '28', '-preset', 'veryslow', '-movflags', '+faststart');
    encode('lista.webp', '-frames:v', '1', '-quality', '70');
    rmSync(this.#folder, { recursive: true });
  }
}

const showFiguresOnTop = (page: Page) =>
  page.evaluate(() => {
    document.querySelector('#panel-clase .figure')?.scrollIntoView();
    scrollBy(0, -12 - (document.getElementById('encabezado-clase')?.offsetHeight ?? 0));
  });

async function openClass(browser: Browser, school: ServidorLocal, device: BrowserContextOptions): Promise<Page> {
  school.reiniciar('2026-10-13T10:20:00');
  const { storageState } = estadoDe(school, 'docente', 'orvic318');
  const options = { ...device, storageState, locale: 'es-MX', reducedMotion: 'reduce' } as const;
  const page = await abrirNavegador(browser, school, 'profesor', options);
  await abrirClase(page);
  await activar(page);
  return page;
}

async function openOnPhone(browser: Browser, school: ServidorLocal): Promise<Page> {
  const page = await openClass(browser, school, PHONE);
  await page.waitForLoadState('networkidle'); // notices above the figures push them down
  await showFiguresOnTop(page);
  return page;
}

const button = (page: Page, student: number, mark: string) =>
  fila(page, student).getByRole('button', { name: mark, exact: true });

async function filmRollCall(page: Page): Promise<void> {
  const film = new Film(page);
  await film.hold(1);
  await film.tap(page.getByRole('button', { name: 'Todos presentes' }), 1);
  await film.tap(button(page, 2, 'Falta'));
  await film.tap(button(page, 4, 'Retardo'));
  await page.getByText('Guardado', { exact: true }).waitFor();
  await film.hold(2);
  film.save('pase-de-lista');
}

async function filmWithoutNetwork(page: Page): Promise<void> {
  const film = new Film(page);
  await film.hold(0.8);
  await page.context().setOffline(true);
  await film.hold(1);
  await film.tap(button(page, 1, 'Presente'));
  await film.tap(button(page, 2, 'Falta'));
  await page.getByText('Guardado local', { exact: true }).waitFor();
  await film.hold(1.6);
  await page.context().setOffline(false);
  await page.getByText('Sincronización completa').waitFor();
  await film.hold(2);
  film.save('sin-conexion');
}

async function photographRollCall(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Descartar' }).click();
  await page.getByRole('button', { name: 'Todos presentes' }).click();
  await button(page, 2, 'Falta').click();
  await button(page, 4, 'Retardo').click();
  await fila(page, 7).getByRole('button', { name: 'Salida temporal al baño' }).click();
  await page.getByRole('button', { name: 'Sanitario' }).click();
  await page.getByText('Guardado', { exact: true }).waitFor();
  await page.getByRole('button', { name: 'Recargar' }).click(); // everybody back to his place in the list
  await page.getByText('Datos recargados').waitFor();
  await page.clock.fastForward(192_000);
  await page.locator('.tesmor-toast').first().waitFor({ state: 'detached' });
  await showFiguresOnTop(page);
  await page.screenshot({ path: 'docs/tesmor.png' });
}

/** Takes one picture of the pages that a guardian and a student open on their phones. */
async function photographFamily(browser: Browser, school: ServidorLocal): Promise<void> {
  school.reiniciar('2026-10-13T10:20:00');
  const { tienda, cuenta } = school.escuelas.cuenta('alumno');
  if (cuenta.portal === 'alumno') tienda.conductas.set(cuenta.persona.Id_Alumnado, 'puntual'); // has come already
  const phones: string[] = [];
  for (const [account, path, ready] of FAMILY) {
    const { portal, storageState } = estadoDe(school, account, 'orvic318');
    const options = { ...PHONE, storageState, locale: 'es-MX', reducedMotion: 'reduce' } as const;
    const page = await abrirNavegador(browser, school, portal, options);
    await page.goto(path);
    await page.locator(ready).first().waitFor();
    await page.waitForLoadState('networkidle');
    phones.push((await page.screenshot()).toString('base64'));
    await page.context().close();
  }
  const page = await browser.newPage({ viewport: { width: 1280, height: 720 } });
  const pictures = phones.map((phone) => `<img src="data:image/png;base64,${phone}">`).join('');
  await page.setContent(`<style>
    body { display: flex; justify-content: space-evenly; align-items: center; height: 100vh; margin: 0; background: #dfe8f2 }
    img { width: 360px; border-radius: 20px }</style>${pictures}`);
  await page.screenshot({ path: 'docs/familia.png' });
}

process.env.TZ = 'America/Mexico_City';
mkdirSync(OUT, { recursive: true });
const school = await iniciar({ puerto: 0, pruebas: true });
const browser = await chromium.launch({ executablePath: findBrowser('chromium-headless-shell') });
try {
  await photographRollCall(await openClass(browser, school, { viewport: { width: 1280, height: 720 } }));
  await photographFamily(browser, school);
  await filmRollCall(await openOnPhone(browser, school));
  await filmWithoutNetwork(await openOnPhone(browser, school));
} finally {
  await browser.close();
  await school.cerrar();
}
process.exit();
