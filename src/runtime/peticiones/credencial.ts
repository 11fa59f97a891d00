import { isNativeHost } from '../direcciones/anfitrion';
import { portalDeLaPagina } from '../portal';
import { CLAVE } from '../sesion/claves';
import { leerLocal, leerPrimera } from '../sesion/local';
import type { RolPortal } from '../tipos/usuario';

interface Credencial {
  rol?: RolPortal;
  /** Empty when the page has only its cookies. */
  token: string;
}

const CREDENCIALES: Record<RolPortal, () => string> = {
  admin: () => leerPrimera(CLAVE.tokenPersonal, ...(isNativeHost() ? [CLAVE.token, CLAVE.tokenAcceso] : [])),
  profesor: () => leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAnterior),
  alumno: () => leerPrimera(CLAVE.tokenAlumno, CLAVE.token, CLAVE.tokenAcceso, CLAVE.tokenAnterior),
  tutor: () => leerLocal(CLAVE.tokenTutor),
};

/** Gives the role of who signed in last, whatever the page's portal is. Staff have none here. */
export function rolGuardado(): RolPortal | undefined {
  const rol = leerLocal(CLAVE.rol).toLowerCase();
  if (rol === 'docente') return 'profesor';
  return rol === 'tutor' || rol === 'alumno' || rol === 'profesor' ? rol : undefined;
}

/** Gives the role and the token for the page's requests: the page's portal decides, not who signed in last. */
export function credencialDelPortal(): Credencial {
  const rol = portalDeLaPagina() ?? rolGuardado();
  return rol
    ? { rol, token: CREDENCIALES[rol]() }
    : { token: leerPrimera(CLAVE.token, CLAVE.tokenAnterior, CLAVE.jwtAnterior) };
}
