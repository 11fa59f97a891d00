// Keeps data of each student who uses this device apart: drafts, and what days without a network need.
import { duenoDeLaSesion } from './datos/perfil';

type Dato =
  | 'curp'
  | 'foto'
  | 'telefono'
  | 'telefono_preguntado'
  | 'borrador_cornell'
  | 'borrador_encuesta'
  | 'borrador_feynman'
  | 'borrador_justificacion'
  | 'borrador_tutoria';

const claveDe = (dato: Dato, dueno: string) => `tesmor_alumno_${dato}_${dueno}`;

export function leerPropio(dato: Dato, dueno = duenoDeLaSesion()): string {
  try {
    return (dueno && localStorage.getItem(claveDe(dato, dueno))) || '';
  } catch {
    return '';
  }
}

/** Stores a value; an empty one removes it. Tells whether the device has done so. */
export function guardarPropio(dato: Dato, valor: string, dueno = duenoDeLaSesion()): boolean {
  if (!dueno) return false;
  try {
    if (valor) localStorage.setItem(claveDe(dato, dueno), valor);
    else localStorage.removeItem(claveDe(dato, dueno));
    return true;
  } catch (error) {
    console.warn(`[Alumno] No cupo en el dispositivo: ${dato}`, error);
    return false;
  }
}

/** Removes the CURP of students who were here before: it is a first password. What they have yet to send stays. */
export function olvidarCurpAjena(): void {
  const dueno = duenoDeLaSesion();
  if (!dueno) return;
  for (const clave of Object.keys(localStorage))
    if (clave.startsWith(claveDe('curp', '')) && clave !== claveDe('curp', dueno)) localStorage.removeItem(clave);
}

/** Removes at sign-out what identifies the student. Drafts stay, and whether this phone is the student's. */
export function olvidarIdentidad(): void {
  guardarPropio('curp', '');
  guardarPropio('foto', '');
}
