import { DOMINIO, PREFIJO_INTERNO_TELEFONO } from '../ajustes';
import { buscarCopia, copiaExacta, guardarCopia } from './copias';
import { paginaSinRed } from './sin-red';

interface Estrategia {
  primero: 'red' | 'copia';
  /** The answer when neither network nor copy has one. */
  sinRespuesta: () => Response;
}

const vacia = (status: number, statusText: string) => () => new Response(null, { status, statusText });

const PERSONAL: Estrategia = { primero: 'red', sinRespuesta: vacia(503, 'Offline') };
const CODIGO: Estrategia = { primero: 'red', sinRespuesta: vacia(408, 'Resource unavailable offline') };
const IMAGEN: Estrategia = { primero: 'copia', sinRespuesta: vacia(408, 'Resource unavailable') };
const PAGINA: Estrategia = { primero: 'red', sinRespuesta: paginaSinRed };

/** How the worker answers a request; `null` leaves it to the network. */
export function estrategiaDe({ method, url }: Pick<Request, 'method' | 'url'>): Estrategia | null {
  const { protocol, origin, hostname, pathname } = new URL(url);
  const esDelServicio = origin === location.origin || `.${hostname}`.endsWith(`.${DOMINIO}`);
  const ajena =
    method !== 'GET' ||
    !/^https?:$/.test(protocol) ||
    !esDelServicio ||
    pathname.startsWith(PREFIJO_INTERNO_TELEFONO) ||
    pathname.includes('/api/') ||
    pathname.startsWith('/velmar');
  if (ajena) return null;
  if (pathname.includes('/admin/')) return PERSONAL;
  if (/\.(css|js)$/.test(pathname)) return CODIGO;
  if (/\.(png|jpe?g|svg|ico|webp|woff2|ttf|webmanifest)$/.test(pathname)) return IMAGEN;
  return PAGINA;
}

/** Asks the network and keeps a copy of a good answer. `enSegundoPlano` keeps the worker awake for the write. */
async function pedir(peticion: Request, enSegundoPlano: (tarea: Promise<void>) => void): Promise<Response> {
  const respuesta = await fetch(peticion);
  if (respuesta.status === 200) enSegundoPlano(guardarCopia(peticion, respuesta.clone()));
  return respuesta;
}

export async function responder(
  peticion: Request,
  { primero, sinRespuesta }: Estrategia,
  enSegundoPlano: (tarea: Promise<void>) => void,
): Promise<Response> {
  const guardada = primero === 'copia' ? await copiaExacta(peticion) : undefined;
  if (guardada) return guardada;
  try {
    return await pedir(peticion, enSegundoPlano);
  } catch {
    return (await buscarCopia(peticion)) ?? sinRespuesta();
  }
}
