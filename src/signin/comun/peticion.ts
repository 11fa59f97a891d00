import { type Cabeceras, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import type { Respuesta } from '../../runtime/tipos/respuesta';
import { getCurrentTenantId } from './institucion/entorno';
import type { Contestacion, Pedir } from './pedir';

/** Headers of the requests that are made before anybody is signed in. */
export const getAuthHeaders = (propias: Cabeceras = {}): Cabeceras =>
  unirCabeceras({ 'Content-Type': 'application/json' }, propias, { 'X-Tenant-ID': getCurrentTenantId() });

const mandar: (...peticion: Parameters<Pedir>) => Promise<Response> = (ruta, cuerpo, cabeceras) =>
  fetch(ruta, {
    method: 'POST',
    credentials: 'include',
    headers: getAuthHeaders(cabeceras),
    body: cuerpo && JSON.stringify(cuerpo),
  });

/** The request never reached a server, or its answer never came back. */
export class SinRespuesta extends Error {
  constructor() {
    super('No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.');
  }
}

async function leer<Campos>(respuesta?: Response): Promise<Contestacion<Campos>> {
  if (!respuesta) throw new SinRespuesta();
  const texto = await respuesta.text();
  try {
    const datos: Respuesta<unknown, Campos> = JSON.parse(texto);
    return { ok: respuesta.ok, estado: respuesta.status, datos };
  } catch {
    console.error('[AUTH] El servidor no contestó con datos:', texto.slice(0, 200));
    throw new Error(`Error del servidor. Status: ${respuesta.status}`);
  }
}

const sinRespuesta = () => undefined;

/** Posts one step of signing in, for the school of the page. */
export const pedir: Pedir = async (...peticion) => leer(await mandar(...peticion).catch(sinRespuesta));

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
  return sirve ? leer(respuesta) : pedir(ruta, cuerpo, cabeceras);
}
