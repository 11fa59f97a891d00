// Drafts, and whatever else is to outlive a page in this tab, until that is closed or somebody else signs in.
import { guardarCopia, leerCopia, puedeGuardarse, quienEsta } from './copias';
import { enTelefono } from './plataforma/telefono';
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

/** Keeps what may not get lost with the phone app's only tab, which ends whenever the phone closes the app. */
export function guardarAunqueSeCierre(clave: string, datos: unknown): void {
  guardarEnLaPestana(clave, datos);
  if (enTelefono()) guardarCopia(clave, datos);
}

/** Reads what is kept; gives nothing where it is another person's, or can't be read. */
export function leerDeLaPestana(clave: string): unknown {
  try {
    if (sesionAsistida()) return undefined;
    const persona = sessionStorage.getItem(deQuien(clave));
    if (persona === null) return leerCopia(clave)?.datos;
    return persona === quienEsta() ? JSON.parse(sessionStorage.getItem(clave) ?? 'null') : undefined;
  } catch (error) {
    console.warn(`[Tesmor] ${clave} ya no se puede leer:`, error);
    return undefined;
  }
}
