/** A record as the server or an earlier page wrote it. */
export type Registro = Record<string, unknown>;

/** The record that a stored or received text holds; null when it holds none. */
export function leerRegistro(texto: string): Registro | null {
  try {
    const valor: unknown = JSON.parse(texto || 'null');
    return valor && typeof valor === 'object' ? { ...valor } : null;
  } catch (error) {
    console.debug('[Tesmor] Registro ilegible:', error);
    return null;
  }
}
