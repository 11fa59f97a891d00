/** A number with the country's prefix, or with what people dialled before it until 2019: 01, 044, 045. */
const CON_PREFIJO = /^(?:521?|01|04[45])([2-9]\d{9})$/;

/** Gives a Mexican number's ten digits, however it is written. With a prefix it may still be being typed. */
export function leerTelefono(escrito: unknown): string {
  const cifras = String(escrito ?? '').replace(/\D/g, '');
  const [, nacional] = CON_PREFIJO.exec(cifras) ?? [];
  return nacional ?? cifras.slice(0, /^(52|0)/.test(cifras) ? 13 : 10);
}

export const esTelefono = (telefono: string): boolean => /^[1-9]\d{9}$/.test(telefono);
