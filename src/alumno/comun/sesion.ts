// Whose screen this is. What the device remembers serves at once; the server is asked beside it.
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import { type Perfil, perfilGuardado, refrescarPerfil } from './datos/perfil';

const seRecuerda = () =>
  Boolean(perfilGuardado() || leerPrimera(CLAVE.tokenAlumno, CLAVE.token, CLAVE.tokenAcceso, CLAVE.tokenAnterior));

interface Opciones {
  /** Where to sign in who is no student. */
  entrada?: string;
  /** Gets the student as the server knows them now. */
  alActualizar?: (perfil: Perfil) => void;
}

/**
 * Fulfilled as soon as the screen may be drawn: at once where the device remembers a student or their token, else when the
 * server has named them. Who is nobody is led to sign in, and the promise stays open.
 */
export async function reconocerAlumno({ entrada = '/alumnos/login.html', alActualizar }: Opciones = {}): Promise<void> {
  const pregunta = refrescarPerfil().then(
    (perfil) => perfil && alActualizar?.(perfil),
    (error) => console.warn('[Alumno] No se pudo leer la sesión:', error),
  );
  if (seRecuerda()) return;
  await pregunta;
  if (seRecuerda()) return;
  location.replace(entrada);
  await new Promise(() => {});
}

/** Where this device keeps something for the student who is signed in. */
export const claveDelAlumno = (comienzo: string): string => `${comienzo}${perfilGuardado()?.control || 'default'}`;
