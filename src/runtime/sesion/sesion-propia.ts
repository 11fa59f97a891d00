// An administrator's own session, which waits while they help another person.
import { intentar } from '../peticiones/pedir';
import { leerGuardada, type SesionAsistida } from './asistencia';
import { CLAVE } from './claves';
import { expirarGalletas, GALLETA_DE_ASISTENCIA } from './galletas';

/**
 * Keeps what these keys hold of the administrator's own session, before a helped person's tokens take their place.
 * What is kept already stays: helping a second person must not keep the first one's.
 */
export function guardarSesionPropia(claves: string[], asistida?: SesionAsistida): void {
  const propia = Object.fromEntries(claves.map((clave) => [clave, localStorage.getItem(clave)]));
  localStorage.setItem(CLAVE.sesionPropia, JSON.stringify({ ...propia, ...leerGuardada().propia, asistida }));
}

/** Ends the assisted session on the server. False where that did not answer: the session then still lasts. */
export async function terminarEnServidor(): Promise<boolean> {
  try {
    return (await intentar('/api/config/restaurar-sesion-maestra', { metodo: 'POST' })).estado < 500;
  } catch (error) {
    console.error('[Layout Common] Error restaurando sesión maestra admin:', error);
    return false;
  }
}

/** Gives the administrator's session back to the browser, and ends the assisted one. */
export function restaurarSesionPropia(): void {
  for (const [clave, valor] of Object.entries(leerGuardada().propia))
    if (typeof valor === 'string') localStorage.setItem(clave, valor);
    else localStorage.removeItem(clave);
  localStorage.removeItem(CLAVE.sesionPropia);
  expirarGalletas([GALLETA_DE_ASISTENCIA]);
}
