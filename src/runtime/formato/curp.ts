/** Gives a CURP as it is stored, however it was typed or pasted. */
export const leerCurp = (escrito: string): string => escrito.replace(/[\s-]/g, '').toUpperCase();

const FORMA = '[A-ZÑ]{4}\\d{6}[HMX][A-ZÑ]{5}[A-Z\\d]\\d';
const SOLA = new RegExp(`^${FORMA}$`, 'i');
const ENTRE_PALABRAS = new RegExp(`(?:^|\\s)(${FORMA})(?:\\s|$)`, 'i');

/** Whether a text has the form of a CURP. Whose it is, only the server knows. */
export const esCurp = (texto: string): boolean => SOLA.test(texto.trim());

/**
 * Gives a user name or password as the school has it where it is a CURP, which is everybody's first password, and which
 * phones write small and with a blank behind it, or copy with the rest of a message. Anything else stays as typed.
 */
export const comoCurp = (escrito: string): string => ENTRE_PALABRAS.exec(escrito)?.[1]?.toUpperCase() ?? escrito;

const VALORES = '0123456789ABCDEFGHIJKLMNÑOPQRSTUVWXYZ';

/** Gives the last digit of a CURP, which checks the 17 letters before it. */
export function digitoDeCurp(letras: string): string {
  const suma = [...letras].reduce((total, letra, lugar) => total + VALORES.indexOf(letra) * (18 - lugar), 0);
  return String((10 - (suma % 10)) % 10);
}
