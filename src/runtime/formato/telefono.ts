/** Of the country, or what people dialled before a number until 2019: 01, 044, 045. */
const CON_PREFIJO = /^(?:521?|01|04[45])([2-9]\d{9})$/;

/** The ten digits of a Mexican number, however it is written. With a prefix it may still be being typed. */
export function leerTelefono(escrito: unknown): string {
  const cifras = String(escrito ?? '').replace(/\D/g, '');
  const [, nacional] = CON_PREFIJO.exec(cifras) ?? [];
  return nacional ?? cifras.slice(0, /^(52|0)/.test(cifras) ? 13 : 10);
}

export const esTelefono = (telefono: string): boolean => /^[1-9]\d{9}$/.test(telefono);
