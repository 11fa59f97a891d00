import { leerDireccion } from './leer';

/** An address that came with data, when it is one that a link may open. */
export function enlaceSeguro(direccion: string): string | undefined {
  const url = direccion && leerDireccion(direccion, location.href);
  if (!url) return undefined;
  return url.origin === location.origin || ['http:', 'https:'].includes(url.protocol) ? url.href : undefined;
}
