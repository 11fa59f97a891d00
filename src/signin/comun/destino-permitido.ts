import { leerDireccion } from '../../runtime/direcciones/leer';
import { esOrigenDeConfianza } from '../../runtime/direcciones/origen';

/** Gives the address that the server sends somebody to, or `siNo` where it leaves this site and the service. */
export function destinoPermitido(direccion: unknown, siNo: string): string {
  const url = typeof direccion === 'string' && direccion.trim() && leerDireccion(direccion, location.href);
  if (!url) return siNo;
  const esPropia = url.protocol === location.protocol && url.host === location.host;
  return esPropia || esOrigenDeConfianza(url.href) ? url.href : siNo;
}
