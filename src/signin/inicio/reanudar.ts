import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { inicioDelAlumnoGuardado } from '../comun/destino';

/** Gives the page where this device's student goes on; undefined where none is signed in. */
export function portalDelAlumno(): string | undefined {
  const perfil = leerLocal(CLAVE.alumno);
  const tieneSesion = leerPrimera(CLAVE.tokenAlumno, CLAVE.tokenAcceso) !== '';
  if (leerLocal(CLAVE.rol).toLowerCase() !== 'alumno' || !perfil || !tieneSesion) return undefined;
  return inicioDelAlumnoGuardado(perfil);
}

/** Gives the portal of whoever is still signed in on this device. Staff always sign in again. */
export function portalGuardado(): string | undefined {
  const rol = leerLocal(CLAVE.rol).toLowerCase();
  const esDocente = rol === 'profesor' || rol === 'docente';
  if (esDocente && leerLocal(CLAVE.profesor) && leerPrimera(CLAVE.tokenProfesor, CLAVE.tokenAcceso, CLAVE.token))
    return '/profesor/dashboard.html';
  if (rol === 'tutor' && leerLocal(CLAVE.tutor) && leerPrimera(CLAVE.tokenTutor, CLAVE.tokenAcceso))
    return '/tutor/dashboard.html';
  return portalDelAlumno();
}

/** Opens the portal for a teacher without a network: what the device keeps will do, also without a session. */
export function entrarSinRed(): void {
  if (!navigator.onLine && leerLocal(CLAVE.rol) === 'profesor' && leerLocal(CLAVE.profesor))
    location.href = '/profesor/dashboard.html';
}
