import { leerRegistro, type Registro, registroDe } from '../registro';
import { CLAVE } from './claves';
import { GALLETA_DE_ASISTENCIA } from './galletas';
import { leerLocal, leerPrimera } from './local';
import { nombreDePersona, rolDePersona } from './persona';

/** Person in whose portal a general administrator helps them. */
export interface SesionAsistida {
  nombre: string;
  rol: string;
}

function leerCookie(): Registro | null {
  const escrita = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${GALLETA_DE_ASISTENCIA}=`));
  if (!escrita) return null;
  try {
    return leerRegistro(decodeURIComponent(escrita.slice(GALLETA_DE_ASISTENCIA.length + 1)));
  } catch (error) {
    console.debug('[Tesmor] Cookie de asistencia ilegible:', error);
    return null;
  }
}

const conNombre = (nombre: unknown, rol: unknown): SesionAsistida => ({
  nombre: String(nombre || 'Usuario'),
  rol: String(rol || 'Portal de usuario'),
});

/** What the browser keeps meanwhile: whom the administrator helps, and the own session, by its storage keys. */
export function leerGuardada() {
  const guardada = leerRegistro(leerLocal(CLAVE.sesionPropia));
  const { asistida, ...propia } = guardada ?? {};
  return { seAyuda: guardada !== null, asistida: registroDe(asistida), propia };
}

/**
 * Gives the person whom an administrator is helping on this page, if that is so. The cookie ends with the browser, but
 * the help goes on in the next one.
 */
export function sesionAsistida(): SesionAsistida | undefined {
  const cookie = leerCookie();
  if (cookie) return conNombre(cookie.target, cookie.rol);
  const { seAyuda, asistida } = leerGuardada();
  if (seAyuda) return conNombre(asistida.nombre, asistida.rol);
  if (new URLSearchParams(location.search).get('asistencia_admin') !== '1') return undefined;
  const perfil = leerRegistro(leerPrimera(CLAVE.usuario, CLAVE.profesor)) ?? {};
  return conNombre(nombreDePersona(perfil), rolDePersona(perfil));
}
