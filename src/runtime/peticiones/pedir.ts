import { resolveExplicitSchoolSubdomain } from '../direcciones/resolver';
import { institucionGuardada, unirCabeceras } from './cabeceras';
import { type Contestacion, leerContestacion } from './contestacion';

/** Longer than this nobody waits for an answer. */
export const PLAZO_MS = 15_000;

export type Metodo = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** A device that kept no school is in the one that the host names. */
const cabeceras = () =>
  unirCabeceras(
    { 'Content-Type': 'application/json' },
    { 'X-Tenant-ID': institucionGuardada() || resolveExplicitSchoolSubdomain() || '' },
  );

/** An address with what a list is filtered by. Filters that are empty are left out. */
export function conFiltros(ruta: string, filtros: Record<string, string>): string {
  const puestos = String(new URLSearchParams(Object.entries(filtros).filter(([, valor]) => valor)));
  return puestos ? `${ruta}?${puestos}` : ruta;
}

/** Asks the service as the signed-in person. Gives nothing when no answer comes. */
export const mandar = (
  metodo: Metodo,
  ruta: string,
  cuerpo?: object,
  plazo = PLAZO_MS,
): Promise<Response | undefined> =>
  fetch(ruta, {
    method: metodo,
    credentials: 'include',
    headers: cabeceras(),
    body: cuerpo && JSON.stringify(cuerpo),
    signal: AbortSignal.timeout(plazo),
  }).catch((error) => {
    console.warn(`[Peticiones] ${ruta} no contestó:`, error);
    return undefined;
  });

/**
 * Asks for something or has it changed, whatever the server makes of it. Fails with a text for the person when no answer
 * comes, or none that can be read.
 */
export const pedir = async <Campos>(metodo: Metodo, ruta: string, cuerpo?: object): Promise<Contestacion<Campos>> =>
  leerContestacion(await mandar(metodo, ruta, cuerpo));

/** The same, for requests that the server has to accept. Fails with its reason, else with the given one. */
export async function exigir<Campos>(metodo: Metodo, ruta: string, siSeNiega: string, cuerpo?: object) {
  const { ok, datos } = await pedir<Campos>(metodo, ruta, cuerpo);
  if (!ok || !datos.success) throw new Error(datos.message || siSeNiega);
  return datos;
}
