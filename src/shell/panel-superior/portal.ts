import type { RolPortal } from '../../runtime/tipos/usuario';

export const ROL_DEL_PORTAL: Record<RolPortal, string> = {
  profesor: 'Profesor',
  tutor: 'Tutor',
  alumno: 'Alumno',
  admin: 'Administrador',
};
