/** "Grupo" for "grupo". */
export const conMayuscula = (texto: string): string => texto.charAt(0).toUpperCase() + texto.slice(1);

/** Gives the first of somebody's names, for where there is little room. */
export const primerNombre = (nombre: string): string => nombre.trim().split(/\s+/, 1)[0] ?? '';
