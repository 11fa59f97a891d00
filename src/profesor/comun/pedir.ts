// The server, asked as the signed-in teacher.

import { esRegistro } from '../../runtime/registro';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import type { Respuesta } from '../../runtime/tipos/respuesta';

/** A dead line must not hold up what comes next. */
const PLAZO_MS = 12_000;

/** The server's answer with its HTTP status. */
export type Contestacion<Datos, Campos = unknown> = Respuesta<Datos, Campos> & { estado: number };

/** The server answered, but not with what was asked for. Its message is for the teacher, if there is one. */
export class PeticionRechazada extends Error {
  /** It does not know who is asking. */
  readonly sinSesion: boolean;

  constructor({ message, mensaje, estado }: Respuesta & { estado?: number }) {
    super(message ?? mensaje ?? '');
    this.sinSesion = estado === 401;
  }
}

async function pedir<Datos, Campos>(
  direccion: string,
  { corte = new AbortController(), ...opciones }: RequestInit & { corte?: AbortController },
): Promise<Contestacion<Datos, Campos>> {
  const headers = new Headers(opciones.headers);
  headers.set('Accept', 'application/json');
  const dispositivo = leerLocal(CLAVE.dispositivo);
  if (dispositivo) headers.set('X-Device-Id', dispositivo);
  const plazo = setTimeout(() => corte.abort(), PLAZO_MS);
  try {
    const respuesta = await fetch(direccion, { ...opciones, headers, credentials: 'include', signal: corte.signal });
    const { status: estado } = respuesta;
    const contestada: unknown = await respuesta.json().catch((error) => {
      if (respuesta.ok) throw error;
    });
    return { success: false, ...(esRegistro(contestada) && contestada), estado } as Contestacion<Datos, Campos>;
  } finally {
    clearTimeout(plazo);
  }
}

/** Asks for something. Fails when it does not come: no network, an expired session, a server in trouble. */
export async function consultar<Datos = unknown, Campos = unknown>(direccion: string) {
  const respuesta = await pedir<Datos, Campos>(direccion, {});
  if (respuesta.estado >= 400) throw new PeticionRechazada(respuesta);
  return respuesta;
}

/**
 * Has something done. A refusal with its reason is an answer too, with `success` false; it fails without an answer, and
 * when the server does not know who is asking. It arrives even if the page is closed in the same moment.
 */
export async function enviar<Datos = unknown, Campos = unknown>(
  direccion: string,
  cuerpo: object,
  corte?: AbortController,
) {
  const respuesta = await pedir<Datos, Campos>(direccion, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(cuerpo),
    keepalive: true,
    corte,
  });
  if (respuesta.estado === 401) throw new PeticionRechazada(respuesta);
  return respuesta;
}
