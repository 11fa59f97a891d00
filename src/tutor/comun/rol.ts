import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

/** Some answers call a guardian `6`, which is also a staff role: the device remembers who signed in. */
export const esRolDeTutor = (rol: string): boolean =>
  rol.toLowerCase() === 'tutor' ||
  (rol === '6' && ['', 'alumno', 'tutor'].includes(leerLocal(CLAVE.rol).toLowerCase()));
