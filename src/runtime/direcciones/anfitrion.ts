import { ESQUEMAS_TELEFONO, HOSTS_ESCRITORIO } from '../ajustes';
import { canalEscritorio } from '../plataforma/escritorio';
import { enTelefono } from '../plataforma/telefono';

/** The phone app around the page, or one of its own pages. */
export const esTelefono = () => enTelefono() || ESQUEMAS_TELEFONO.has(location.protocol);

export const esEscritorio = () =>
  canalEscritorio() !== undefined ||
  globalThis.__TESMOR_DESKTOP_ENV__ !== undefined ||
  HOSTS_ESCRITORIO.has(location.hostname.toLowerCase());

/** How the phone app serves packaged pages: `localhost` without a port of its own. */
const esPaquete = () => location.hostname === 'localhost' && ['', '80', '443'].includes(location.port);

/** The phone app or one of its packaged pages; the Windows app does not count. */
export const esAppMovil = () => esTelefono() || esPaquete();

/** Any shell: requests then go to the service's API origin, and there is no service worker and no event stream. */
export const isNativeHost = () => esTelefono() || esEscritorio() || esPaquete();
