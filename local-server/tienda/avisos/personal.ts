// Staff share one inbox. Each sees of it what the role may see.
import { permisoDelPersonal } from '../../../src/shell/menu/permiso';
import type { Aviso } from '../../modelo/avisos';
import { type Permiso, tienePermiso } from '../../modelo/permisos';
import type { Rol } from '../../modelo/tipos';

/** What the treasury is told says what families owe and pay. */
const TESORERIA: Rol = '8';
const DE_DINERO: Permiso[] = ['finanzas_hub', 'cobranza_estado_cuenta'];

const tieneAlguno = (rol: Rol, permisos: string[]) => permisos.some((uno) => tienePermiso(rol, uno as Permiso));

export const puedeVerlo = ({ destinatario }: Aviso, rol: Rol): boolean =>
  destinatario !== TESORERIA || tieneAlguno(rol, DE_DINERO);

/** Whether the role finds this page, and not a notice in its place. */
export function puedeAbrir(direccion: string, rol: Rol): boolean {
  const permisos = permisoDelPersonal(direccion.replace(/[?#].*/, ''));
  return !permisos || tieneAlguno(rol, permisos.split(','));
}

/** Where a notice leads, for who can open that page. */
export const enlacePara = ({ Url }: Aviso, rol: Rol): string | null => (Url && puedeAbrir(Url, rol) ? Url : null);
