// Velmar's own session: no portal has it, and it opens none.
import { leerAlumno } from '../../runtime/datos/alumno';
import { leerRegistro, registroDe } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

export const TOKEN_KEY = 'tesmor_velmar_jwt';

/** The student who was signed in to the portal when this session began. */
const OWNER_KEY = 'tesmor_velmar_alumno';

/** Who is signed in to the portal on this device; empty where no student is. */
function studentHere(): string {
  const { alumno, user, ...itself } = leerRegistro(leerLocal(CLAVE.alumno)) ?? {};
  return leerAlumno(registroDe(alumno ?? user ?? itself)).control;
}

/** Students share phones: what one of them keeps here is not for the next one who comes from the portal. */
export function isOfAnotherStudent(): boolean {
  try {
    const [owner, student] = [localStorage.getItem(OWNER_KEY), studentHere()];
    return Boolean(owner && student) && owner !== student;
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
      localStorage.setItem(OWNER_KEY, studentHere());
      localStorage.setItem(TOKEN_KEY, token); // other tabs follow it
    } else for (const key of [TOKEN_KEY, OWNER_KEY]) localStorage.removeItem(key);
  } catch (error) {
    console.warn('[Velmar] El navegador no guarda la sesión:', error);
  }
}
