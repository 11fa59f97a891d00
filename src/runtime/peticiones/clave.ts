import { isNativeHost } from '../direcciones/anfitrion';
import { leerDireccion } from '../direcciones/leer';
import { nuevoId } from '../nuevo-id';

/**
 * Gives the `Idempotency-Key` of a request that changes something: a server that knows it does nothing twice. Browsers repeat
 * by themselves what broke, and send it again. Empty for reads, and for other origins: they may refuse an unknown header.
 */
export function claveDeCambio(direccion: string, metodo = 'GET', clave = nuevoId()): string {
  if (/^(GET|HEAD)$/i.test(metodo) || isNativeHost()) return '';
  return leerDireccion(direccion, document.baseURI)?.origin === location.origin ? clave : '';
}
