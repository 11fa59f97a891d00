import { existsSync } from 'node:fs';
import type { BrowserContext, Page } from '@playwright/test';
import { outputFolder } from '../../../build/output-folder.mjs';
import { guionDeSimuladores } from '../../../local-server/paginas/simuladores';
import type { OpcionesEscritorio } from '../../../src/runtime/plataforma/simuladores/escritorio';
import type { Llamada } from '../../../src/runtime/plataforma/simuladores/llamadas';
import type { OpcionesTelefono } from '../../../src/runtime/plataforma/simuladores/telefono';
import type { CredencialNfc, EtiquetaNfc } from '../../../src/runtime/plataforma/telefono';
import { soloEnChromium } from './firefox';

/** Runs every page that this browser opens from now on inside the shell. Gives the list of what they ask of it. */
async function instalar(context: BrowserContext, shell: 'telefono' | 'escritorio', options: object) {
  const llamadas: Llamada[] = [];
  await context.exposeFunction('anotarLlamada', (call: Llamada) => llamadas.push(call));
  await context.addInitScript(`${await guionDeSimuladores()}; simular.${shell}(${JSON.stringify(options)});`);
  return llamadas;
}

/** Runs the browser's pages inside the phone app, and gives the phone to whoever holds it. */
export async function ponerEnTelefono(page: Page, options: OpcionesTelefono = {}) {
  const llamadas = await instalar(page.context(), 'telefono', options);
  /** Lets something happen on the phone. This call answers first, as the page may leave for another one then. */
  const ocurre = (event: string, data: object = {}) =>
    page.evaluate(([name, detail]) => void setTimeout(() => window.telefonoSimulado?.emitir(name, detail)), [
      event,
      data,
    ] as const);
  const escucha = (plugin: string) =>
    page.waitForFunction((name) => window.telefonoSimulado?.recibe(name) === true, plugin);

  return {
    /** Pages' calls to the phone so far, as `{ operacion: 'StatusBar.setStyle', datos }`. */
    llamadas,
    ocurre,
    /** Holds a card or another phone to this one, as soon as it reads. */
    async acercarTarjeta(tag: EtiquetaNfc | CredencialNfc) {
      await escucha('TesmorNfc');
      await ocurre('TesmorNfc.onNfcTagDetected', tag);
    },
    /** Brings a Bluetooth beacon near, as soon as the phone listens. Bytes by company identifier. */
    async oirBaliza({ name, rssi, bytes = {} }: { name?: string; rssi: number; bytes?: Record<string, number[]> }) {
      await escucha('BluetoothLe');
      const manufacturerData = Object.fromEntries(
        Object.entries(bytes).map(([company, list]) => [company, Buffer.from(list).toString('hex')]),
      );
      await ocurre('BluetoothLe.onScanResult', { rssi, localName: name, manufacturerData });
    },
    pulsarAtras: () => ocurre('App.backButton', { canGoBack: true }),
    /** Credential that a reader gets when it touches this phone. */
    credencial: () =>
      llamadas.findLast(({ operacion }) => operacion.endsWith('StudentEmulationData'))?.datos as
        | CredencialNfc
        | undefined,
    /** Beacon that other phones in the room hear. */
    baliza: () =>
      llamadas.findLast(({ operacion }) => operacion === 'BluetoothLe.startAdvertising')?.datos as
        | { name: string }
        | undefined,
    /** Reads what the phone keeps outside the page's own stores. */
    preferencias: () => page.evaluate(async () => (await window.telefonoSimulado?.preferencias()) ?? {}),
  };
}

/** Installs the pages with the phone app: they open without a network too. */
export async function llevarPaginas(page: Page) {
  soloEnChromium();
  const context = page.context();
  await context.grantPermissions(['local-network-access']); // pages from no server need it to call this one
  await context.route(
    ({ pathname }) => !pathname.startsWith('/api/'),
    (route) => {
      const { pathname } = new URL(route.request().url());
      const path = outputFolder + (pathname.endsWith('/') ? `${pathname}index.html` : pathname);
      return existsSync(path) ? route.fulfill({ path }) : route.fallback();
    },
  );
}

/** Runs the browser's pages inside the Windows app, and gives the machine to whoever sits at it. */
export async function ponerEnEscritorio(page: Page, options: OpcionesEscritorio = {}) {
  const llamadas = await instalar(page.context(), 'escritorio', options);
  return {
    /** Pages' messages to the shell so far, as `{ operacion: 'BIO_START_CAPTURE', datos }`. */
    llamadas,
    /** Sends the page a message of the shell, as an object or as its JSON text. */
    dice: (message: object | string) => page.evaluate((said) => window.escritorioSimulado?.decir(said), message),
  };
}
