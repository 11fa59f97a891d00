import { leerRegistro, type Registro, texto } from '../registro';
import { CLAVE } from './claves';
import { leerLocal, leerPrimera } from './local';
import { nombreDePersona } from './persona';

const CAMPOS_DE_ID = ['profesorId', 'Id_Profesor', 'id_profesor', 'idProfesor', 'userId', 'id'];

/** Reads the payload of a session token, a JWT; gives nothing where it can't be read. */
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

/** A memo of the last token that was read: a starting page asks for it many times. */
let leido: { token: string; datos: Registro | null } | undefined;

function datosDelToken(): Registro | null {
  const token = leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior);
  if (token !== leido?.token) leido = { token, datos: leerToken(token) };
  return leido.datos;
}

/** Gives the signed-in teacher's id as the session token names it; empty when it does not. */
export const idSegunToken = (): string => texto(datosDelToken() ?? {}, ...CAMPOS_DE_ID);

export const getCachedProfesor = () => leerRegistro(leerLocal(CLAVE.profesor));

export const nombreDelProfesor = (): string => nombreDePersona(getCachedProfesor() ?? {});

export const idDelProfesor = (): string => idSegunToken() || texto(getCachedProfesor() ?? {}, ...CAMPOS_DE_ID);
