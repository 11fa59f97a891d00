// The one way to ask the service, for every screen: as the signed-in person, with cookies and a time limit.
import type { Registro } from '../registro';
import { cabeAlSalir } from './al-salir';
import { type Cabeceras, cabecerasDeLaPagina, unirCabeceras } from './cabeceras';
import { claveDeCambio } from './clave';
import { leerContestacion, mensajeDelServidor, PeticionRechazada, SIN_SESION, SinRespuesta } from './contestacion';

/** Time limit of a request that names none. */
const PLAZO_MS = 15_000;

export interface Envio {
  /** Method; by default `POST` where there is something to send, else `GET`. */
  metodo?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /** A record, or a form with files. */
  cuerpo?: object;
  /** Parameters of the address. Empty ones are left out. */
  filtros?: Record<string, string | number | undefined>;
  cabeceras?: Cabeceras;
  /** Milliseconds until it gives up: imports and analyses take minutes. */
  plazo?: number;
  /** The `Idempotency-Key`, the same at each retry: what the request asks for is done once. By default a new one. */
  clave?: string | undefined;
  /** Ends the request before its time. */
  corte?: AbortSignal;
  /** Sends a small request even if the page is closed in the same moment. */
  aunqueSeCierre?: boolean;
}

/** Makes of the server's answer what the screen works with. See `../registro`. */
type Lector = (respuesta: Registro) => unknown;

interface Lectura<Leer extends Lector> extends Envio {
  /** Reads the answer. Without it the answer is the server's message, which may be empty. */
  leer?: Leer;
}

interface Pedido<Leer extends Lector> extends Lectura<Leer> {
  /** Text for the person when the server refuses without a reason. */
  siSeNiega?: string;
  /** Text for the person when nobody answers, in place of the common words. */
  siNadieContesta?: string;
}

/** An answer that may be a refusal. */
export interface Contestacion<Dato = string> {
  aceptada: boolean;
  /** HTTP status. */
  estado: number;
  /** The server's words for the person, if any. */
  mensaje: string;
  datos: Dato;
}

function conFiltros(direccion: string, filtros: Envio['filtros'] = {}): string {
  const puestos = Object.entries(filtros).filter(([, valor]) => valor !== undefined && valor !== '');
  const consulta = String(new URLSearchParams(puestos.map(([nombre, valor]) => [nombre, String(valor)])));
  return consulta ? `${direccion}?${consulta}` : direccion;
}

function hasta(plazo: number, corte?: AbortSignal): AbortSignal {
  const limite = AbortSignal.timeout(plazo);
  if (!corte) return limite;
  // `AbortSignal.any` is missing on older phones.
  const cualquiera = new AbortController();
  const cortar = () => cualquiera.abort();
  if (corte.aborted) cortar();
  for (const fin of [corte, limite]) fin.addEventListener('abort', cortar, { signal: cualquiera.signal });
  return cualquiera.signal;
}

/** Gives the answer as it came: a file, a piece of a page. Fails with `SinRespuesta`. */
export async function traer(direccion: string, envio: Envio = {}): Promise<Response> {
  const { cuerpo, metodo = cuerpo ? 'POST' : 'GET', filtros, plazo = PLAZO_MS, clave, corte, aunqueSeCierre } = envio;
  const body = cuerpo instanceof FormData ? cuerpo : cuerpo && JSON.stringify(cuerpo);
  const llevaJson = metodo !== 'GET' && !(cuerpo instanceof FormData);
  try {
    return await fetch(conFiltros(direccion, filtros), {
      method: metodo,
      credentials: 'include',
      headers: unirCabeceras(
        llevaJson ? { 'Content-Type': 'application/json' } : {},
        { ...cabecerasDeLaPagina(), 'Idempotency-Key': claveDeCambio(direccion, metodo, clave) },
        envio.cabeceras ?? {},
      ),
      body,
      signal: hasta(plazo, corte),
      keepalive: aunqueSeCierre && !(body instanceof FormData) && cabeAlSalir(body),
    });
  } catch (error) {
    console.warn(`[Peticiones] ${direccion} no contestó:`, error);
    throw new SinRespuesta();
  }
}

async function contestar(direccion: string, envio: Envio, puedeCallar: boolean) {
  const llegada = await traer(direccion, envio);
  const respuesta = await leerContestacion(llegada, puedeCallar);
  const aceptada = llegada.ok && respuesta.success !== false;
  if (llegada.status === 401) dispatchEvent(new Event(SIN_SESION));
  return { respuesta, aceptada, estado: llegada.status, mensaje: mensajeDelServidor(respuesta) };
}

/** Deletions that nobody has answered. */
const sinNoticia = new Set<string>();

/**
 * Deletes something. What is gone when the same is sent again was deleted by the first request, whose answer got lost.
 */
async function borrar(direccion: string, envio: Envio, puedeCallar: boolean): ReturnType<typeof contestar> {
  const cual = JSON.stringify([direccion, envio.filtros, envio.cuerpo]);
  try {
    const contestacion = await contestar(direccion, envio, puedeCallar);
    const esDeAntes = contestacion.estado === 404 && sinNoticia.delete(cual);
    return esDeAntes ? { respuesta: {}, aceptada: true, estado: 200, mensaje: '' } : contestacion;
  } catch (error) {
    sinNoticia.add(cual);
    throw error;
  }
}

const mandar = (direccion: string, envio: Envio, puedeCallar: boolean) =>
  (envio.metodo === 'DELETE' ? borrar : contestar)(direccion, envio, puedeCallar);

const leida = <Leer extends Lector>(respuesta: Registro, leer?: Leer) =>
  (leer ?? mensajeDelServidor)(respuesta) as ReturnType<Leer>;

/**
 * Asks for something or has it done, and tells how that went: a refusal is an answer too, and is read as well. Fails
 * with `SinRespuesta` where nobody answers.
 */
export async function intentar<Leer extends Lector = typeof mensajeDelServidor>(
  direccion: string,
  { leer, ...envio }: Lectura<Leer> = {},
): Promise<Contestacion<ReturnType<Leer>>> {
  const { respuesta, ...contestacion } = await mandar(direccion, envio, !leer);
  return { ...contestacion, datos: leida(respuesta, leer) };
}

/**
 * Asks for something or has it done, and gives what `leer` makes of the answer. Fails with a text for the person:
 * `PeticionRechazada` where the server says no, `SinRespuesta` where nobody answers.
 */
export async function pedir<Leer extends Lector = typeof mensajeDelServidor>(
  direccion: string,
  { leer, siSeNiega = '', siNadieContesta, ...envio }: Pedido<Leer> = {},
): Promise<ReturnType<Leer>> {
  const contestada = mandar(direccion, envio, !leer).catch((error) => {
    throw error instanceof SinRespuesta ? new SinRespuesta(error.estado, siNadieContesta) : error;
  });
  const { respuesta, aceptada, estado, mensaje } = await contestada;
  if (!aceptada) throw new PeticionRechazada(mensaje || siSeNiega, estado, respuesta);
  return leida(respuesta, leer);
}
