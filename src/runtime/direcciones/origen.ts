import {
  DOMINIO,
  DOMINIO_ANTERIOR,
  HOST_CENTRAL,
  HOSTS_SERVIDOS,
  ORIGEN_CENTRAL,
  PREFIJOS_API_ANTERIORES,
} from '../ajustes';
import { isNativeHost } from './anfitrion';
import { leerDireccion } from './leer';

export const esDelDominio = (host: string) => host.endsWith(`.${DOMINIO}`);

/** Gives a host of the service's older domain the name that it has today. */
export function hostActual(host: string): string {
  const enMinusculas = host.toLowerCase();
  return enMinusculas.endsWith(`.${DOMINIO_ANTERIOR}`)
    ? `${enMinusculas.slice(0, -DOMINIO_ANTERIOR.length)}${DOMINIO}`
    : enMinusculas;
}

function leerOrigen(texto: unknown): URL | undefined {
  if (typeof texto !== 'string' || !texto.trim()) return undefined;
  const direccion = /^https?:\/\//i.test(texto.trim()) ? texto.trim() : `https://${texto.trim()}`;
  const url = leerDireccion(direccion);
  return url?.protocol === 'https:' ? url : undefined;
}

const comoOrigen = (host: string, puerto: string) => `https://${host}${puerto && `:${puerto}`}`;

/** Gives a stored server address as an origin of the service; empty when it is none. */
export function origenDelServicio(texto: unknown): string {
  const url = leerOrigen(texto);
  if (!url) return '';
  const host = hostActual(url.hostname);
  if (HOSTS_SERVIDOS.has(host)) return comoOrigen(host, url.port);
  const esDelServicio = host === DOMINIO || host === DOMINIO_ANTERIOR || esDelDominio(host);
  return esDelServicio ? comoOrigen(HOST_CENTRAL, url.port) : '';
}

/** Gives a stored address as an origin for sign-in pages, which take the hub for any host that they don't know. */
export function origenParaEntrar(texto: unknown): string {
  const url = leerOrigen(texto);
  if (!url) return '';
  const host = hostActual(url.hostname);
  const origen = comoOrigen(HOSTS_SERVIDOS.has(host) ? host : HOST_CENTRAL, url.port);
  return esOrigenDeConfianza(origen) ? origen : '';
}

export function esOrigenDeConfianza(direccion: string): boolean {
  const url = leerDireccion(direccion);
  if (url?.protocol !== 'https:') return false;
  const host = url.hostname;
  return host === HOST_CENTRAL || (esDelDominio(host) && host !== `www.${DOMINIO}`);
}

/** Gives the origin to which the page's API requests go: its own server on the web, the service's inside an app. */
export function getTesmorApiBaseUrl(): string {
  const deEscritorio = globalThis.__TESMOR_DESKTOP_ENV__?.apiBaseUrl;
  if (deEscritorio) return origenDelServicio(deEscritorio) || ORIGEN_CENTRAL;
  return !isNativeHost() && /^https?:$/.test(location.protocol) ? location.origin : ORIGEN_CENTRAL;
}

/** Changes an API address that a page inside an app would ask of itself, or of an older host, to the API origin. */
export function direccionEnLaApp(direccion: string): string {
  const origenApi = getTesmorApiBaseUrl();
  if (direccion.startsWith('/api/')) return origenApi + direccion;
  const prefijos = [
    `${location.origin}/api/`,
    'https://localhost/api/',
    'http://localhost/api/',
    ...PREFIJOS_API_ANTERIORES,
  ];
  const prefijo = prefijos.find((candidato) => direccion.startsWith(candidato));
  if (prefijo) return `${origenApi}/api/${direccion.slice(prefijo.length)}`;
  return enHostServido(direccion, origenApi);
}

/** Changes an absolute API address of a school's own host, or of an older one, to where today's service answers it. */
function enHostServido(direccion: string, origenApi: string): string {
  const [, hostEscrito, resto] = /^https:\/\/([^/:@?#]+)(\/api\/.*)$/is.exec(direccion) ?? [];
  if (!hostEscrito || !resto) return direccion;
  const host = hostActual(hostEscrito);
  const [etiqueta = '', ...dominio] = host.split('.');
  if (dominio.join('.') !== DOMINIO || !/^[a-z0-9-]+$/.test(etiqueta)) return direccion;
  if (!HOSTS_SERVIDOS.has(host)) return origenApi + resto;
  return host === hostEscrito.toLowerCase() ? direccion : `https://${host}${resto}`;
}
