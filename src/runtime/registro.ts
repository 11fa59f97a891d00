// Reads records from the server, the device or an earlier page. A missing field or a null breaks no screen.

export type Registro = Record<string, unknown>;

export const esRegistro = (valor: unknown): valor is Registro => typeof valor === 'object' && valor !== null;

export const esLista = (valor: unknown): valor is Registro[] => Array.isArray(valor);

export const tieneFilas = (valor: unknown): valor is Registro[] => esLista(valor) && valor.length > 0;

const dice = (valor: unknown) => valor !== undefined && valor !== null && String(valor).trim() !== '';

/** Gives the first of these fields that holds something: the server spells most of them in two or three ways. */
export function primero(registro: Registro, ...campos: string[]): unknown {
  for (const campo of campos) if (dice(registro[campo])) return registro[campo];
  return undefined;
}

/** Gives the first of these fields that holds something as text; empty where none does. */
export const texto = (registro: Registro, ...campos: string[]): string =>
  String(primero(registro, ...campos) ?? '').trim();

/** Gives the first of these fields that holds something as a number, or `undefined`: no mark is not a zero. */
export function numero(registro: Registro, ...campos: string[]): number | undefined {
  const leido = Number(primero(registro, ...campos) ?? Number.NaN);
  return Number.isNaN(leido) ? undefined : leido;
}

/** Gives the first field that isn't zero. Some servers write 0 where they keep a total under another name. */
export const cantidad = (registro: Registro, ...campos: string[]): number =>
  campos.map((campo) => numero(registro, campo)).find(Boolean) ?? 0;

/** Gives the first field that isn't zero, but `undefined` where none holds anything: an unknown total is no zero. */
export const cantidadSabida = (registro: Registro, ...campos: string[]): number | undefined =>
  cantidad(registro, ...campos) || numero(registro, ...campos);

/** Gives the first field that holds something as yes or no, which databases also write as 1 and 0. */
export const siNo = (registro: Registro, ...campos: string[]): boolean =>
  !/^(|0|false|no)$/i.test(texto(registro, ...campos));

/** Gives an id as it is compared and stored: text without blanks around it, empty where there is none. */
export const idDe = (valor: unknown): string => String(valor || '').trim();

/** Gives a record that may be missing: then it is empty. */
export const registroDe = (valor: unknown): Registro => (esRegistro(valor) && !Array.isArray(valor) ? valor : {});

/** Reads the one record that an answer must hold. Fails where there is none. */
export function unoDe<Dato>(valor: unknown, leer: (crudo: Registro) => Dato): Dato {
  if (!esRegistro(valor) || Array.isArray(valor)) throw new TypeError(`No es un registro: ${JSON.stringify(valor)}`);
  return leer(valor);
}

/** Reads the records that a field holds; none where it is null or missing. Fails where it holds anything else. */
export function listaDe<Dato>(valor: unknown, leer: (crudo: Registro) => Dato): Dato[] {
  if (!esLista(valor ?? [])) throw new TypeError(`No es una lista: ${JSON.stringify(valor)}`);
  return ((valor ?? []) as unknown[]).filter(esRegistro).map((crudo) => leer(crudo));
}

/** Drops fields that are null, at every depth, from a record that is kept whole under the server's own names. */
export const sinNulos = (registro: Registro): Registro =>
  JSON.parse(JSON.stringify(registro), (_, valor: unknown) => valor ?? undefined);

/** Reads the record that a stored or received text holds; gives null when it holds none. */
export function leerRegistro(texto: string): Registro | null {
  try {
    const valor: unknown = JSON.parse(texto || 'null');
    return valor && typeof valor === 'object' ? { ...valor } : null;
  } catch (error) {
    console.debug('[Tesmor] Registro ilegible:', error);
    return null;
  }
}
