import { leerDireccion } from './leer';

/** Whether an address leads to a page of this site. The phone app's own scheme has no origin to compare. */
export const esDelSitio = ({ protocol, host }: URL): boolean =>
  protocol === location.protocol && host === location.host;

/** Gives an address that came with data, if it is one that a link may open. */
export function enlaceSeguro(direccion: string): string | undefined {
  const url = direccion && leerDireccion(direccion, location.href);
  if (!url) return undefined;
  return esDelSitio(url) || ['http:', 'https:'].includes(url.protocol) ? url.href : undefined;
}
