import { type Cabeceras, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import { type Contestacion, leerContestacion } from '../../runtime/peticiones/contestacion';
import { PLAZO_MS } from '../../runtime/peticiones/pedir';
import { getCurrentTenantId } from './institucion/entorno';

/**
 * Posts to the service on behalf of one sign-in page, which adds its own address and headers. Fails with a text for the
 * person when no answer comes, or none that can be read.
 */
export type Pedir = <Campos>(ruta: string, cuerpo?: object, cabeceras?: Cabeceras) => Promise<Contestacion<Campos>>;

/** Headers of the requests that are made before anybody is signed in. */
export const getAuthHeaders = (propias: Cabeceras = {}): Cabeceras =>
  unirCabeceras({ 'Content-Type': 'application/json' }, propias, { 'X-Tenant-ID': getCurrentTenantId() });

const mandar: (...peticion: Parameters<Pedir>) => Promise<Response> = (ruta, cuerpo, cabeceras) =>
  fetch(ruta, {
    method: 'POST',
    credentials: 'include',
    headers: getAuthHeaders(cabeceras),
    body: cuerpo && JSON.stringify(cuerpo),
    signal: AbortSignal.timeout(PLAZO_MS),
  });

const sinRespuesta = () => undefined;

/** Posts one step of signing in, for the school of the page. */
export const pedir: Pedir = async (...peticion) => leerContestacion(await mandar(...peticion).catch(sinRespuesta));

export interface Respaldo {
  ruta: string;
  cuerpo: object;
  cabeceras?: Cabeceras;
  /** Statuses after which the second address is asked. */
  estados: readonly number[];
  /** Also when the first one gave no answer at all. */
  sinRespuesta: boolean;
}

/** The same, with a second address for the case that the first one can't serve. What it answers is final. */
export async function pedirConRespaldo<Campos>(
  primera: Parameters<Pedir>,
  { ruta, cuerpo, cabeceras, ...cuando }: Respaldo,
): Promise<Contestacion<Campos>> {
  const respuesta = await mandar(...primera).catch(sinRespuesta);
  const sirve = respuesta ? !cuando.estados.includes(respuesta.status) : !cuando.sinRespuesta;
  return sirve ? leerContestacion(respuesta) : pedir(ruta, cuerpo, cabeceras);
}
