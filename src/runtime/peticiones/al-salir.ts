/** Tells whether a body can still be sent once the page is gone: browsers allow 64 KB then, for all requests together. */
export const cabeAlSalir = (cuerpo = ''): boolean => new Blob([cuerpo]).size <= 16_384;
