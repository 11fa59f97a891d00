import { type Cabeceras, comoBearer, unirCabeceras } from '../../../../runtime/peticiones/cabeceras';
import { registroDe, texto } from '../../../../runtime/registro';
import { CLAVE } from '../../../../runtime/sesion/claves';
import { leerLocal } from '../../../../runtime/sesion/local';
import { avisarDe } from './peticion';

export const RAIZ = '/api/cobranza';

/**
 * Asks for something of the school's money, for scripts from elsewhere. They get the whole answer, a refusal with
 * status 409 included; any other refusal fails with a text for the person.
 */
export async function apiRequest(endpoint: string, options: RequestInit = {}): Promise<unknown> {
  const propias: Cabeceras = Object.fromEntries(new Headers(options.headers));
  const respuesta = await fetch(`${RAIZ}${endpoint}`, {
    ...options,
    headers: unirCabeceras({ 'Content-Type': 'application/json' }, propias, {
      Authorization: comoBearer(leerLocal(CLAVE.tokenAnterior)),
    }),
    credentials: 'same-origin',
  });
  const { ok, status } = respuesta;
  if (ok || status === 409) return respuesta.json();
  const cuerpo: unknown = await respuesta.json().catch(() => undefined);
  const mensaje = texto(registroDe(cuerpo), 'message');
  const siCalla = cuerpo === undefined ? 'Error desconocido' : `Error ${status}`;
  throw new Error(avisarDe(status, mensaje) || mensaje || siCalla);
}
