import { institucionGuardada } from '../../runtime/peticiones/cabeceras';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { UsuarioCrudo } from '../../runtime/tipos/usuario';

/** A student as any answer of the server may spell one. */
export interface AlumnoCrudo extends UsuarioCrudo {
  idAlumnado?: string | number;
  curp?: string;
  CURP?: string;
  email?: string;
  Email?: string;
  telefono?: string;
  Telefono?: string;
}

type Perfil = AlumnoCrudo & { user?: AlumnoCrudo; alumno?: AlumnoCrudo };

function leerPerfil(): Perfil | undefined {
  try {
    const perfil: unknown = JSON.parse(leerLocal(CLAVE.alumno) || 'null');
    return perfil && typeof perfil === 'object' ? perfil : undefined;
  } catch (error) {
    console.warn('[Alumno] Perfil guardado ilegible:', error);
    return undefined;
  }
}

/** Sign-in pages keep the student alone or the whole answer around them. */
const alumnoDe = (perfil?: Perfil) => perfil?.user ?? perfil?.alumno ?? perfil;

/** The signed-in student as this device remembers them. */
export const alumnoGuardado = (): AlumnoCrudo | undefined => alumnoDe(leerPerfil());

/** Brings the remembered student up to date. */
export function actualizarAlumnoGuardado(cambios: Partial<AlumnoCrudo>): void {
  const perfil = leerPerfil();
  if (!perfil) return;
  Object.assign(alumnoDe(perfil) ?? {}, cambios);
  guardarLocal(CLAVE.alumno, JSON.stringify(perfil));
}

/** Whose session this is, by school and student: what waits on the device is sent for nobody else. */
export function duenoDeLaSesion(): string | undefined {
  const { alumnoId, Id_Alumnado, idAlumnado, id } = alumnoGuardado() ?? {};
  const propio = alumnoId || Id_Alumnado || idAlumnado || id;
  return propio ? `${institucionGuardada()}_${propio}` : undefined;
}
