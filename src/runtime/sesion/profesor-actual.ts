import { leerRegistro, type Registro, texto } from '../registro';
import { CLAVE } from './claves';
import { leerLocal, leerPrimera } from './local';
import { nombreDePersona } from './persona';

const CAMPOS_DE_ID = ['profesorId', 'Id_Profesor', 'id_profesor', 'idProfesor', 'userId', 'id'];

/** What a session token says of its owner; nothing where it can't be read. */
export function leerToken(token: string): Registro | null {
  const [, cuerpo] = token.split('.');
  if (!cuerpo) return null;
  try {
    const bytes = Uint8Array.from(atob(cuerpo.replaceAll('-', '+').replaceAll('_', '/')), (c) => c.charCodeAt(0));
    return leerRegistro(new TextDecoder().decode(bytes));
  } catch {
    return null;
  }
}

/** Asked for many times while a page starts. */
let leido: { token: string; datos: Registro | null } | undefined;

function datosDelToken(): Registro | null {
  const token = leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior);
  if (token !== leido?.token) leido = { token, datos: leerToken(token) };
  return leido.datos;
}

/** The signed-in teacher, as the session token names them; empty when it does not tell. */
export const getProfesorLocalId = (): string => texto(datosDelToken() ?? {}, ...CAMPOS_DE_ID);

/** The profile that the last sign-in or the last answer about the teacher left on the device. */
export const getCachedProfesor = () => leerRegistro(leerLocal(CLAVE.profesor));

/** That profile's name; empty when there is none. */
export const nombreDelProfesor = (): string => nombreDePersona(getCachedProfesor() ?? {});

/** The signed-in teacher, by the token or else by the profile. */
export const idDelProfesor = (): string => getProfesorLocalId() || texto(getCachedProfesor() ?? {}, ...CAMPOS_DE_ID);
