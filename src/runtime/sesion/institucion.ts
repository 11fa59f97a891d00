import { ESCUELAS, FORMA_INSTITUCION, INSTITUCION_PREDETERMINADA } from '../ajustes';
import { escuelaDelHost } from '../direcciones/resolver';
import { almacen } from './almacen';
import { CLAVE } from './claves';
import { guardarLocal, leerLocal, leerPrimera } from './local';

const normalizar = (texto: string) => texto.trim().toLowerCase();

function institucionPedida(): string {
  const consulta = new URLSearchParams(location.search);
  const pedida = ['tenant', 'tenantId', 'tenant_id'].map((nombre) => consulta.get(nombre)).find(Boolean);
  return normalizar(pedida ?? '');
}

/** Gives the last school that was chosen on this device. */
function escuelaDelEquipo(): string {
  const guardada = normalizar(leerPrimera(CLAVE.institucion, CLAVE.institucionCopia, CLAVE.institucionActual));
  return FORMA_INSTITUCION.test(guardada) ? guardada : INSTITUCION_PREDETERMINADA;
}

/** Gives the school's id: the one that the host names, else the address, else the last one chosen on this device. */
export function getTenantId(): string {
  const delHost = escuelaDelHost();
  if (delHost) return delHost;
  const pedida = institucionPedida();
  if (FORMA_INSTITUCION.test(pedida)) {
    guardarLocal(CLAVE.institucion, pedida);
    return pedida;
  }
  return escuelaDelEquipo();
}

/**
 * Gives what tells whether another tab has signed in at another school since. Who only follows a link to one is still at
 * the first; and a school's own host has no other.
 */
export function recordarEscuela(): () => boolean {
  const enCual = () => escuelaDelHost() ?? escuelaDelEquipo();
  const [escuela, cambio] = [enCual(), leerLocal(CLAVE.cambioDePersona)];
  return () => leerLocal(CLAVE.cambioDePersona) !== cambio && enCual() !== escuela;
}

export async function setTenantId(institucion: string): Promise<void> {
  const id = normalizar(String(institucion ?? ''));
  if (!FORMA_INSTITUCION.test(id)) return;
  await almacen.set(CLAVE.institucion, id);
  guardarLocal(CLAVE.institucionCopia, id);
  guardarLocal(CLAVE.institucionActual, id);
}

/** Logos of the product, which may have been stored for schools without one of their own. */
const LOGOS_DEL_PRODUCTO = /LOGO\.png|logo-tesmor\.png/;

export function logoInstitucion(siNo: string): string {
  const logo = leerLocal(CLAVE.logoInstitucion);
  return logo && !LOGOS_DEL_PRODUCTO.test(logo) ? logo : siNo;
}

const DEMOSTRACION = { id: 'grupo-tesmor', nombre: 'Tesmor Demo' };

/** Gives the school's name for reports: as the address says, else as it was chosen on this device. */
export function nombreInstitucion(): string {
  const escuela = escuelaDelHost();
  if (escuela) return [...ESCUELAS, DEMOSTRACION].find(({ id }) => id === escuela)?.nombre ?? escuela.toUpperCase();
  return leerLocal(CLAVE.nombreInstitucion) || 'TESMOR';
}
