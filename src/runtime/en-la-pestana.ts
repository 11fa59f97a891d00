// Keeps what somebody is in the middle of for the next pages of this tab, until it is closed or somebody else signs in.
import { puedeGuardarse, quienEsta } from './copias';
import { sesionAsistida } from './sesion/asistencia';

const deQuien = (clave: string) => `${clave}_persona`;

export function guardarEnLaPestana(clave: string, datos: unknown): void {
  if (!puedeGuardarse()) return;
  try {
    sessionStorage.setItem(clave, JSON.stringify(datos));
    sessionStorage.setItem(deQuien(clave), quienEsta());
  } catch (error) {
    console.warn(`[Tesmor] ${clave} no cupo en la pestaña:`, error);
  }
}

/** Reads what the tab keeps; gives nothing where it is another person's, or can't be read. */
export function leerDeLaPestana(clave: string): unknown {
  try {
    if (sesionAsistida() || sessionStorage.getItem(deQuien(clave)) !== quienEsta()) return undefined;
    return JSON.parse(sessionStorage.getItem(clave) ?? 'null');
  } catch (error) {
    console.warn(`[Tesmor] ${clave} ya no se puede leer:`, error);
    return undefined;
  }
}
