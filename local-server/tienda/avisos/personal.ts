// Staff share one inbox. Each sees of it what the role may see.
import { permisoDelPersonal } from '../../../src/shell/menu/permiso';
import type { Aviso } from '../../modelo/avisos';
import { type Permiso, tienePermiso, veDinero } from '../../modelo/permisos';
import type { Rol } from '../../modelo/tipos';

/** Its notices say what families owe and pay. */
const TESORERIA: Rol = '8';

/** Prefecture and head of teachers. Their notices say who gives a class, and who is missing in it. */
const SIGUEN_CLASES: Aviso['destinatario'][] = ['5', '7'] satisfies Rol[];

const tieneAlguno = (rol: Rol, permisos: string[]) => permisos.some((uno) => tienePermiso(rol, uno as Permiso));

/** The page with a student's case: what he is at risk of, and what is done for him. */
const CASO = '/admin/Seguimiento_ABC/perfil-alumno.html';

export const direccionDelCaso = (idAlumnado: number): string => `${CASO}?id=${idAlumnado}`;

/** Type of the notices that name the students who had not come when the tolerance ended. */
export const SIN_ENTRADA_EN_OFICINAS = 'ALERTA_TOLERANCIA_NO_LLEGADA';

/** What is told of a student's case is private: only who may open the case reads it. */
export function puedeVerlo({ Tipo, destinatario, Url }: Aviso, rol: Rol): boolean {
  if (destinatario === TESORERIA) return veDinero(rol);
  if (SIGUEN_CLASES.includes(destinatario)) return tienePermiso(rol, 'asistencia_clases');
  if (Tipo === SIN_ENTRADA_EN_OFICINAS) return tieneAlguno(rol, ['justificaciones', 'alumnos_editar']);
  return !Url?.startsWith(CASO) || puedeAbrir(CASO, rol);
}

/** Tells whether the role finds this page, and not a notice in its place. */
export function puedeAbrir(direccion: string, rol: Rol): boolean {
  const permisos = permisoDelPersonal(direccion.replace(/[?#].*/, ''));
  return !permisos || tieneAlguno(rol, permisos.split(','));
}

/** Gives the page that a notice leads to, if the role can open it. */
export const enlacePara = ({ Url }: Aviso, rol: Rol): string | null => (Url && puedeAbrir(Url, rol) ? Url : null);
