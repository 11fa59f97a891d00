const ENTIDADES: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#039;' };

/** Text that is safe inside markup. Templates escape by themselves and don't need it. */
export const escapeHtml = (valor: unknown): string =>
  String(valor ?? '').replace(/[&<>"']/g, (caracter) => ENTIDADES[caracter] ?? caracter);

export const dosCifras = (valor: number | string): string => String(valor).padStart(2, '0');
