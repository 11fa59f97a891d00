import { aLoSumo } from '../a-lo-sumo';
import { DOMINIO, PREFIJO_INTERNO_TELEFONO } from '../ajustes';
import { tieneVersion } from '../version-de-archivo';
import { copiaDeOtraVersion, copiaExacta, guardarCopia } from './copias';
import { paginaSinRed } from './sin-red';

interface Estrategia {
  primero: 'red' | 'copia';
  /** The answer when neither network nor copy has one. */
  sinRespuesta: () => Response;
}

const vacia = (status: number, statusText: string) => () => new Response(null, { status, statusText });

const PERSONAL: Estrategia = { primero: 'red', sinRespuesta: vacia(503, 'Offline') };
const CODIGO: Estrategia = { primero: 'red', sinRespuesta: vacia(408, 'Resource unavailable offline') };
/** Scripts and styles whose address is of one version: a copy never ages. */
const CODIGO_CON_VERSION: Estrategia = { ...CODIGO, primero: 'copia' };
const IMAGEN: Estrategia = { primero: 'copia', sinRespuesta: vacia(408, 'Resource unavailable') };
const PAGINA: Estrategia = { primero: 'red', sinRespuesta: paginaSinRed };

/** Pages never kept: a copy has no query, so one certificate would answer for every other. */
const CERTIFICADOS = /^\/(verificar-certificado|v1\/create-qr-code)\b/;

/** Chooses how the service worker answers a request, network first or cache first; `null` leaves it to the network. */
export function estrategiaDe({ method, url }: Pick<Request, 'method' | 'url'>): Estrategia | null {
  const { protocol, origin, hostname, pathname } = new URL(url);
  const esDelServicio = origin === location.origin || `.${hostname}`.endsWith(`.${DOMINIO}`);
  const ajena =
    method !== 'GET' ||
    !/^https?:$/.test(protocol) ||
    !esDelServicio ||
    pathname.startsWith(PREFIJO_INTERNO_TELEFONO) ||
    pathname.includes('/api/') ||
    pathname.startsWith('/velmar') ||
    CERTIFICADOS.test(pathname);
  if (ajena) return null;
  if (pathname.includes('/admin/')) return PERSONAL;
  if (/\.(css|js)$/.test(pathname)) return tieneVersion(pathname) ? CODIGO_CON_VERSION : CODIGO;
  if (/\.(png|jpe?g|svg|ico|webp|woff2|ttf|webmanifest)$/.test(pathname)) return IMAGEN;
  return PAGINA;
}

/** Keeps the worker awake until a task has ended. */
type EnSegundoPlano = (tarea: Promise<unknown>) => void;

/** Asks the network and keeps a copy of a good answer. */
async function pedir(peticion: Request, enSegundoPlano: EnSegundoPlano): Promise<Response> {
  const respuesta = await fetch(peticion);
  if (respuesta.status === 200) enSegundoPlano(guardarCopia(peticion, respuesta.clone()));
  return respuesta;
}

/** The timeout of the network: with a bad signal answers may never come, and the cached copy opens. */
const PACIENCIA_MS = 3000;

/** Whether somebody before the server says that it is away. */
const sinServidor = ({ status }: Response) => [502, 503, 504].includes(status);

/** Gives a copy. A cache that fails, as on a full phone, answers like one that is empty. */
const siHay = (copia: Promise<Response | undefined>) => copia.catch(() => undefined);

export async function responder(
  peticion: Request,
  { primero, sinRespuesta }: Estrategia,
  enSegundoPlano: EnSegundoPlano,
): Promise<Response> {
  const guardada = primero === 'copia' ? await siHay(copiaExacta(peticion)) : undefined;
  if (guardada) return guardada;
  const deLaRed = pedir(peticion, enSegundoPlano).catch(() => undefined);
  enSegundoPlano(deLaRed);
  const respuesta = await aLoSumo(PACIENCIA_MS, deLaRed);
  if (respuesta && !sinServidor(respuesta)) return respuesta;
  return (
    (await siHay(copiaExacta(peticion))) ??
    (await deLaRed) ??
    (await siHay(copiaDeOtraVersion(peticion))) ??
    sinRespuesta()
  );
}
