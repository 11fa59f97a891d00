import { normalizarTextoBusqueda } from './busqueda';

/** "Grupo" for "grupo". */
export const conMayuscula = (texto: string): string => texto.charAt(0).toUpperCase() + texto.slice(1);

/** Gives the first of somebody's names, for where there is little room. */
export const primerNombre = (nombre: string): string => nombre.trim().split(/\s+/, 1)[0] ?? '';

const enPalabras = (nombre: string): string[] => normalizarTextoBusqueda(nombre).split(/\s+/);

/**
 * Tells whether two names can be one person's: "Rosa Luna" may be "ROSA MARÍA LUNA DÍAZ" or a list's "LUNA ROSA", and "Pedro
 * Luna" may not. Who has no name yet can be anybody.
 */
export function puedenSerUno(uno: string, otro: string): boolean {
  const [unas, otras] = [enPalabras(uno), enPalabras(otro)];
  if (!unas[0] || !otras[0]) return true;
  const comunes = unas.filter((palabra) => otras.includes(palabra)).length;
  const sonLasMismas = comunes === Math.max(unas.length, otras.length);
  return sonLasMismas || (unas[0] === otras[0] && comunes >= Math.min(unas.length, otras.length, 2));
}
