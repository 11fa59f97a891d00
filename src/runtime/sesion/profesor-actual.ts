import { leerRegistro, type Registro } from '../registro';
import { CLAVE } from './claves';
import { leerLocal, leerPrimera } from './local';

const CAMPOS_DE_ID = ['profesorId', 'Id_Profesor', 'id_profesor', 'idProfesor', 'userId', 'id'];

function leerToken(token: string): Registro | null {
  const [, cuerpo] = token.split('.');
  if (!cuerpo) return null;
  try {
    const bytes = Uint8Array.from(atob(cuerpo.replaceAll('-', '+').replaceAll('_', '/')), (c) => c.charCodeAt(0));
    return leerRegistro(new TextDecoder().decode(bytes));
  } catch {
    return null;
  }
}

const idEntre = (datos: Registro | null, campos: string[]) =>
  String(campos.map((campo) => datos?.[campo]).find(Boolean) ?? '').trim();

/** The signed-in teacher, as the session token names them; empty when it does not tell. */
export const getProfesorLocalId = (): string =>
  idEntre(leerToken(leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior)), CAMPOS_DE_ID);

/** The profile that the last sign-in or the last answer about the teacher left on the device. */
export const getCachedProfesor = () => leerRegistro(leerLocal(CLAVE.profesor));

/** The signed-in teacher, by the token or else by the profile. */
export const idDelProfesor = (): string =>
  getProfesorLocalId() || idEntre(getCachedProfesor(), ['Id_Profesor', 'idProfesor', 'id', 'userId']);
