// The cache of the server's last answers, for pages that are opened without a network.
import { formatoDeFecha } from './formato/es-mx';
import { sesionAsistida } from './sesion/asistencia';
import { CLAVE } from './sesion/claves';
import { leerLocal } from './sesion/local';

/** Beginning of every copy, by which it is known under any key. */
const COMIENZO = '{"guardada":';

export interface Copia<Datos> {
  /** Epoch milliseconds. */
  guardada: number;
  datos: Datos;
}

/** "13 oct, 10:20" */
export const cuandoSeGuardo = formatoDeFecha('d MMM, HH:mm');

/** Gives a mark that changes whenever somebody signs in or out on this device. */
export const quienEsta = (): string => leerLocal(CLAVE.cambioDePersona);
const alAbrirLaPagina = quienEsta();

/** Whether an answer may be kept: not if its reader has left, nor while an administrator helps somebody. */
export const puedeGuardarse = (): boolean => quienEsta() === alAbrirLaPagina && !sesionAsistida();

export function clavesDeCopias(): string[] {
  try {
    return Object.keys(localStorage).filter((clave) => localStorage.getItem(clave)?.startsWith(COMIENZO));
  } catch {
    return []; // the browser keeps nothing for this page
  }
}

/** Removes all copies: what one person has seen must not reach the next to sign in. */
export function olvidarCopias(): void {
  for (const clave of clavesDeCopias()) localStorage.removeItem(clave);
}

function escribirCopia(clave: string, copia: Copia<unknown>): void {
  if (!puedeGuardarse()) return;
  try {
    localStorage.setItem(clave, JSON.stringify(copia));
  } catch (error) {
    console.warn(`[Tesmor] ${clave} no cupo en el dispositivo:`, error);
  }
}

export const guardarCopia = (clave: string, datos: unknown): void =>
  escribirCopia(clave, { guardada: Date.now(), datos });

export function leerCopia<Datos>(clave: string): Copia<Datos> | undefined {
  if (sesionAsistida()) return undefined;
  try {
    const guardada = localStorage.getItem(clave);
    return guardada?.startsWith(COMIENZO) ? JSON.parse(guardada) : undefined;
  } catch {
    return undefined; // as if nothing had been kept
  }
}

/** Shows a copy. Tells whether there is one that can be shown: an earlier version of the screen may have kept it. */
export function mostrarCopia<Datos>(clave: string, mostrar: (copia: Copia<Datos>) => unknown): boolean {
  const copia = leerCopia<Datos>(clave);
  if (!copia) return false;
  try {
    mostrar(copia);
    return true;
  } catch (error) {
    console.warn(`[Tesmor] ${clave} ya no sirve:`, error);
    return false;
  }
}

/** Brings what somebody has done since into the copy, too. Its date stays. */
export function corregirCopia<Datos>(clave: string, corregir: (datos: Datos) => Datos): void {
  const copia = leerCopia<Datos>(clave);
  if (copia) escribirCopia(clave, { ...copia, datos: corregir(copia.datos) });
}
