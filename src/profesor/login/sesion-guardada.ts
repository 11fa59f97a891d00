import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';

export const INICIO = '/profesor/dashboard.html';

/** Tells whether the device keeps a teacher's profile. With it their screens work, also without a network. */
export const hayDocente = () => leerLocal(CLAVE.profesor) !== '';

export const tokenGuardado = () => leerPrimera(CLAVE.tokenProfesor, CLAVE.token, CLAVE.tokenAcceso);
