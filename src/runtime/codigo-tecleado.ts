/** How a record in Base64 begins, as phones show it in their codes, where Caps Lock is on. Otherwise it is "eyJ". */
const AL_REVES = 'EYj';

/** Gives a code that a USB reader has typed, as it was read: Caps Lock exchanges upper and lower case. */
export const comoSeLeyo = (codigo: string): string =>
  codigo.startsWith(AL_REVES)
    ? codigo.replace(/[a-z]/gi, (letra) => (letra < 'a' ? letra.toLowerCase() : letra.toUpperCase()))
    : codigo;
