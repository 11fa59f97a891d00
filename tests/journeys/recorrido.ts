import type { Page } from '@playwright/test';
import type * as Mirada from './mirada';
import { comoScript } from './modulo';
import { vigilarCalma } from './paginas';

declare global {
  /** What `mirada.ts` offers inside the page. */
  var mirada: typeof Mirada;
}

/** Gives a page the tools of `mirada.ts`. */
export const MIRADA = `${comoScript('tests/journeys/mirada.ts', 'mirada')}; window.mirada = mirada;`;

/** The walk is about one page. What it leads to is not opened. */
const OTRA_PAGINA = {
  contentType: 'text/html; charset=utf-8',
  body: '<html lang="es"><title>Otra</title><main><h1>Otra página</h1></main>',
};

interface Paradas {
  /** Before each press. */
  alMirar?: () => Promise<void>;
  /** After each press, when the page has drawn what came of it. */
  alPulsar?: (control: string) => Promise<void>;
  /** A control that shows and cannot be reached. */
  siNoSePuede?: (control: string) => void;
  /** Before the page is opened, also when it is opened again because the walk was led away. */
  alAbrir?: () => Promise<void>;
}

/** Opens a page and presses every control that it shows, also in the dialogs that come up, as a curious person would. */
export async function recorrer(page: Page, ruta: string, paradas: Paradas) {
  const enCalma = vigilarCalma(page);
  await page.addInitScript({ content: MIRADA });
  const otras = new RegExp(`^(?!.*(/components/|${ruta})).*\\.html`);
  await page.context().route(otras, (otra) => otra.fulfill(OTRA_PAGINA));

  const situacion = () => page.evaluate(() => mirada.situacion());
  const dondeEsta = () => page.url().replace(/#.*/, '');
  const abrir = async () => {
    await paradas.alAbrir?.();
    await page.goto(ruta);
    await enCalma();
  };
  const pulsados: string[] = [];
  async function pulsar(llave: string, antes: string) {
    const control = page.locator('[data-por-pulsar]');
    const valor = await control.getAttribute('data-por-pulsar');
    try {
      await (valor ? control.selectOption(valor, { timeout: 2000 }) : control.click({ timeout: 2000 }));
    } catch {
      if (antes !== (await situacion())) return; // a dialog came in between
      paradas.siNoSePuede?.(llave);
    }
    pulsados.push(llave);
    await enCalma();
    await paradas.alPulsar?.(llave);
    await page.evaluate(() => document.fullscreenElement && document.exitFullscreen()); // its size can't be changed
  }

  await abrir();
  const inicio = dondeEsta();
  for (;;) {
    await paradas.alMirar?.();
    const antes = await situacion();
    const llave = await page.evaluate((lista) => mirada.elegirControl(lista, 3), pulsados);
    if (llave) await pulsar(llave, antes);
    else if (!(await page.evaluate(() => mirada.dialogoAbierto() !== undefined))) return;
    else {
      await page.keyboard.press('Escape');
      await enCalma();
      if (antes === (await situacion())) await abrir();
    }
    if (dondeEsta() !== inicio) await abrir();
  }
}
