/** A student's row in a list, by the names of its fields. */
export type FilaDeLista = Record<string, unknown>;

export const textoEn = (fila: FilaDeLista, campo: string) => String(fila[campo] ?? '').trim();
