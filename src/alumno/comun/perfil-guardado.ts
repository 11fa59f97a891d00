import { resolveExplicitSchoolSubdomain } from '../../runtime/direcciones/resolver';
import { institucionGuardada } from '../../runtime/peticiones/cabeceras';
import { intentar } from '../../runtime/peticiones/pedir';
import { type Registro, sinNulos, texto } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { UsuarioCrudo } from '../../runtime/tipos/usuario';

/** A student as any answer of the server may spell one. */
export interface AlumnoCrudo extends UsuarioCrudo {
  idAlumnado?: string | number;
  id_alumnado?: string | number;
  Id_Usuario?: string | number;
  Matricula?: string;
  Nombre_Ciclo?: string;
  nombreCiclo?: string;
  ciclo?: string;
  curp?: string;
  CURP?: string;
  email?: string;
  Email?: string;
  telefono?: string;
  Telefono?: string;
  Foto?: string;
  foto?: string;
  tenantId?: string;
}

/** A student alone, or the whole answer around them: pages keep either. */
export type Perfil = AlumnoCrudo & {
  user?: AlumnoCrudo;
  alumno?: AlumnoCrudo;
  data?: { alumno?: AlumnoCrudo };
  tenantName?: string;
};

export const alumnoDe = (perfil: Perfil): AlumnoCrudo => perfil.alumno ?? perfil.user ?? perfil.data?.alumno ?? perfil;

/** The school's own id of a student: the one that codes, cards and what waits on the device name. */
export const idDelAlumno = (alumno: AlumnoCrudo): string =>
  texto(alumno as Registro, 'Id_Alumnado', 'id', 'Id_Usuario', 'idAlumnado', 'alumnoId', 'id_alumnado');

/** The number on the student's card. */
export const controlDelAlumno = (alumno: AlumnoCrudo): string =>
  texto(alumno as Registro, 'Nro_de_Control', 'nroControl', 'matricula', 'Matricula');

/** The school year in which the student is enrolled. */
export const cicloDelAlumno = (alumno: AlumnoCrudo): string =>
  texto(alumno as Registro, 'Nombre_Ciclo', 'nombreCiclo', 'ciclo');

/** What a device keeps under one of the names for a person's record, if it can be read. */
export function leerPerfil(texto: string): Perfil | undefined {
  try {
    const perfil: unknown = JSON.parse(texto || 'null');
    return perfil && typeof perfil === 'object' ? perfil : undefined;
  } catch (error) {
    console.warn('[Alumno] Perfil guardado ilegible:', error);
    return undefined;
  }
}

const perfilGuardado = () => leerPerfil(leerLocal(CLAVE.alumno));

/** The signed-in student as this device remembers them. */
export function alumnoGuardado(): AlumnoCrudo | undefined {
  const perfil = perfilGuardado();
  return perfil && alumnoDe(perfil);
}

/** Brings the remembered student up to date. */
export function actualizarAlumnoGuardado(cambios: Partial<AlumnoCrudo>): void {
  const perfil = perfilGuardado();
  if (!perfil) return;
  Object.assign(alumnoDe(perfil), cambios);
  guardarLocal(CLAVE.alumno, JSON.stringify(perfil));
}

/** The school that the page's host names, else the one chosen on this device. */
export const institucionDeLaPagina = (): string =>
  resolveExplicitSchoolSubdomain() || institucionGuardada().trim().toLowerCase();

/** Whose session this is, by school and student: what waits on the device is sent and shown for nobody else. */
export function duenoDeLaSesion(): string | undefined {
  const propio = idDelAlumno(alumnoGuardado() ?? {});
  return propio ? `${institucionDeLaPagina()}_${propio}` : undefined;
}

type Actual = Perfil & { role?: string; tutor?: object };

const leerActual = (respuesta: Registro): Actual => sinNulos(respuesta);

const esAlumno = (rol = '') => rol.toLowerCase() === 'alumno';

/** Teachers and guardians may have a session of theirs in the same browser. */
const esDeAlumno = ({ alumno, role, tutor, user }: Actual): boolean =>
  Boolean(alumno) || esAlumno(role) || (!role && !tutor && esAlumno(user?.role));

/** Asks the server who is signed in, and remembers the student. */
export async function refrescarAlumno(): Promise<Perfil | undefined> {
  const token = leerLocal(CLAVE.tokenAlumno);
  const { aceptada, datos } = await intentar('/api/user', { leer: leerActual });
  const otraPersona = leerLocal(CLAVE.tokenAlumno) !== token;
  if (!aceptada || !esDeAlumno(datos) || otraPersona) return undefined;
  guardarLocal(CLAVE.alumno, JSON.stringify(datos));
  return datos;
}
