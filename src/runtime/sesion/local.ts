import type { Clave, ClaveDeSalidaTemporal, claveDeRecorrido } from './claves';

type Alguna = Clave | ClaveDeSalidaTemporal | ReturnType<typeof claveDeRecorrido>;

// The browser's store may be full, blocked or missing: a page then works as if it were empty.

export function leerLocal(clave: Alguna): string {
  try {
    return localStorage.getItem(clave) ?? '';
  } catch {
    return '';
  }
}

export function leerPrimera(...claves: Clave[]): string {
  for (const clave of claves) {
    const valor = leerLocal(clave);
    if (valor) return valor;
  }
  return '';
}

export function guardarLocal(clave: Alguna, valor: string): void {
  try {
    localStorage.setItem(clave, valor);
  } catch (error) {
    console.warn(`No se pudo guardar ${clave}:`, error);
  }
}

export function borrarLocal(clave: Alguna): void {
  try {
    localStorage.removeItem(clave);
  } catch (error) {
    console.warn(`No se pudo borrar ${clave}:`, error);
  }
}
