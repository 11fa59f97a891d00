import { isTrustedTesmorOrigin } from '../../runtime/direcciones/origen';

/** An address that the server sends people to, unless it leaves this site and the service. */
export function destinoPermitido(direccion: unknown, siNo: string): string {
  if (typeof direccion !== 'string' || !direccion.trim() || !URL.canParse(direccion, location.href)) return siNo;
  const { href, protocol, host } = new URL(direccion, location.href);
  const esPropia = protocol === location.protocol && host === location.host;
  return esPropia || isTrustedTesmorOrigin(href) ? href : siNo;
}
