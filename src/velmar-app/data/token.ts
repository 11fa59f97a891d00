// Keeps the token of Velmar's own session, which opens no portal.
import { leerAlumno } from '../../runtime/datos/alumno';
import { leerRegistro, registroDe } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { getTenantId } from '../../runtime/sesion/institucion';
import { leerLocal } from '../../runtime/sesion/local';

export const TOKEN_KEY = 'tesmor_velmar_jwt';

/** The key for the portal's student who owns the account: the first who was there while it was open. */
const OWNER_KEY = 'tesmor_velmar_alumno';

/** This tab's key for the portal's student who has shown, by signing in, that the account is theirs. */
const PROVEN_KEY = 'tesmor_velmar_alumno_presente';

/** Gives school and number of the student who is signed in to the portal on this device; empty where none is. */
function studentHere(): string {
  const { alumno, user, ...itself } = leerRegistro(leerLocal(CLAVE.alumno)) ?? {};
  const { control } = leerAlumno(registroDe(alumno ?? user ?? itself));
  return control && `${getTenantId()}/${control}`;
}

/** Tells whether the account is this student's. Older versions noted the number without the school. */
const isOwner = (student: string, owner: string): boolean => `/${student}`.endsWith(`/${owner}`);

/** Tells whether the account is another student's than the portal's: students share phones, not their records. */
export function isOfAnotherStudent(): boolean {
  try {
    const student = studentHere();
    const owner = localStorage.getItem(OWNER_KEY);
    if (!owner && student) localStorage.setItem(OWNER_KEY, student);
    if (!owner || !student || isOwner(student, owner)) return false;
    return sessionStorage.getItem(PROVEN_KEY) !== student;
  } catch {
    return false; // the browser keeps nothing of anybody
  }
}

export function readStoredToken(): string | null {
  try {
    return localStorage.getItem(TOKEN_KEY);
  } catch {
    return null;
  }
}

export function storeToken(token: string | null | undefined): void {
  try {
    if (token) {
      const student = studentHere();
      if (!localStorage.getItem(OWNER_KEY)) localStorage.setItem(OWNER_KEY, student);
      sessionStorage.setItem(PROVEN_KEY, student);
      localStorage.setItem(TOKEN_KEY, token); // other tabs follow it
    } else {
      sessionStorage.removeItem(PROVEN_KEY);
      for (const key of [TOKEN_KEY, OWNER_KEY]) localStorage.removeItem(key);
    }
  } catch (error) {
    console.warn('[Velmar] El navegador no guarda la sesión:', error);
  }
}
