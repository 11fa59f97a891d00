/** Reads a code of six, however it was copied from the e-mail: "123 456". */
export const leerCodigo = (escrito: string): string => escrito.replace(/[\s-]/g, '').slice(0, 6);
