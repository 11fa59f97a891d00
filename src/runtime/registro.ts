/** A record as the server or an earlier page wrote it. */
export type Registro = Record<string, unknown>;

export const esRegistro = (valor: unknown): valor is Registro => typeof valor === 'object' && valor !== null;

/** What the first of the fields that hold something holds. */
export const primero = (registro: Registro, ...campos: string[]): unknown =>
  campos.map((campo) => registro[campo]).find(Boolean);

/** The same as text, empty where none of them holds anything. */
export const texto = (registro: Registro, ...campos: string[]): string =>
  String(primero(registro, ...campos) ?? '').trim();

/** An id as it is compared and stored: text without blanks around it, empty where there is none. */
export const idDe = (valor: unknown): string => String(valor || '').trim();

export const esLista = (valor: unknown): valor is Registro[] => Array.isArray(valor);

export const tieneFilas = (valor: unknown): valor is Registro[] => esLista(valor) && valor.length > 0;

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
