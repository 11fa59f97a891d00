// Ends a session on the server. Never fails: a server that does not answer keeps nobody signed in.
import { direccionParaEntrar } from '../direcciones/resolver';
import type { Cabeceras } from '../peticiones/cabeceras';
import { traer } from '../peticiones/pedir';

const PLAZO_MS = 5000;

const cerrar = (direccion: string, cabeceras?: Cabeceras) =>
  traer(direccion, { metodo: 'POST', cabeceras, plazo: PLAZO_MS }).catch((error) =>
    console.warn('[AUTH] El servidor no supo de la salida:', error),
  );

/** Ends the session that the page is in, or the one that the headers name. */
export const cerrarEnElPortal = (cabeceras?: Cabeceras) => cerrar('/api/logout', cabeceras);

/** Ends the session on the server wherever the person is signed in. */
export const cerrarEnServidor = (cabeceras?: Cabeceras) =>
  Promise.all([cerrar(direccionParaEntrar('/api/v2/auth/logout'), cabeceras), cerrarEnElPortal(cabeceras)]);
