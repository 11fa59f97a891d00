import { isNativeHost } from '../direcciones/anfitrion';
import { leerDireccion } from '../direcciones/leer';
import { nuevoId } from '../nuevo-id';

/** Whether a request there may have any header: other origins, which the apps call, may refuse one they don't know. */
export const admiteCabeceras = (direccion: string): boolean =>
  !isNativeHost() && leerDireccion(direccion, document.baseURI)?.origin === location.origin;

/**
 * Gives the `Idempotency-Key` of a request that changes something: a server that knows it does nothing twice. Browsers
 * repeat by themselves what broke, and send it again. Empty for reads, and where an unknown header may be refused.
 */
export const claveDeCambio = (direccion: string, metodo = 'GET', clave = nuevoId()): string =>
  !/^(GET|HEAD)$/i.test(metodo) && admiteCabeceras(direccion) ? clave : '';
