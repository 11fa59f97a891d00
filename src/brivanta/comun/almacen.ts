// What the course keeps in the browser. An exam cannot be repeated: what does not fit is remembered by the page at least.
import { clavesDeCopias } from '../../runtime/copias';

const soloEnPagina = new Map<string, string>();

export function leerGuardado(clave: string): string {
  try {
    return soloEnPagina.get(clave) ?? localStorage.getItem(clave) ?? '';
  } catch {
    return '';
  }
}

/** Whether this would be lost with the page. */
export const viveSoloEnPagina = (clave: string): boolean => soloEnPagina.has(clave);

/** The portals' copies of answers share the store, and can be fetched again. */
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
