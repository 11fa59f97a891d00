// The person who is signed in, as the server knows them.
import type { Cabeceras } from '../peticiones/cabeceras';
import { pedir, traer } from '../peticiones/pedir';
import { esRegistro, type Registro, registroDe, sinNulos, texto } from '../registro';
import { rolDePersona } from '../sesion/persona';

export interface Usuario {
  /** Their own record, if the server has sent one. */
  persona?: Registro;
  /** The staff role, `1` to `9`. Empty where the server names none. */
  idRol: string;
  /** The session is a student's: teachers and guardians may have one in the same browser. */
  esAlumno: boolean;
  /** The school's, such as `America/Mexico_City`. */
  zonaHoraria: string;
  /** The whole answer under the server's own names, as devices keep it. */
  respuesta: Registro;
}

const ID_ROL = ['roleId', 'Id_ROL', 'rolId', 'idRol'];

function leerUsuario(cruda: Registro): Usuario {
  const respuesta = sinNulos(cruda);
  const { user, alumno, tutor, role } = respuesta;
  const cuenta = registroDe(user);
  const persona = cuenta.alumno ?? user ?? alumno;
  const rol = role || (tutor ? '' : rolDePersona(cuenta));
  return {
    persona: esRegistro(persona) ? persona : undefined,
    idRol: texto(respuesta, ...ID_ROL) || texto(cuenta, ...ID_ROL),
    esAlumno: Boolean(alumno) || String(rol).toLowerCase() === 'alumno',
    zonaHoraria: texto(respuesta, 'tenantTimezone'),
    respuesta,
  };
}

export const pedirUsuario = (cabeceras?: Cabeceras): Promise<Usuario> =>
  pedir('/api/user', { cabeceras, leer: leerUsuario });

/** Asks a portal's part of the server whose session this is. A refusal is an answer, too; nothing means none came. */
export const preguntarQuienEs = (
  portal: 'alumno' | 'profesor' | 'tutor',
  cabeceras?: Cabeceras,
): Promise<Response | undefined> => traer(`/api/auth-${portal}/verify`, { cabeceras }).catch(() => undefined);
