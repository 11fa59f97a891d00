import type { CLAVE } from '../../runtime/sesion/claves';

/** Data that a registration page leaves in this tab for the first sign-in. */
export interface Registro {
  identifier?: string;
  identificador?: string;
  matricula?: string;
  telefono?: string;
  email?: string;
  /** True where the account was opened a moment ago. */
  registered?: boolean;
  /** Left by other pages than our own. */
  password?: string;
}

type Clave = typeof CLAVE.autollenadoAlumno | typeof CLAVE.autollenadoTutor;

export function dejarRegistro(clave: Clave, registro: Registro): void {
  try {
    sessionStorage.setItem(clave, JSON.stringify(registro));
  } catch (error) {
    console.warn('El formulario de acceso empezará vacío:', error);
  }
}

export function tomarRegistro(clave: Clave): Registro | undefined {
  try {
    const guardado: Registro | null = JSON.parse(sessionStorage.getItem(clave) ?? 'null');
    sessionStorage.removeItem(clave);
    return guardado ?? undefined;
  } catch (error) {
    console.warn(`[AUTH] ${clave} no se pudo leer:`, error);
    return undefined;
  }
}

/** Gives the name with which the new account signs in. */
export const nombreRegistrado = ({ identifier, identificador, matricula, telefono }: Registro): string =>
  identifier ?? identificador ?? matricula ?? telefono ?? '';
