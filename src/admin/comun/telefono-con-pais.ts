import { leerTelefono } from '../../runtime/formato/telefono';

/** "+1", and "+5" too, as long as it may become another country's. */
const DE_OTRO_PAIS = /^\s*\+(?!\D*5\D*2)/;
/** No country has longer ones, its code included. */
const CIFRAS = 15;

/** A guardian's or a teacher's number as staff type it. Some live or work abroad: a foreign one keeps its "+" and its code. */
export const leerTelefonoConPais = (escrito: string): string =>
  DE_OTRO_PAIS.test(escrito) ? `+${escrito.replace(/\D/g, '').slice(0, CIFRAS)}` : leerTelefono(escrito);
