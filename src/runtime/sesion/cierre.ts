// Ends a session on the server, and tells whether that has heard. Never fails: everybody can sign out.
import { direccionParaEntrar } from '../direcciones/resolver';
import type { Cabeceras } from '../peticiones/cabeceras';
import { traer } from '../peticiones/pedir';

const PLAZO_MS = 5000;

async function cerrar(direccion: string, cabeceras?: Cabeceras): Promise<boolean> {
  try {
    return (await traer(direccion, { metodo: 'POST', cabeceras, plazo: PLAZO_MS })).status < 500;
  } catch (error) {
    console.warn('[AUTH] El servidor no supo de la salida:', error);
    return false;
  }
}

/** Ends the session that the page is in, or the one that the headers name. */
export const cerrarEnElPortal = (cabeceras?: Cabeceras) => cerrar('/api/logout', cabeceras);

/** Ends the session on the server wherever the person is signed in. */
export async function cerrarEnServidor(cabeceras?: Cabeceras): Promise<boolean> {
  const enElServicio = cerrar(direccionParaEntrar('/api/v2/auth/logout'), cabeceras);
  return (await Promise.all([enElServicio, cerrarEnElPortal(cabeceras)])).every(Boolean);
}
