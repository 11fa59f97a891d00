const SEIS_CIFRAS = /\b\d{3}[\s-]?\d{3}\b/;

/** Reads a code of six digits, however it was copied from the e-mail: "123 456", or with all that stands around it. */
export const leerCodigo = (escrito: string): string =>
  (SEIS_CIFRAS.exec(escrito)?.[0] ?? escrito).replace(/\D/g, '').slice(0, 6);
