import type { RolPortal } from './tipos/usuario';

/** Names for people whose own role nobody has told yet. */
export const ROL_DEL_PORTAL: Record<RolPortal, string> = {
  profesor: 'Profesor',
  tutor: 'Tutor',
  alumno: 'Alumno',
  admin: 'Administrador',
};
