// Keeps the course's data in the browser. What doesn't fit stays in the page at least, as no exam can be repeated.
import { clavesDeCopias } from '../../runtime/copias';

const soloEnPagina = new Map<string, string>();

export function leerGuardado(clave: string): string {
  try {
    return soloEnPagina.get(clave) ?? localStorage.getItem(clave) ?? '';
  } catch {
    return '';
  }
}

/** Tells whether a text is only in the page, and would be lost with it. */
export const viveSoloEnPagina = (clave: string): boolean => soloEnPagina.has(clave);

/** Stores a text. Where there is no room the portals' copies of answers go, which can be fetched again. */
function guardarHaciendoLugar(clave: string, texto: string): void {
  for (const copia of [...clavesDeCopias(), '']) {
    try {
      localStorage.setItem(clave, texto);
      return;
    } catch (error) {
      if (!copia) throw error;
      localStorage.removeItem(copia);
    }
  }
}

/** Keeps a text; the console says `queja` where the browser doesn't take it. */
export function guardar(clave: string, texto: string, queja: string): void {
  soloEnPagina.delete(clave);
  try {
    guardarHaciendoLugar(clave, texto);
  } catch (error) {
    console.error(queja, error);
    soloEnPagina.set(clave, texto);
  }
}

export function olvidar(clave: string): void {
  soloEnPagina.delete(clave);
  try {
    localStorage.removeItem(clave);
  } catch (error) {
    console.warn(`[Brivanta] No se pudo borrar ${clave}:`, error);
  }
}
