/*
 * Tells a page who is signed in, as one profile view wrapped differently for each route. The
 * access named in each route decides who gets in, so the handlers receive the account ready in
 * quien. The general route adds fields by portal, and the last one gives the permissions of a
 * role.
 */
import type { Area } from '../../area';
import { permisosDe } from '../../modelo/permisos';
import type { Cuenta } from '../../modelo/tipos';
import { zonaDeAqui } from '../../reloj';
import { vistaPerfil } from '../../vistas/perfil';

/** The person signed in, and what they may use: every page asks this first. */
export const sesion: Area = ({ ruta, tienda }) => {
  const perfil = (quien: Cuenta) => vistaPerfil(tienda, quien);

  ruta('GET', '/api/user', 'sesion', ({ quien }) => {
    const user = perfil(quien);
    const comun = { success: true, user, tenantTimezone: zonaDeAqui() };
    if (quien.portal === 'alumno')
      return { ...comun, alumno: user, role: 'alumno', encuestaCompletada: quien.persona.encuestaCompletada };
    if (quien.portal === 'tutor') return { ...comun, tutor: user, role: 'tutor' };
    // Students and guardians have returned by now. Staff carry the role of their own record,
    // teachers the fixed '4'.
    return { ...comun, role: quien.portal, roleId: quien.portal === 'personal' ? quien.persona.Id_ROL : '4' };
  });

  ruta('GET', '/api/auth-profesor/verify', 'profesor', ({ quien }) => {
    const profesor = perfil(quien);
    return { success: true, profesor, user: profesor };
  });
  ruta('GET', '/api/auth-alumno/verify', 'alumno', ({ quien }) => ({ success: true, alumno: perfil(quien) }));
  ruta('GET', '/api/auth-tutor/verify', 'tutor', ({ quien }) => ({ success: true, tutor: perfil(quien) }));

  ruta('GET', '/api/config/permissions/my', ['personal', 'profesor'], ({ quien }) => {
    // Must choose the role as /api/user does, or a page would be told one role and get the
    // permissions of another.
    const roleId = quien.portal === 'personal' ? quien.persona.Id_ROL : '4';
    return { success: true, roleId, permissions: permisosDe(roleId) };
  });
};
