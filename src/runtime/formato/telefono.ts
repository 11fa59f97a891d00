const CON_PREFIJO = /^521?([2-9]\d{9})$/;

/** The ten digits of a Mexican number, however it is written. With its country code it may still be being typed. */
export function leerTelefono(escrito: unknown): string {
  const cifras = String(escrito ?? '').replace(/\D/g, '');
  const [, nacional] = CON_PREFIJO.exec(cifras) ?? [];
  return nacional ?? cifras.slice(0, cifras.startsWith('52') ? 13 : 10);
}

export const esTelefono = (telefono: string): boolean => /^\d{10}$/.test(telefono);
