/** Gives a CURP as it is stored, however it was typed or pasted. */
export const leerCurp = (escrito: string): string => escrito.replace(/[\s-]/g, '').toUpperCase();

const formaCon = (cifra: string) => `[A-ZÑ]{4}${cifra}{6}[HMX][A-ZÑ]{5}[A-Z\\d]${cifra}`;
const SOLA = new RegExp(`^${formaCon('\\d')}$`, 'i');
const ENTRE_PALABRAS = new RegExp(`(?:^|\\s)(${formaCon('[\\dO]')})(?:\\s|$)`, 'i');

/** Whether a text has the form of a CURP. Whose it is, only the server knows. */
export const esCurp = (texto: string): boolean => SOLA.test(texto.trim());

/**
 * Gives a user name or password as the school has it where it is a CURP, which is everybody's first password, and which
 * phones write small and with a blank behind it, or copy with the rest of a message. People take its zeros for the letter
 * O. Anything else stays as typed.
 */
export const comoCurp = (escrito: string): string =>
  ENTRE_PALABRAS.exec(escrito)?.[1]
    ?.toUpperCase()
    .replace(/O/g, (letra, lugar) => ((lugar > 3 && lugar < 10) || lugar === 17 ? '0' : letra)) ?? escrito;

const VALORES = '0123456789ABCDEFGHIJKLMNÑOPQRSTUVWXYZ';

/** Gives the last digit of a CURP, which checks the 17 letters before it. */
export function digitoDeCurp(letras: string): string {
  const suma = [...letras].reduce((total, letra, lugar) => total + VALORES.indexOf(letra) * (18 - lugar), 0);
  return String((10 - (suma % 10)) % 10);
}
