/** A record as the server or a screen wrote it. */
export type Registro = Record<string, unknown>;

export const esRegistro = (valor: unknown): valor is Registro => typeof valor === 'object' && valor !== null;

/** What the first of the fields that hold something holds. */
export const primero = (registro: Registro, ...campos: string[]): unknown =>
  campos.map((campo) => registro[campo]).find(Boolean);

/** An id as it is compared and stored: text without blanks around it, empty where there is none. */
export const idDe = (valor: unknown): string => String(valor || '').trim();

export const esLista = (valor: unknown): valor is Registro[] => Array.isArray(valor);

export const tieneFilas = (valor: unknown): valor is Registro[] => esLista(valor) && valor.length > 0;
