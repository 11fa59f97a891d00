// Finds out which student a page is for: at once from the device, and meanwhile from the server.
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { type Perfil, perfilGuardado, refrescarPerfil } from './datos/perfil';

/** The only sign-in page that leaves a guardian's session alone until the student ends it. */
const ENTRADA = '/alumnos/login.html';

/**
 * Tells whether the guardian who shares this device is signed in. Then the tokens without a role are not the student's.
 */
const esDelTutor = () => leerLocal(CLAVE.rol) === 'tutor';

const seRecuerda = () =>
  Boolean(
    perfilGuardado() ||
      leerLocal(CLAVE.tokenAlumno) ||
      (!esDelTutor() && leerPrimera(CLAVE.token, CLAVE.tokenAcceso, CLAVE.tokenAnterior)),
  );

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
export async function reconocerAlumno({ entrada = ENTRADA, alActualizar }: Opciones = {}): Promise<void> {
  const pregunta = refrescarPerfil().then(
    (perfil) => perfil && alActualizar?.(perfil),
    (error) => console.warn('[Alumno] No se pudo leer la sesión:', error),
  );
  if (seRecuerda()) return;
  await pregunta;
  if (seRecuerda()) return;
  location.replace(esDelTutor() ? ENTRADA : entrada);
  await new Promise(() => {});
}

/** Gives the key under which this device keeps something for the signed-in student. */
export const claveDelAlumno = (comienzo: string): string => `${comienzo}${perfilGuardado()?.control || 'default'}`;
