import { portalDeLaPagina } from '../runtime/portal';
import type { RolPortal } from '../runtime/tipos/usuario';

export const INICIOS: Record<RolPortal, string> = {
  admin: '/admin/dashboard.html',
  profesor: '/profesor/dashboard.html',
  alumno: '/alumnos/dashboard.html',
  tutor: '/tutor/dashboard.html',
};

export function inicioDelPortal(): string {
  const portal = portalDeLaPagina();
  return portal ? INICIOS[portal] : '/index.html';
}
