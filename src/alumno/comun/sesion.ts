// Finds out which student a page is for: at once from the device, and meanwhile from the server.
import { CLAVE } from '../../runtime/sesion/claves';
import { leerPrimera } from '../../runtime/sesion/local';
import { type Perfil, perfilGuardado, refrescarPerfil } from './datos/perfil';

const seRecuerda = () =>
  Boolean(perfilGuardado() || leerPrimera(CLAVE.tokenAlumno, CLAVE.token, CLAVE.tokenAcceso, CLAVE.tokenAnterior));

interface Opciones {
  /** Sign-in page for visitors who are no students. */
  entrada?: string;
  /** Called with the student as the server knows them now. */
  alActualizar?: (perfil: Perfil) => void;
}

/**
 * Waits until the screen may be drawn: not at all where the device remembers a student or their token, else until the
 * server names one. Anybody else is led to sign in, and the promise stays open.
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

/** Gives the key under which this device keeps something for the signed-in student. */
export const claveDelAlumno = (comienzo: string): string => `${comienzo}${perfilGuardado()?.control || 'default'}`;
