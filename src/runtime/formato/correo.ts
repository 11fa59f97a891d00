/** Whether a text has the form of an e-mail address. */
export const esCorreo = (texto: string): boolean => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(texto);
