import type { Cabeceras } from '../../runtime/peticiones/cabeceras';
import { getCurrentTenantId } from './institucion/entorno';
import type { RespuestaAcceso } from './respuesta';

/** Headers of the requests that are made before anybody is signed in. */
export const getAuthHeaders = (propias: Cabeceras = {}): Cabeceras => ({
  'Content-Type': 'application/json',
  ...propias,
  'X-Tenant-ID': getCurrentTenantId(),
});

export interface Contestacion<Datos = RespuestaAcceso> {
  /** The status was a success; what the server decided stands in `datos`. */
  ok: boolean;
  estado: number;
  datos: Datos;
}

export interface Envio {
  ruta: string;
  cuerpo?: object;
  cabeceras?: Cabeceras;
}

export interface Respaldo extends Envio {
  /** Statuses after which the request is made here instead. */
  estados: readonly number[];
  /** Also when the first request got no answer at all. */
  sinRespuesta: boolean;
}

const SIN_CONEXION = 'No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.';

const mandar = ({ ruta, cuerpo, cabeceras }: Envio): Promise<Response> =>
  fetch(ruta, {
    method: 'POST',
    credentials: 'include',
    headers: getAuthHeaders(cabeceras),
    body: cuerpo && JSON.stringify(cuerpo),
  });

async function leer<Datos>(respuesta: Response): Promise<Contestacion<Datos>> {
  const texto = await respuesta.text();
  try {
    return { ok: respuesta.ok, estado: respuesta.status, datos: JSON.parse(texto) };
  } catch {
    console.error('[AUTH] El servidor no contestó con datos:', texto.slice(0, 200));
    throw new Error(`Error del servidor. Status: ${respuesta.status}`);
  }
}

/**
 * Posts a step of signing in, once more to `respaldo` where the first address can't serve. Whatever fails does so with
 * a text for the person.
 */
export async function enviar<Datos = RespuestaAcceso>(envio: Envio, respaldo?: Respaldo): Promise<Contestacion<Datos>> {
  const primera = await mandar(envio).catch(() => undefined);
  const falla = primera ? respaldo?.estados.includes(primera.status) : respaldo?.sinRespuesta;
  const respuesta = falla && respaldo ? await mandar(respaldo).catch(() => undefined) : primera;
  if (!respuesta) throw new Error(SIN_CONEXION);
  return leer(respuesta);
}
