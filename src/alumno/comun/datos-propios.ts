// What screens remember of each student of the device: for days without a network, and what is written here.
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

/** An empty text forgets it. Tells whether the device has done so. */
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

/** Who signs out takes along what tells who they are. What waits to be sent stays, and whose phone this is. */
export function olvidarIdentidad(): void {
  guardarPropio('curp', '');
  guardarPropio('foto', '');
}
