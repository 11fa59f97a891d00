import { resolveExplicitSchoolSubdomain } from '../../runtime/direcciones/resolver';
import { institucionGuardada, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import type { Respuesta } from '../../runtime/tipos/respuesta';

export interface Contestacion<Campos> {
  /** The status was a success; the server may still say no in `datos.success`. */
  ok: boolean;
  estado: number;
  datos: Respuesta<unknown, Campos>;
}

const PLAZO_MS = 20_000;

/** A device that kept no school is in the one that the host names. */
const cabeceras = () =>
  unirCabeceras(
    { 'Content-Type': 'application/json' },
    { 'X-Tenant-ID': institucionGuardada() || resolveExplicitSchoolSubdomain() || '' },
  );

/**
 * Asks the service as the signed-in student. Fails with a text for the student when no answer comes, or none that can
 * be read.
 */
export async function pedir<Campos>(metodo: string, ruta: string, cuerpo?: object): Promise<Contestacion<Campos>> {
  const respuesta = await fetch(ruta, {
    method: metodo,
    credentials: 'include',
    headers: cabeceras(),
    body: cuerpo && JSON.stringify(cuerpo),
    signal: AbortSignal.timeout(PLAZO_MS),
  }).catch((error) => {
    console.warn(`[Alumno] ${ruta} no contestó:`, error);
    throw new Error('No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.');
  });
  const datos: Respuesta<unknown, Campos> = await respuesta.json().catch((error) => {
    console.warn(`[Alumno] ${ruta} contestó sin datos:`, error);
    throw new Error(`Error del servidor. Status: ${respuesta.status}`);
  });
  return { ok: respuesta.ok, estado: respuesta.status, datos };
}

/** The same, for requests that the server has to accept. Fails with its reason, else with the given one. */
export async function exigir<Campos>(metodo: string, ruta: string, siSeNiega: string, cuerpo?: object) {
  const { ok, datos } = await pedir<Campos>(metodo, ruta, cuerpo);
  if (!ok || !datos.success) throw new Error(datos.message || siSeNiega);
  return datos;
}
