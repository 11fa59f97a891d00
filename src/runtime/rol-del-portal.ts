import type { RolPortal } from './tipos/usuario';

/** How people are called whose own role nobody has told yet. */
export const ROL_DEL_PORTAL: Record<RolPortal, string> = {
  profesor: 'Profesor',
  tutor: 'Tutor',
  alumno: 'Alumno',
  admin: 'Administrador',
};
