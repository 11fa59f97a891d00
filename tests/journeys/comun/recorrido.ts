import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import type * as Mirada from './mirada';
import type { Vista } from './mirada';
import { comoScript } from './modulo';
import { vigilarCalma } from './paginas';

declare global {
  /** Functions of `mirada.ts` inside the page. */
  var mirada: typeof Mirada;
}

/** Script that gives a page the functions of `mirada.ts`. */
const MIRADA = `${comoScript('tests/journeys/comun/mirada.ts', 'mirada')}; window.mirada = mirada;`;

const acompanadas = new WeakMap<Page, () => Promise<void>>();

/** Gives the pages that this tab opens the functions of `mirada.ts`. What comes back waits until the page is calm. */
export async function acompanar(page: Page): Promise<() => Promise<void>> {
  const acompanada = acompanadas.get(page);
  if (acompanada) return acompanada;
  await page.addInitScript({ content: MIRADA });
  await page.addInitScript(() => {
    Element.prototype.requestFullscreen = async () => {}; // the size of a full screen can't be changed
  });
  const enCalma = vigilarCalma(page);
  acompanadas.set(page, enCalma);
  return enCalma;
}

/** Presses so far, and which of them led to which dialog. */
class Camino {
  readonly pulsados: string[] = [];
  /** Controls that waited to be pressed when the last one was. */
  esperaban: string[] = [];
  readonly #puertas = new Map<string, { llave: string; vista: string }>();
  #ultimo: { llave: string; vista: string; quedan: boolean } | undefined;

  pulsar(llave: string, { nombre: vista, pendientes }: Vista) {
    this.pulsados.push(llave);
    this.esperaban = pendientes;
    this.#ultimo = { llave, vista, quedan: pendientes.length > 1 };
  }

  /** Tells whether a dialog was left before all of it was tried: then what leads there may be pressed once more. */
  llegar(vista: string): boolean {
    const ultimo = this.#ultimo;
    this.#ultimo = undefined;
    if (!ultimo || ultimo.vista === vista) return false;
    if (!this.#puertas.has(vista)) this.#puertas.set(vista, ultimo);
    return ultimo.quedan && this.#reabrir(ultimo.vista, vista);
  }

  #reabrir(dialogo: string, desde: string): boolean {
    const puerta = this.#puertas.get(dialogo);
    const lugar = puerta ? this.pulsados.indexOf(puerta.llave) : -1;
    if (!puerta || lugar < 0 || dialogo === desde || !dialogo.startsWith('dialog')) return false;
    this.pulsados.splice(lugar, 1);
    this.#reabrir(puerta.vista, desde);
    return true;
  }
}

/** Tells whether the frame is tried on this page: menu, top panel and what floats are the same on the whole portal. */
const conMarco = (ruta: string) => /\/dashboard\.html$|vista=calendario$/.test(ruta);

interface Recorrido {
  escuela: ServidorLocal;
  ruta: string;
  enCalma: () => Promise<void>;
  /** Writes something into the fields before each press. */
  escribiendo?: boolean;
  /** Presses only what may open a form, other than these. */
  salvo?: string[];
  /** Runs before each press, with the name of what is in front of the person. Gives true if it has changed that. */
  alMirar?: (vista: string) => Promise<unknown>;
  /** Tells that there is nothing more to look for. */
  basta?: () => Promise<boolean>;
  /** Runs after each press, when the page has drawn what came of it. */
  alPulsar?: (control: string) => Promise<void>;
  /** Hears of a control that shows and cannot be reached. */
  siNoSePuede?: (control: string) => void;
  /** Runs before the page is opened, also when it is opened again because the walk was led away. */
  alAbrir?: () => Promise<void>;
}

/** Forgets the codes that were asked for: else each page begins with the dialog for one. */
function olvidarCodigos() {
  if (location.protocol === 'about:') return; // no page yet, and no store
  history.replaceState(null, '');
  for (const clave of Object.keys(sessionStorage))
    if (clave.startsWith('tesmor_codigo_')) sessionStorage.removeItem(clave);
}

/** Opens a page and presses every control that it shows, also in its dialogs, as a curious person would. */
export async function recorrer(page: Page, { escuela, ruta, enCalma, escribiendo, salvo, ...paradas }: Recorrido) {
  escuela.servirSolo(ruta); // the walk is about this page, not about what it leads to
  const camino = new Camino();
  const ver = () =>
    page.evaluate(
      (como) => {
        if (como.escribiendo) mirada.llenarCampos();
        return mirada.mirar(como);
      },
      {
        pulsados: camino.pulsados,
        iguales: 3,
        escribiendo,
        salvo,
        sinMarco: !conMarco(ruta),
        esperaban: camino.esperaban,
      },
    );
  /** Does this again on the next page if a press has led there meanwhile. */
  const alLlegar = <Dato>(hacer: () => Promise<Dato>): Promise<Dato> =>
    hacer().catch(async (error) => {
      if (!/because of a navigation/.test(error)) throw error;
      await enCalma();
      return alLlegar(hacer);
    });
  const mirar = async (): Promise<Vista> => {
    const vista = await alLlegar(ver);
    if (!vista.cubierta) return vista;
    await enCalma();
    return mirar();
  };
  const dondeEsta = () => page.url().replace(/#.*/, '');

  let esNueva = true;
  /** Dialog that Escape was pressed in last: one that asks whether to close would come back to it for ever. */
  let dejado = '';
  async function abrir() {
    esNueva = true;
    await paradas.alAbrir?.();
    await page.evaluate(olvidarCodigos);
    await page.goto(ruta);
    await enCalma();
  }

  /** Control that could not be pressed at once: a notice in the way may go, or a dialog may have come in between. */
  let estorbado = '';
  async function pulsar({ llave, valor }: NonNullable<Vista['siguiente']>, vista: Vista) {
    const control = page.locator('[data-por-pulsar]');
    const paciencia = { timeout: llave === estorbado ? 5000 : 1000 };
    try {
      const punto = await page.evaluate(() => mirada.puntoAMano());
      if (valor) await control.selectOption(valor, paciencia);
      else if (punto) await page.mouse.click(punto.x, punto.y);
      else await control.click(paciencia);
    } catch {
      if (llave !== estorbado) {
        estorbado = llave;
        await enCalma();
        return alLlegar(() => page.evaluate(() => mirada.quitarAvisos()));
      }
      if (vista.nombre !== (await mirar()).nombre) return;
      paradas.siNoSePuede?.(llave);
    }
    esNueva = false;
    dejado = '';
    camino.pulsar(llave, vista);
    await enCalma();
    if (vista.enDialogo) await page.evaluate(() => mirada.focoDeVuelta());
    await paradas.alPulsar?.(llave);
  }

  await abrir();
  const inicio = dondeEsta();
  for (;;) {
    const vista = await mirar();
    if (camino.llegar(vista.nombre)) continue;
    const haCambiado = (await alLlegar(async () => paradas.alMirar?.(vista.nombre))) === true;
    if (await paradas.basta?.()) return;
    if (haCambiado) {
      camino.pulsados.pop(); // what led here may lead to more
      continue;
    }
    if (vista.siguiente) await pulsar(vista.siguiente, vista);
    else if (vista.enDialogo) {
      await page.keyboard.press('Escape');
      await enCalma();
      await page.evaluate(() => mirada.focoDeVuelta());
      if (esNueva && dondeEsta() !== inicio) return; // the page only says where to go from here
      if ([vista.nombre, dejado].includes((await mirar()).nombre)) await abrir();
      dejado = vista.nombre;
    } else if (vista.ocupada) await enCalma();
    else if (esNueva) return;
    else await abrir(); // what was pressed may have put something out of sight
    if (dondeEsta() !== inicio) await abrir();
  }
}
