// The signed-in student: as the school knows them, and as this device remembers them.
import { quienEsta } from '../../../runtime/copias';
import { leerAlumno } from '../../../runtime/datos/alumno';
import { pedirUsuario } from '../../../runtime/datos/usuario';
import { escuelaDelHost } from '../../../runtime/direcciones/resolver';
import { institucionGuardada } from '../../../runtime/peticiones/cabeceras';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  esRegistro,
  leerRegistro,
  type Registro,
  registroDe,
  siNo,
  sinNulos,
  texto,
  unoDe,
} from '../../../runtime/registro';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../../runtime/sesion/local';
import { nombreDePersona } from '../../../runtime/sesion/persona';

/** Finds the student's record, which may stand inside of another one. */
const alumnoDe = (crudo: Registro): Registro =>
  [crudo.alumno, crudo.user, registroDe(crudo.data).alumno].find(esRegistro) ?? crudo;

export function leerPerfil(crudo: Registro) {
  const alumno = alumnoDe(crudo);
  const quien = leerAlumno(alumno);
  const id = texto(alumno, 'Id_Alumnado', 'id', 'Id_Usuario') || quien.id;
  return {
    ...quien,
    id,
    nombre: nombreDePersona(alumno),
    curp: texto(alumno, 'CURP', 'curp') || texto(crudo, 'curp', 'CURP'),
    email: texto(alumno, 'email', 'Email'),
    telefono: texto(alumno, 'telefono', 'Telefono'),
    /** An address, or the picture itself. */
    foto: texto(alumno, 'Foto', 'foto'),
    /** The school year in which the student is enrolled. */
    ciclo: texto(alumno, 'Nombre_Ciclo', 'nombreCiclo', 'ciclo'),
    /** Number on the back of the student's card. */
    folio: id || texto(alumno, 'userId'),
    /** The school, as its host names it and as people do. */
    institucion: texto(crudo, 'tenantId') || texto(alumno, 'tenantId'),
    nombreInstitucion: texto(crudo, 'tenantName') || texto(alumno, 'plantel', 'nombrePlantel', 'escuela'),
    /** Whether the vocational survey has been answered. */
    encuestaCompletada: siNo(alumno, 'encuestaCompletada') || siNo(crudo, 'encuestaCompletada'),
  };
}

export type Perfil = ReturnType<typeof leerPerfil>;

/** Asks for the student's record at the school. Its fields have names that no other answer uses. */
export const pedirFicha = (): Promise<Registro> =>
  pedir('/api/alumno-config/perfil', { leer: ({ perfil }) => unoDe(perfil, sinNulos) });

/** Asks for the student's name alone, where the device has no record. */
export const pedirNombre = (): Promise<string> =>
  pedir('/api/auth-alumno/verify', {
    leer: ({ alumno, student, user }) => nombreDePersona(registroDe(alumno ?? student ?? user)),
  });

const recordado = () => leerRegistro(leerLocal(CLAVE.alumno)) ?? undefined;

export function perfilGuardado(): Perfil | undefined {
  const crudo = recordado();
  return crudo && leerPerfil(crudo);
}

/** Changes fields of the student whom the device remembers. */
export function actualizarPerfilGuardado(cambios: Partial<Record<'email' | 'telefono' | 'Foto', string>>): void {
  const crudo = recordado();
  if (!crudo) return;
  Object.assign(alumnoDe(crudo), cambios);
  guardarLocal(CLAVE.alumno, JSON.stringify(crudo));
}

/** Gives the school's name for the student's card and account. */
export const nombreDeLaEscuela = (perfil = perfilGuardado()): string =>
  (perfil?.nombreInstitucion || leerLocal(CLAVE.nombreInstitucion) || 'TESMOR').toUpperCase();

/** Gives the school that the page's host names, else the one chosen on this device. */
export const institucionDeLaPagina = (): string => escuelaDelHost() || institucionGuardada().trim().toLowerCase();

/** Gives school and student of the session. What waits on the device is sent and shown for nobody else. */
export function duenoDeLaSesion(): string | undefined {
  const propio = perfilGuardado()?.id;
  return propio ? `${institucionDeLaPagina()}_${propio}` : undefined;
}

/** Stores the student whom the server names, unless somebody else has signed in meanwhile. */
export async function recordar(pedido: Promise<Registro | undefined>): Promise<Perfil | undefined> {
  const quien = quienEsta();
  const crudo = await pedido;
  if (!crudo || quienEsta() !== quien) return undefined;
  guardarLocal(CLAVE.alumno, JSON.stringify(crudo));
  return leerPerfil(crudo);
}

async function pedirSesion(): Promise<Registro | undefined> {
  try {
    const { esAlumno, respuesta } = await pedirUsuario();
    return esAlumno ? respuesta : undefined;
  } catch (error) {
    if (error instanceof PeticionRechazada) return undefined;
    throw error;
  }
}

/** Asks the server who is signed in, and remembers the student. */
export const refrescarPerfil = () => recordar(pedirSesion());
