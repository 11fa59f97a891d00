/** A number with the country's prefix, or with what people dialled until 2019: 01, 044, 045. It may lack a digit. */
const CON_PREFIJO = /^(?:521?|01|04[45])([2-9]\d{8,9})/;
/** Place of the 0 that a spreadsheet has dropped from "0445512345678". */
const SIN_SU_CERO = /^\s*(?=4[45][2-9]\d{9}\s*$)/;
/** A whole number from the USA or Canada without its "+": no Mexican one begins with 1. */
const DEL_NORTE = /^1[2-9]\d{9}$/;
/** Longest number of any country, its code included; those of the USA and Canada all have the same length. */
const CIFRAS = 15;
const CIFRAS_DEL_NORTE = 11;

/**
 * Tells whether this is a whole Mexican number, as `leerTelefono` gives it. No area has 50 to 53: so begin whole ones of
 * Belize and Cuba, and half ones with 52.
 */
export const esTelefono = (telefono: string): boolean => /^(?!5[0-3])[2-9]\d{9}$/.test(telefono);
/** Tells whether this is a whole number of any country. */
export const esTelefonoEntero = (telefono: string): boolean =>
  esTelefono(telefono) || /^\+(1\d{10}|[2-9]\d{9,14})$/.test(telefono);
/** Tells whether people write this for somebody without a telephone: "0000000000", "0000000001", "1234567890". */
export const esDeNadie = (telefono: string): boolean => /^(?:000\d{7}|0{10,}|1{10}|1234567890)$/.test(telefono);
export const esDeOtroPais = (telefono: string): boolean => telefono.startsWith('+');

/**
 * Gives a Mexican number's ten digits, however it is written, also with a "+" alone before them. A foreign one keeps its
 * "+" and its code: some people live or work abroad. While somebody is typing, `sigue`, either may still become longer.
 */
export function leerTelefono(escrito: unknown, sigue = false): string {
  const texto = String(escrito ?? '');
  const cifras = (sigue ? texto : texto.replace(SIN_SU_CERO, '0')).replace(/\D/g, '');
  const esForaneo = /^\D*\+(?!\D*5\D*2)/.test(texto) && (sigue || !esTelefono(cifras));
  if (esForaneo || DEL_NORTE.test(cifras))
    return `+${cifras.slice(0, cifras.startsWith('1') ? CIFRAS_DEL_NORTE : CIFRAS)}`;
  const [, nacional = ''] = CON_PREFIJO.exec(cifras) ?? [];
  if (esTelefono(nacional) || (nacional && !sigue)) return nacional;
  return cifras.slice(0, /^(52|0)/.test(cifras) ? 13 : 10);
}

/**
 * Reads a telephone of a list: none where it has a digit too many, "55987765432", as any may be the wrong one. A digit that
 * stands apart is an extension or a note.
 */
export function leerTelefonoDeLista(escrito: unknown): string {
  const telefono = leerTelefono(escrito);
  const seguidoDeOtra = new RegExp(`${[...telefono.replace('+', '')].join('\\D*')}\\d`);
  return seguidoDeOtra.test(String(escrito)) ? '' : telefono;
}

/**
 * Gives a number that the school has as a form shows it: any but a Mexican one stays as it is until somebody types. Words
 * such as "no tiene" are none.
 */
export function telefonoGuardado(telefono: string): string {
  const leido = leerTelefono(telefono);
  return leido && !esTelefono(leido) ? telefono : leido;
}

/** Says why a number won't do where only Mexican ones serve: it is a foreign one, or else `incompleto`. */
export const motivoDeTelefono = (telefono: string, incompleto: string): string =>
  esDeOtroPais(telefono)
    ? 'Aquí solo sirven teléfonos de México. Si no tienes uno, pide ayuda en la escuela.'
    : incompleto;
