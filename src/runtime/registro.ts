// What the server, the device or an earlier page wrote, read so that nothing which is missing or null breaks a screen.

export type Registro = Record<string, unknown>;

export const esRegistro = (valor: unknown): valor is Registro => typeof valor === 'object' && valor !== null;

export const esLista = (valor: unknown): valor is Registro[] => Array.isArray(valor);

export const tieneFilas = (valor: unknown): valor is Registro[] => esLista(valor) && valor.length > 0;

const dice = (valor: unknown) => valor !== undefined && valor !== null && String(valor).trim() !== '';

/** What the first of the fields that hold something holds: the server spells most of them in two or three ways. */
export function primero(registro: Registro, ...campos: string[]): unknown {
  for (const campo of campos) if (dice(registro[campo])) return registro[campo];
  return undefined;
}

/** The same as text, empty where none of them holds anything. */
export const texto = (registro: Registro, ...campos: string[]): string =>
  String(primero(registro, ...campos) ?? '').trim();

/** The same as a number. Nothing where there is none: no mark is not a zero. */
export function numero(registro: Registro, ...campos: string[]): number | undefined {
  const leido = Number(primero(registro, ...campos) ?? Number.NaN);
  return Number.isNaN(leido) ? undefined : leido;
}

/** The first of the fields that isn't zero. Some servers write a total that they keep under another name as 0. */
export const cantidad = (registro: Registro, ...campos: string[]): number =>
  campos.map((campo) => numero(registro, campo)).find(Boolean) ?? 0;

/** The same, where none of them holds anything: then nobody knows it, and it is no zero. */
export const cantidadSabida = (registro: Registro, ...campos: string[]): number | undefined =>
  cantidad(registro, ...campos) || numero(registro, ...campos);

/** The same as yes or no, which databases also write as 1 and 0. */
export const siNo = (registro: Registro, ...campos: string[]): boolean =>
  !/^(|0|false|no)$/i.test(texto(registro, ...campos));

/** An id as it is compared and stored: text without blanks around it, empty where there is none. */
export const idDe = (valor: unknown): string => String(valor || '').trim();

/** A record that may be missing: then it is empty. */
export const registroDe = (valor: unknown): Registro => (esRegistro(valor) && !Array.isArray(valor) ? valor : {});

/** The one record without which an answer is none, as `leer` makes it. */
export function unoDe<Dato>(valor: unknown, leer: (crudo: Registro) => Dato): Dato {
  if (!esRegistro(valor) || Array.isArray(valor)) throw new TypeError(`No es un registro: ${JSON.stringify(valor)}`);
  return leer(valor);
}

/** The records that a field holds, each as `leer` makes it; none where it is null or missing. Anything else is no answer. */
export function listaDe<Dato>(valor: unknown, leer: (crudo: Registro) => Dato): Dato[] {
  if (!esLista(valor ?? [])) throw new TypeError(`No es una lista: ${JSON.stringify(valor)}`);
  return ((valor ?? []) as unknown[]).filter(esRegistro).map((crudo) => leer(crudo));
}

/** What an answer leaves null is missing, at every depth: for those that are kept whole, under the server's own names. */
export const sinNulos = (registro: Registro): Registro =>
  JSON.parse(JSON.stringify(registro), (_, valor: unknown) => valor ?? undefined);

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
