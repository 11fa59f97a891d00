import {
  DOMINIO,
  DOMINIO_ANTERIOR,
  ETIQUETAS_RESERVADAS,
  FORMA_INSTITUCION,
  HOST_CENTRAL,
  HOSTS_SERVIDOS,
  ORIGEN_CENTRAL,
} from '../ajustes';
import { esAppDelTelefono, esAppMovil } from './anfitrion';
import { leerDireccion } from './leer';
import { esDelDominio, esOrigenDeConfianza, getTesmorApiBaseUrl, hostActual } from './origen';

const esAbsoluta = (direccion: string) => /^https?:\/\//.test(direccion);
const conBarra = (ruta: string) => (ruta.startsWith('/') ? ruta : `/${ruta}`);
const rutaCompleta = ({ pathname, search, hash }: URL) => pathname + search + hash;

/** Gives an API path's address for the host that shows the page: relative on the web, absolute in the phone app. */
export function resolveApiUrl(ruta: string): string {
  if (!ruta) return '';
  if (esAbsoluta(ruta)) return enServicioActual(ruta);
  return (esAppDelTelefono() ? getTesmorApiBaseUrl() : '') + conBarra(ruta);
}

function enServicioActual(direccion: string): string {
  const url = leerDireccion(direccion);
  if (!url) return direccion;
  const host = hostActual(url.hostname);
  if (host !== DOMINIO && host !== DOMINIO_ANTERIOR && !esDelDominio(host)) return direccion;
  return `https://${HOSTS_SERVIDOS.has(host) ? host : HOST_CENTRAL}${rutaCompleta(url)}`;
}

/** Gives a sign-in request's address. Such requests never leave the service: an outside address becomes the hub. */
export function direccionParaEntrar(ruta: string): string {
  if (!ruta) return '';
  if (!esAbsoluta(ruta)) return (esAppMovil() ? ORIGEN_CENTRAL : '') + conBarra(ruta);
  if (!esOrigenDeConfianza(ruta)) return ORIGEN_CENTRAL;
  const url = new URL(ruta);
  return HOSTS_SERVIDOS.has(url.hostname) ? ruta : ORIGEN_CENTRAL + rutaCompleta(url);
}

const esDireccionNumerica = (host: string) => host === '[::1]' || /^\d{1,3}(\.\d{1,3}){3}$/.test(host);

export function escuelaDelHost(): string | null {
  const host = location.hostname.toLowerCase();
  const [etiqueta = '', ...resto] = host.split('.');
  if (esAppMovil() || esDireccionNumerica(host) || resto.length < 2) return null;
  return !ETIQUETAS_RESERVADAS.has(etiqueta) && FORMA_INSTITUCION.test(etiqueta) ? etiqueta : null;
}
