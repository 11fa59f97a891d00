import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

/** Tells whether a role is a guardian's. With `6`, which is also a staff role, the device knows who signed in. */
export const esRolDeTutor = (rol: string): boolean =>
  rol.toLowerCase() === 'tutor' ||
  (rol === '6' && ['', 'alumno', 'tutor'].includes(leerLocal(CLAVE.rol).toLowerCase()));
