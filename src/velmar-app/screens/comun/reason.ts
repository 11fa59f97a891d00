/** Messages that name a state, and leave open whether the thing was done. */
const STATE =
  /^(?:Modo sin conexión activo|El servidor tardó en responder|Respuesta inesperada del servidor|Error HTTP \d+)/;

/** Says why something failed, in words that tell the person that it did. */
export function reasonOf(error: unknown, otherwise: string): string {
  const { message } = error as Error;
  const [state] = STATE.exec(message) ?? [];
  return state ? `${state}. Inténtalo de nuevo más tarde.` : message || otherwise;
}
