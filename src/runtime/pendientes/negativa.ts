/** Tells whether a status is a no. A server in trouble, or one that is asked too often, says nothing about anybody. */
export const seNego = (estado: number): boolean => estado < 500 && estado !== 429;

/** `definitiva`: what was sent can never be right. `por ahora`: not as things stand; a closed period may open again. */
type Negativa = 'definitiva' | 'por ahora';

/**
 * Tells by the status whether the server has refused what was sent. Undefined where it has not judged it: it wants a
 * new sign-in, patience or a right that may come back, or is in trouble itself.
 */
export function negativaDe(estado: number): Negativa | undefined {
  if (estado === 400 || estado === 422) return 'definitiva';
  return estado === 409 || estado < 300 ? 'por ahora' : undefined;
}

/** For so long a refusal for good may be a mistake of the server's new release, which is mended within hours. */
const EN_DUDA_MS = 6 * 3_600_000;

/** Tells whether it is too early for the retry of what was refused for good at that moment, in epoch milliseconds. */
export const sigueEnDuda = (negadaEn = 0): boolean => Math.abs(Date.now() - negadaEn) < EN_DUDA_MS;
