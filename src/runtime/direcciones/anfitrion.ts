import { ESQUEMAS_TELEFONO, HOSTS_ESCRITORIO } from '../ajustes';
import { canalEscritorio } from '../plataforma/escritorio';
import { enTelefono } from '../plataforma/telefono';

/** Whether the page runs in the phone app, or is one of the app's own pages. */
export const esAppDelTelefono = () => enTelefono() || ESQUEMAS_TELEFONO.has(location.protocol);

export const esEscritorio = () =>
  canalEscritorio() !== undefined ||
  globalThis.__TESMOR_DESKTOP_ENV__ !== undefined ||
  HOSTS_ESCRITORIO.has(location.hostname.toLowerCase());

/** Whether this is a page packaged with the phone app, which serves it at `localhost` without a port of its own. */
const esPaquete = () => location.hostname === 'localhost' && ['', '80', '443'].includes(location.port);

/** Whether the page runs in the phone app or is packaged with it. The Windows app does not count. */
export const esAppMovil = () => esAppDelTelefono() || esPaquete();

/** Whether the page runs in any app: requests go to the service's origin, without service worker or event stream. */
export const isNativeHost = () => esAppDelTelefono() || esEscritorio() || esPaquete();
