import { esRegistro, primero } from '../../../runtime/registro';
import type { Capturas, Cola } from '../almacen/capturas';
import { Env } from '../entorno';
import { ENVIOS } from './peticiones';

/** A dead line must not hold what waits behind it. */
const LIMITE_MS = 12000;

/** The limit holds until the answer has been read, not only until it begins. */
function fetchWithTimeout(url: string, options: RequestInit = {}, timeoutMs = LIMITE_MS): Promise<Response> {
  const limite = new AbortController();
  setTimeout(() => limite.abort(new DOMException('El servidor no respondió a tiempo.', 'TimeoutError')), timeoutMs);
  return fetch(Env.resolveApiUrl(url), { ...options, signal: limite.signal });
}

/** No further request makes sense until the teacher has signed in again. */
export class SesionExpirada extends Error {}

/** The service will never take this, and says why. */
export interface Rechazo {
  motivo: string;
}

/** `pendiente`: to be tried again another time. */
export type Resultado = 'aceptada' | 'pendiente' | Rechazo;

export const esRechazo = (resultado: Resultado): resultado is Rechazo => typeof resultado === 'object';

/** `undefined` for an empty answer. Fails for what the service never says, such as the sign-in page of a Wi-Fi. */
async function leerRespuesta(respuesta: Response): Promise<unknown> {
  const texto = await respuesta.text();
  return texto.trim() ? JSON.parse(texto) : undefined;
}

async function leerRechazo(respuesta: Response): Promise<Resultado> {
  try {
    const cuerpo = await leerRespuesta(respuesta);
    const motivo = esRegistro(cuerpo) && primero(cuerpo, 'message', 'mensaje');
    return { motivo: String(motivo || 'El servidor no aceptó este registro.') };
  } catch {
    return 'pendiente';
  }
}

/** Sends one capture. Fails when there is no answer, or none that can be read. */
export async function enviar<C extends Cola>(cola: C, captura: Capturas[C]): Promise<Resultado> {
  const { peticion, exigeExito, sigueSinLeer, rechaza } = ENVIOS[cola];
  const pedida = peticion(captura);
  if (!pedida) return 'pendiente';
  const respuesta = await fetchWithTimeout(pedida.direccion, {
    method: pedida.method ?? 'POST',
    headers: Env.getAuthHeaders({ 'Content-Type': 'application/json' }),
    credentials: 'include',
    body: JSON.stringify(pedida.cuerpo),
  });
  const { ok, status } = respuesta;
  if (status === 401) throw new SesionExpirada();
  if (status === 400 || status === 422 || rechaza?.(captura, status)) return leerRechazo(respuesta);
  if (!ok) return 'pendiente';
  try {
    const cuerpo = await leerRespuesta(respuesta);
    const { success } = esRegistro(cuerpo) ? cuerpo : {};
    if (exigeExito && cuerpo === undefined) throw new Error(`Respuesta vacía de ${pedida.direccion}`);
    return success === true || (!exigeExito && success !== false) ? 'aceptada' : 'pendiente';
  } catch (error) {
    if (sigueSinLeer) return 'pendiente';
    throw error;
  }
}
