/** `definitiva`: it can never be right. `por ahora`: not as things stand; a closed period may open again. */
type Negativa = 'definitiva' | 'por ahora';

/**
 * The server's own "no" to what was sent. One that asks for a new sign-in or for patience, lacks a right that may come back,
 * or is in trouble itself has not judged it.
 */
export function negativaDe(estado: number): Negativa | undefined {
  if (estado === 400 || estado === 422) return 'definitiva';
  return estado === 409 || estado < 300 ? 'por ahora' : undefined;
}
