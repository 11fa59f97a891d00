import { esRegistro, type Registro, texto } from '../registro';

/** Event of the page: the server does not know who is asking. */
export const SIN_SESION = 'tesmor:sin-sesion';

export const DEMASIADAS_SOLICITUDES = 'Demasiadas solicitudes. Intenta de nuevo en unos segundos.';

function loQueFallo(estado?: number): string {
  if (!estado) return 'No hay conexión con el servidor. Revisa tu internet e inténtalo de nuevo.';
  if (estado >= 500) return 'El servicio no responde por ahora. Inténtalo de nuevo en unos minutos.';
  return estado === 429 ? DEMASIADAS_SOLICITUDES : `Error del servidor. Status: ${estado}`;
}

/** Error for when nobody answered: there is no network, it took too long, or what came is not from the service. */
export class SinRespuesta extends Error {
  /** HTTP status, where something else answered: a server in trouble, a hotel's Wi-Fi. */
  readonly estado?: number;

  constructor(estado?: number, dicho = '') {
    super(dicho || loQueFallo(estado));
    this.estado = estado;
  }
}

/** Error for when the server said no. The message is its reason, for the person; empty where it gave none. */
export class PeticionRechazada extends Error {
  readonly estado: number;
  readonly respuesta: Registro;

  constructor(mensaje: string, estado: number, respuesta: Registro = {}) {
    super(mensaje);
    this.estado = estado;
    this.respuesta = respuesta;
  }
}

/**
 * Whether the session is over: the server, whose answer or refusal this is, does not know who is asking. `salidaDe`
 * tells the person, beside whatever has failed; teachers also read it on top of their page, from
 * `shell/sesion/terminada`.
 */
export const terminoLaSesion = (respuesta: unknown): boolean =>
  esRegistro(respuesta) && respuesta.estado === 401 && !(respuesta instanceof SinRespuesta);

/** Whether a server answered with an error status: another address, or another moment, may do. */
export const fueNegada = (error: unknown): boolean =>
  (error instanceof PeticionRechazada || error instanceof SinRespuesta) && (error.estado ?? 0) >= 400;

/** A code for programs, such as `DISPOSITIVO_NO_AUTORIZADO`, says nothing to people. */
const esCodigo = (error: string) => /^[A-Z\d_]+$/.test(error);

/** Gives an answer's words for the person, whichever field holds them. */
export function mensajeDelServidor(respuesta: Registro): string {
  const error = texto(respuesta, 'error');
  return texto(respuesta, 'message', 'mensaje') || (esCodigo(error) ? '' : error);
}

/**
 * Reads the record that every address of the service answers, or the list that some servers send without one; with
 * `puedeCallar`, also an empty answer. A web page is not from the service, whatever its status: a hotel, a school's
 * filter or a gateway without a server sent it.
 */
export async function leerContestacion(respuesta: Response, puedeCallar = false): Promise<Registro> {
  const cuerpo = await respuesta.text().catch(() => {
    throw new SinRespuesta();
  });
  if (puedeCallar && /^(ok)?$/i.test(cuerpo.trim())) return {};
  try {
    const datos: unknown = JSON.parse(cuerpo);
    if (Array.isArray(datos)) return { data: datos };
    if (esRegistro(datos)) return datos;
  } catch {
    // reported below, as for any other answer that holds no record
  }
  console.error('[Peticiones] El servidor no contestó con datos:', cuerpo.slice(0, 200));
  throw new SinRespuesta(respuesta.status);
}
