/** What Windows has for the bytes from 0x80 on that Latin-1 leaves to signs that nobody sees. */
const DE_WINDOWS = '€\x81‚ƒ„…†‡ˆ‰Š‹Œ\x8dŽ\x8f\x90‘’“”•–—˜™š›œ\x9džŸ';

/** Gives the byte of a letter; where there is none, one that UTF-8 doesn't have. */
function byteDe(letra: string): number {
  const codigo = letra.charCodeAt(0);
  const lugar = DE_WINDOWS.indexOf(letra);
  return codigo < 0x100 ? codigo : lugar < 0 ? 0xff : 0x80 + lugar;
}

/**
 * Gives a text its accents back that a program has read from UTF-8 as if Windows had written it: "PeÃ±a" was "Peña".
 */
export function recuperarAcentos(texto: string): string {
  if (!/[ÂÃ]/.test(texto)) return texto;
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(Uint8Array.from(texto, byteDe));
  } catch {
    return texto;
  }
}
