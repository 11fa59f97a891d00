import { FORMA_INSTITUCION, INSTITUCION_PREDETERMINADA } from '../ajustes';
import { resolveExplicitSchoolSubdomain } from '../direcciones/resolver';
import { almacen } from './almacen';
import { CLAVE } from './claves';
import { guardarLocal, leerLocal, leerPrimera } from './local';

const normalizar = (texto: string) => texto.trim().toLowerCase();

function institucionPedida(): string {
  const consulta = new URLSearchParams(location.search);
  const pedida = ['tenant', 'tenantId', 'tenant_id'].map((nombre) => consulta.get(nombre)).find(Boolean);
  return normalizar(pedida ?? '');
}

/** Id of the school: the one that the host names, else the address, else the last one chosen on this device. */
export function getTenantId(): string {
  const delHost = resolveExplicitSchoolSubdomain();
  if (delHost) return delHost;
  const pedida = institucionPedida();
  if (FORMA_INSTITUCION.test(pedida)) {
    guardarLocal(CLAVE.institucion, pedida);
    return pedida;
  }
  const guardada = normalizar(leerPrimera(CLAVE.institucion, CLAVE.institucionCopia, CLAVE.institucionActual));
  return FORMA_INSTITUCION.test(guardada) ? guardada : INSTITUCION_PREDETERMINADA;
}

export async function setTenantId(institucion: string): Promise<void> {
  const id = normalizar(String(institucion ?? ''));
  if (!FORMA_INSTITUCION.test(id)) return;
  await almacen.set(CLAVE.institucion, id);
  guardarLocal(CLAVE.institucionCopia, id);
  guardarLocal(CLAVE.institucionActual, id);
}

/** Schools without a logo of their own may have been stored with one of the product's. */
const LOGOS_DEL_PRODUCTO = /LOGO\.png|logo-tesmor\.png/;

/** The school's logo, or the one given. */
export function logoInstitucion(siNo: string): string {
  const logo = leerLocal(CLAVE.logoInstitucion);
  return logo && !LOGOS_DEL_PRODUCTO.test(logo) ? logo : siNo;
}

/** Schools that write their names otherwise than their address. */
const NOMBRES: Record<string, string> = {
  orvic318: 'ORVIC 318',
  tolmera: 'Colegio Tolmera',
  'grupo-tesmor': 'Tesmor Demo',
};

/** The school's name as reports carry it: as the address says, else as it was chosen on this device. */
export function nombreInstitucion(): string {
  const escuela = resolveExplicitSchoolSubdomain();
  if (escuela) return NOMBRES[escuela] ?? escuela.toUpperCase();
  return leerLocal(CLAVE.nombreInstitucion) || 'TESMOR';
}
