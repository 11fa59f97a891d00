import { leerTelefono } from '../../runtime/formato/telefono';

/** Beginning of a foreign number: "+1", and "+5" too as long as it may become one. */
const DE_OTRO_PAIS = /^\s*\+(?!\D*5\D*2)/;
/** Longest number of any country, its code included. */
const CIFRAS = 15;

/**
 * Reads a telephone number as staff type it. Some people live or work abroad: a foreign one keeps its "+" and its code.
 */
export const leerTelefonoConPais = (escrito: string): string =>
  DE_OTRO_PAIS.test(escrito) ? `+${escrito.replace(/\D/g, '').slice(0, CIFRAS)}` : leerTelefono(escrito);
