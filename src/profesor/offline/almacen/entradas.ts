// Entries of the offline engine in localStorage, as JSON.
import { clavesDeCopias } from '../../../runtime/copias';
import { COPIAS, clavesGuardadas } from '../../comun/claves-de-copias';

const PREFIJO = 'tesmor_offline_';

/** Gives an entry; null where there is none that can be read. */
export function leerEntrada(nombre: string): unknown {
  try {
    return JSON.parse(localStorage.getItem(PREFIJO + nombre) ?? 'null');
  } catch (error) {
    console.warn(`[TesmorOffline] ${nombre} no se puede leer:`, error);
    return null;
  }
}

/** Writes an entry as it is. Fails when the store is full. */
export const escribirTexto = (nombre: string, texto: string): void => localStorage.setItem(PREFIJO + nombre, texto);

export const escribirEntrada = (nombre: string, valor: unknown): void => escribirTexto(nombre, JSON.stringify(valor));

export const borrarEntrada = (nombre: string): void => localStorage.removeItem(PREFIJO + nombre);

/** Writes an entry that can't be fetched again. Where localStorage is full, cached copies are evicted for it. */
export function escribirCaptura(nombre: string, valor: unknown): void {
  const copias = [...clavesDeCopias(), ...clavesGuardadas(COPIAS)];
  for (;;) {
    try {
      escribirEntrada(nombre, valor);
      return;
    } catch (error) {
      const copia = copias.shift();
      if (!copia) throw error;
      console.warn(`[TesmorOffline] ${copia} deja su lugar a ${nombre}`);
      localStorage.removeItem(copia);
    }
  }
}
