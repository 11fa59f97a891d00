import { resolveExplicitSchoolSubdomain } from '../../runtime/direcciones/resolver';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';

/** Schools that write their names otherwise than their address. */
const TENANT_NAMES: Record<string, string> = {
  orvic318: 'ORVIC 318',
  tolmera: 'Colegio Tolmera',
  'grupo-tesmor': 'Tesmor Demo',
};

/** The school's name as reports carry it: as the address says, else as it was chosen on this device. */
export function obtenerNombreInstitucion(): string {
  const escuela = resolveExplicitSchoolSubdomain();
  if (escuela) return TENANT_NAMES[escuela] ?? escuela.toUpperCase();
  return leerLocal(CLAVE.nombreInstitucion) || 'TESMOR';
}
