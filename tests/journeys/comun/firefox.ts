import type { Browser, LaunchOptions } from '@playwright/test';

/** The Firefox of this system that runs the journeys in place of Chromium: `FIREFOX=/usr/bin/firefox-esr`. */
export const FIREFOX = process.env.FIREFOX;

export const COMO_FIREFOX: LaunchOptions = {
  channel: 'moz-firefox',
  executablePath: FIREFOX,
  firefoxUserPrefs: {
    'ui.prefersReducedMotion': 1,
    'dom.max_script_run_time': 0,
    'media.navigator.streams.fake': true,
    'media.navigator.permission.disabled': true,
  },
};

interface Mensaje {
  method?: string;
  params?: { download?: string; url?: string };
}

interface Hilo {
  send(orden: string, datos?: object): Promise<unknown>;
  dispatchMessage(mensaje: Mensaje): void;
}

/**
 * Joins the runner and a Firefox that is older than what it was written for: this one can't change what a page hears of
 * the device's colours, and gives downloads no name.
 */
export function entenderse(browser: Browser) {
  const { _connection } = browser as unknown as {
    _connection: { toImpl(uno: Browser): { _browserSession: Hilo } };
  };
  const hilo: Hilo = Object.getPrototypeOf(_connection.toImpl(browser)._browserSession);
  const { send, dispatchMessage } = hilo;
  hilo.send = async function (orden, datos) {
    return orden === 'emulation.setMediaFeaturesOverride' ? {} : send.call(this, orden, datos);
  };
  hilo.dispatchMessage = function (mensaje) {
    if (mensaje.params && mensaje.method?.startsWith('browsingContext.download'))
      mensaje.params.download ??= mensaje.params.url;
    dispatchMessage.call(this, mensaje);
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
