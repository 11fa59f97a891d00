// Keeps the token of Velmar's own session, which opens no portal.
import { leerAlumno } from '../../runtime/datos/alumno';
import { rolGuardado } from '../../runtime/peticiones/credencial';
import { leerRegistro, registroDe } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { getTenantId } from '../../runtime/sesion/institucion';
import { leerLocal } from '../../runtime/sesion/local';
import { idDelProfesor } from '../../runtime/sesion/profesor-actual';

export const TOKEN_KEY = 'tesmor_velmar_jwt';

/** The key for the portal's student or teacher who owns the account: the first who was there while it was open. */
const OWNER_KEY = 'tesmor_velmar_alumno';

/** The owner of an account that was opened while no student or teacher was in the portal: the next one has to show it. */
const UNKNOWN = 'alguien';

/** This tab's key for the portal's person who has shown, by signing in, that the account is theirs. */
const PROVEN_KEY = 'tesmor_velmar_alumno_presente';

/** Stands between the school and the id of a teacher, and in no student's number. */
const TEACHER = '/docente:';

/**
 * Gives school and number of the student or teacher who is signed in to the portal on this device; in another line a
 * student's id, since schools correct numbers. Empty for everybody else, who is never asked: guardians, and staff, also
 * while they help a teacher.
 */
function personHere(): string {
  const { alumno, user, ...itself } = leerRegistro(leerLocal(CLAVE.alumno)) ?? {};
  const { id, control } = leerAlumno(registroDe(alumno ?? user ?? itself));
  if (control) return `${getTenantId()}/${control}${id && `\n${getTenantId()}/alumno:${id}`}`;
  const teacher = rolGuardado() === 'profesor' && idDelProfesor();
  return teacher ? getTenantId() + TEACHER + teacher : '';
}

/** Tells whether the account is this person's. Older versions noted a student's number alone, without the school. */
function isOwner(person: string, owner: string): boolean {
  const names = person.split('\n');
  return owner.split('\n').some((own) => names.some((name) => `/${name}`.endsWith(`/${own}`)));
}

/** Tells whether these are teachers of two schools. They have an id at each: nobody can tell one from two. */
const areOfTwoSchools = (person: string, owner: string): boolean =>
  [person, owner].every((one) => one.includes(TEACHER)) && !owner.startsWith(`${getTenantId()}/`);

/** Tells whether the account may be another person's than the portal's: people share devices, not their records. */
export function isOfSomebodyElse(): boolean {
  try {
    const person = personHere();
    const owner = localStorage.getItem(OWNER_KEY);
    if (!person || (owner && areOfTwoSchools(person, owner))) return false;
    if (owner && !isOwner(person, owner)) return sessionStorage.getItem(PROVEN_KEY) !== person;
    localStorage.setItem(OWNER_KEY, person);
    return false;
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
      const person = personHere();
      const owner = localStorage.getItem(OWNER_KEY) || UNKNOWN;
      if (owner === UNKNOWN) localStorage.setItem(OWNER_KEY, person || UNKNOWN);
      sessionStorage.setItem(PROVEN_KEY, person);
      localStorage.setItem(TOKEN_KEY, token); // other tabs follow it
    } else {
      sessionStorage.removeItem(PROVEN_KEY);
      for (const key of [TOKEN_KEY, OWNER_KEY]) localStorage.removeItem(key);
    }
  } catch (error) {
    console.warn('[Velmar] El navegador no guarda la sesión:', error);
  }
}
