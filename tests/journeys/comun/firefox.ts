import { type Browser, type BrowserContext, type LaunchOptions, type Page, type Request, test } from '@playwright/test';

/** The Firefox of this system that runs the journeys in place of Chromium: `FIREFOX=/usr/bin/firefox-esr`. */
export const FIREFOX = process.env.FIREFOX;

/** Leaves out the journey that goes on with what Chromium alone lets the runner do, as to look into a service worker. */
export const soloEnChromium = () => test.skip(Boolean(FIREFOX), 'only Chromium lets the runner do this');

export const COMO_FIREFOX: LaunchOptions = {
  channel: 'moz-firefox',
  executablePath: FIREFOX,
  args: ['--remote-allow-system-access'],
  firefoxUserPrefs: {
    'ui.prefersReducedMotion': 1,
    'accessibility.ARIAElementReflection.enabled': false, // the runner and axe both ask for it, and the page crashes
    'ui.useOverlayScrollbars': 1, // as on phones
    'browser.download.alwaysOpenPanel': false, // it would take the keyboard from the page
    'browser.sessionhistory.max_total_viewers': 0, // the runner loses sight of a page that comes back as it was
    'dom.max_script_run_time': 0,
    'network.http.request.max-attempts': 1, // a request that a journey has lost would go out again
    'media.navigator.streams.fake': true,
    'media.navigator.permission.disabled': true,
    'security.webauth.webauthn_enable_softtoken': true,
    'security.webauth.webauthn_enable_usbtoken': false,
  },
};

interface Mensaje {
  method?: string;
  params?: { download?: string; url?: string; suggestedFilename?: string };
}

interface Hilo {
  send(orden: string, datos?: object): Promise<unknown>;
  dispatchMessage(mensaje: Mensaje): void;
}

interface Interno {
  _browserSession: Hilo;
  delegate: { _session: { sessionId: string } };
  headerValue(nombre: string): string | undefined;
  resourceType(): string;
}

type Externo = Browser | Page | Request;

const interno = (uno: Externo) =>
  (uno as unknown as { _connection: { toImpl(uno: Externo): Interno } })._connection.toImpl(uno);

/** Has the browser's own window do what no page may. Gives what comes of it. */
async function mandar(browser: Browser, expression: string): Promise<unknown> {
  const hilo = interno(browser)._browserSession;
  const { contexts } = (await hilo.send('browsingContext.getTree', { 'moz:scope': 'chrome' })) as {
    contexts: { context: string }[];
  };
  const respuesta = await hilo.send('script.evaluate', { expression, target: contexts[0], awaitPromise: false });
  const { result, exceptionDetails } = respuesta as {
    result?: { value?: unknown };
    exceptionDetails?: { text: string };
  };
  if (exceptionDetails) throw new Error(exceptionDetails.text);
  return result?.value;
}

/** Shows the page as on paper, or with motion: the runner can't tell Firefox so. */
function emularMedios(page: Page, browser: Browser) {
  const { sessionId } = interno(page).delegate._session;
  page.emulateMedia = async ({ media, reducedMotion } = {}) => {
    const ajustes = {
      ...(media !== undefined && { mediumOverride: media ?? '' }),
      ...(reducedMotion !== undefined && { prefersReducedMotionOverride: reducedMotion ?? 'none' }),
    };
    await mandar(
      browser,
      `Object.assign(ChromeUtils.importESModule('chrome://remote/content/shared/NavigableManager.sys.mjs')
        .NavigableManager.getBrowsingContextById('${sessionId}'), ${JSON.stringify(ajustes)}); 0`,
    );
  };
}

/** Has the runner know a stream of events by what it asks for: it would wait for its end. */
function distinguirAvisos(unaCualquiera: Request) {
  const clase: Interno = Object.getPrototypeOf(interno(unaCualquiera));
  const { resourceType } = clase;
  clase.resourceType = function () {
    return this.headerValue('accept') === 'text/event-stream' ? 'eventsource' : resourceType.call(this);
  };
}

const LLAVES = `Cc['@mozilla.org/webauthn/service;1'].getService(Ci.nsIWebAuthnService)`;

let lector: unknown;

/**
 * Gives the device a fingerprint reader that knows the finger, and takes away the one of the device before: the browser's
 * devices would share their keys. The function that comes back sets whether it knows the finger.
 */
export async function ponerLector(browser: Browser) {
  if (lector) await mandar(browser, `${LLAVES}.removeVirtualAuthenticator('${lector}')`);
  lector = await mandar(browser, `${LLAVES}.addVirtualAuthenticator('ctap2', 'internal', true, true, true, true)`);
  return async (loConoce: boolean) => {
    await mandar(browser, `${LLAVES}.setUserVerified('${lector}', ${loConoce})`);
  };
}

interface Impresion {
  page: { width: number; height: number };
}

/** Gives the paper its size: the runner says it in inches. */
const enCentimetros = ({ page: { width, height }, ...resto }: Impresion) => ({
  ...resto,
  page: { width: width * 2.54, height: height * 2.54 },
});

/**
 * Joins the runner and a Firefox that is older than what it was written for: this one can't change what a page hears of
 * the device's colours, and gives downloads no name. Whoever presses or types has their window in front: in one
 * behind, no field has the cursor, and no passkey opens.
 */
export function entenderse(browser: Browser) {
  browser.on('context', (context) => context.on('page', (page) => emularMedios(page, browser)));
  browser.once('context', (context) => context.once('request', distinguirAvisos));
  const hilo: Hilo = Object.getPrototypeOf(interno(browser)._browserSession);
  const { send, dispatchMessage } = hilo;
  hilo.send = async function (orden, datos) {
    if (orden === 'emulation.setMediaFeaturesOverride') return {};
    if (orden === 'input.performActions') await send.call(this, 'browsingContext.activate', datos);
    return send.call(this, orden, orden === 'browsingContext.print' ? enCentimetros(datos as Impresion) : datos);
  };
  hilo.dispatchMessage = function (mensaje) {
    const { method, params } = mensaje;
    if (params && method?.startsWith('browsingContext.download')) {
      params.download ??= params.url;
      params.suggestedFilename = params.suggestedFilename?.replace(/\(\d+\)(?=\.\w+$)/, ''); // an earlier file's name
    }
    dispatchMessage.call(this, mensaje);
  };
}

/** Has Firefox write where the cursor is, as people do: the runner would add to an address, and no field would change. */
export const escribirComoPersona = (context: BrowserContext) =>
  context.addInitScript(() => {
    const enUnMarco = () => (document.activeElement instanceof HTMLIFrameElement ? document.activeElement : undefined);
    const escribir = (texto: string) => enUnMarco() ?? void document.execCommand('insertText', false, texto);
    Object.defineProperty(window, '__pw_bidiInsertText', { get: () => escribir, set() {} });
  });

/** Leaves out the question that Firefox asks before it prints: nobody is there to answer it. */
export const sinImpresora = (context: BrowserContext) =>
  context.addInitScript(() => {
    const abrir = window.open.bind(window);
    const imprimir = () => {};
    window.print = imprimir;
    window.open = (...datos) => {
      const ventana = abrir(...datos);
      if (ventana && !datos[0]) ventana.print = imprimir;
      return ventana;
    };
  });

/** Has pages that opened without a network hear that it is back: Firefox tells them of a real network only. */
export async function avisarDeLaRed(context: BrowserContext) {
  await context.addInitScript(() => {
    if (navigator.onLine) return;
    Object.assign(window, { abiertaSinRed: true });
    addEventListener('online', () => Reflect.deleteProperty(window, 'abiertaSinRed'));
  });
  const { setOffline } = context;
  context.setOffline = async (sinRed) => {
    await setOffline.call(context, sinRed);
    if (sinRed) return;
    const avisar = () => 'abiertaSinRed' in window && dispatchEvent(new Event('online'));
    await Promise.all(context.pages().map((page) => page.evaluate(avisar)));
  };
}

/** Tells what Firefox reports as a page's error and isn't one, such as a line that was cut: no script stands behind it. */
export const esAvisoDeFirefox = ({ stack = '' }: Error) => stack.endsWith('undefined');

/** Deletes what an origin keeps beside its keys: `Storage.clearDataForOrigin` is Chromium's. */
export async function borrarBases() {
  for (const { name = '' } of await indexedDB.databases())
    await new Promise((listo) => {
      const borrado = indexedDB.deleteDatabase(name);
      borrado.onsuccess = listo;
      borrado.onerror = listo;
    });
  for (const name of await caches.keys()) await caches.delete(name);
}
