import { resolveExplicitSchoolSubdomain } from '../../runtime/direcciones/resolver';
import { institucionGuardada, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import { type Contestacion, leerContestacion } from '../../runtime/peticiones/contestacion';

const PLAZO_MS = 15_000;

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
    return undefined;
  });
  return leerContestacion(respuesta);
}

/** The same, for requests that the server has to accept. Fails with its reason, else with the given one. */
export async function exigir<Campos>(metodo: string, ruta: string, siSeNiega: string, cuerpo?: object) {
  const { ok, datos } = await pedir<Campos>(metodo, ruta, cuerpo);
  if (!ok || !datos.success) throw new Error(datos.message || siSeNiega);
  return datos;
}
