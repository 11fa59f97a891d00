// The server's last answers, for pages that are opened without a network.
import { formatoDeFecha } from './formato/es-mx';
import { sesionAsistida } from './sesion/asistencia';
import { CLAVE } from './sesion/claves';
import { leerLocal } from './sesion/local';

/** How every copy begins, whatever its key is. */
const COMIENZO = '{"guardada":';

export interface Copia<Datos> {
  /** Epoch milliseconds. */
  guardada: number;
  datos: Datos;
}

/** "13 oct, 10:20" */
export const cuandoSeGuardo = formatoDeFecha('d MMM, HH:mm');

/** Changes whenever somebody signs in or out on this device. */
export const quienEsta = (): string => leerLocal(CLAVE.cambioDePersona);
const alAbrirLaPagina = quienEsta();

/** An answer that comes after its reader has left, or to an administrator who helps somebody, is not kept. */
export const puedeGuardarse = (): boolean => quienEsta() === alAbrirLaPagina && !sesionAsistida();

/** The stored keys of all copies. */
export function clavesDeCopias(): string[] {
  try {
    return Object.keys(localStorage).filter((clave) => localStorage.getItem(clave)?.startsWith(COMIENZO));
  } catch {
    return []; // the browser keeps nothing for this page
  }
}

/** Nothing that somebody has seen here reaches the next one to sign in. */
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

/** What somebody has done since is done in the copy too. It stays as old as it is. */
export function corregirCopia<Datos>(clave: string, corregir: (datos: Datos) => Datos): void {
  const copia = leerCopia<Datos>(clave);
  if (copia) escribirCopia(clave, { ...copia, datos: corregir(copia.datos) });
}
