// Mishaps on a device, between the things that its people do.
import type { BrowserContext, Page } from '@playwright/test';
import type { Falla } from '../../../local-server/pruebas';
import { ocultar, terminarEnServidor } from '../persona';
import { type Dia, enLaPagina } from './dia';

/** Tells a page, as the browser does, that the network is there or gone. */
function ponerConexion(hay: boolean) {
  Object.defineProperty(navigator, 'onLine', { configurable: true, value: hay });
  dispatchEvent(new Event(hay ? 'online' : 'offline'));
}

/**
 * Takes the school's server away or gives it back. Pages still open, as a service worker would keep them: the browser's
 * own switch, left off, would take them away too.
 */
export async function cambiarRed(dia: Dia) {
  const context = dia.page.context();
  const vuelve = dia.sinRed !== undefined;
  dia.anotar(vuelve ? 'the network is back' : 'the network goes');
  await dia.sinRed?.dispose();
  dia.sinRed = vuelve ? undefined : await context.addInitScript(ponerConexion, false);
  if (!vuelve) for (const seVa of [true, false]) await context.setOffline(seVa); // requests on their way are lost
  for (const page of context.pages()) await enLaPagina(() => page.evaluate(ponerConexion, vuelve));
}

const LENTA = 'takes seconds';

/** Lines to the school: each says what becomes of the things that people send. */
const LINEAS: Record<string, Falla> = {
  'is good': {},
  'brings nothing to the school': { perder: 'peticion' },
  'brings no answer back': { perder: 'respuesta' },
  'is slow': { retraso: 700 },
  [LENTA]: { retraso: 3000 },
  'leads to a server in trouble': { estado: 503, cuerpo: { success: false } },
  'leads to the sign-in page of a Wi-Fi': { estado: 200, cuerpo: '<h1>Bienvenido a la red</h1>' },
};

export const ponerLinea = (dia: Dia, linea = 'is good') =>
  dia.escuela.estorbar(({ metodo, camino }) => {
    if (dia.sinRed) return { perder: 'peticion' };
    if (metodo === 'GET') return linea === LENTA ? { hasta: dia.tarda(1000) } : undefined;
    dia.anotar(`    ${metodo} ${camino}`);
    const { retraso, ...falla } = LINEAS[linea] ?? {};
    return retraso ? { hasta: dia.tarda(retraso) } : falla;
  });

/** Lets a page play a full device, where nothing more can be stored. To really fill one takes too long. */
export const prepararEspacio = (context: BrowserContext) =>
  context.addInitScript(() => {
    const exigirEspacio = () => {
      if ('lleno' in window) throw Object.assign(new Error('The device is full.'), { name: 'QuotaExceededError' });
    };
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (clave, valor) {
      const crece = String(valor).length > (this.getItem(clave) ?? '').length;
      if (this === localStorage && crece) exigirEspacio();
      setItem.call(this, clave, valor);
    };
    const { put } = IDBObjectStore.prototype;
    IDBObjectStore.prototype.put = function (...datos) {
      exigirEspacio();
      return put.apply(this, datos);
    };
  });

export function cambiarLinea(dia: Dia) {
  const linea = dia.azar.uno(Object.keys(LINEAS));
  dia.anotar(`the line ${linea}`);
  ponerLinea(dia, linea);
}

async function otraPagina(dia: Dia, terminar: (page: Page) => Promise<unknown>) {
  const anterior = dia.page;
  const ruta = new URL(anterior.url()).pathname;
  dia.page = await anterior.context().newPage();
  await terminar(anterior);
  await dia.page.goto(ruta);
}

/** Kills all tabs of the browser at once, but for the newest. */
async function matar(page: Page) {
  const pestanas = page.context().pages();
  const viejas = pestanas.slice(0, -1);
  const muertes = viejas.map((una) => una.waitForEvent('crash'));
  for (const una of viejas) {
    const navegador = await page.context().newCDPSession(una);
    void navegador.send('Page.crash').catch(() => {});
  }
  await Promise.all(muertes);
  for (const una of viejas) await una.close();
}

async function cerrar(page: Page) {
  page.on('dialog', (pregunta) => pregunta.accept());
  // A page that is just loading anew stays open.
  for (const espera of [1000, 4000]) {
    const cierre = page.waitForEvent('close', { timeout: espera });
    await page.close({ runBeforeUnload: true });
    if (await cierre.catch(() => undefined)) return;
  }
}

export const ESTORBOS: ((dia: Dia) => Promise<unknown>)[] = [
  cambiarRed,
  async function espacio(dia) {
    dia.anotar('the device is full, as long as this page is open');
    await dia.llenar();
  },
  async function cierre(dia) {
    dia.anotar('the tab is closed, and another one opened');
    await otraPagina(dia, cerrar);
  },
  async function muerte(dia) {
    dia.anotar('the browser is killed, and opened again');
    await otraPagina(dia, matar);
  },
  async function pestana(dia) {
    const anterior = dia.page;
    const otra = dia.otraPestana();
    dia.anotar(otra ? 'the other tab comes to the front' : 'a second tab is opened');
    dia.page = otra ?? (await anterior.context().newPage());
    await enLaPagina(() => ocultar(anterior, true));
    if (otra) await enLaPagina(() => ocultar(otra, false));
    else await dia.page.goto(new URL(anterior.url()).pathname);
  },
  async function sesion(dia) {
    dia.anotar('the session ends at the school');
    await terminarEnServidor(dia.page, dia.escuela);
  },
  (dia) => dia.descansa(),
  async function persona(dia) {
    const otra = dia.azar.uno(dia.cuentas);
    if (otra === dia.quien) return;
    dia.anotar(`${otra} signs in`); // another tab may still show the person before
    await dia.entra(otra);
  },
];
