/** "Grupo" for "grupo". */
export const conMayuscula = (texto: string): string => texto.charAt(0).toUpperCase() + texto.slice(1);

/** Gives the first of somebody's names, for where there is little room. */
export const primerNombre = (nombre: string): string => nombre.trim().split(/\s+/, 1)[0] ?? '';

const enOrden = (nombre: string): string => nombre.toUpperCase().split(/\s+/).sort().join(' ').trim();

/** Tells whether two names have the same words, in whatever order. Capitals don't count, accents do. */
export const sonLasMismasPalabras = (uno: string, otro: string): boolean => enOrden(uno) === enOrden(otro);
