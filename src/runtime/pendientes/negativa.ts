/** `definitiva`: what was sent can never be right. `por ahora`: not as things stand; a closed period may open again. */
type Negativa = 'definitiva' | 'por ahora';

/**
 * Tells by the status whether the server has refused what was sent. Undefined where it has not judged it: it wants a new
 * sign-in, patience or a right that may come back, or is in trouble itself.
 */
export function negativaDe(estado: number): Negativa | undefined {
  if (estado === 400 || estado === 422) return 'definitiva';
  return estado === 409 || estado < 300 ? 'por ahora' : undefined;
}
