import { sinIrse } from './inicio/sin-irse';
import { leerContestacion, mensajeDelServidor, PeticionRechazada, SinRespuesta } from './peticiones/contestacion';
import { type Envio, traer } from './peticiones/pedir';

/** Has the browser fetch a file, as by a link: where the server refuses it there is no file, and the page stays. */
export function descargarEnlace(href: string, nombre = ''): void {
  Object.assign(document.createElement('a'), { href, download: nombre }).click();
}

/** Signs that no file system takes in a name. */
const PROHIBIDOS = /[\\/:*?"<>|\p{Cc}]+/gu;

/** Hands a file to the person's downloads. */
export function guardarArchivo(contenido: Blob, nombre: string): void {
  const direccion = URL.createObjectURL(contenido);
  descargarEnlace(direccion, nombre.replace(PROHIBIDOS, '-'));
  setTimeout(() => URL.revokeObjectURL(direccion), 60_000);
}

interface Pedido extends Envio {
  direccion: string;
  archivo: string;
  /** The server sends a better name with the file. */
  nombraElServidor?: boolean;
  siSeNiega: string;
}

/** Time limit: a report of a whole school takes the server a while. */
const PLAZO_MS = 120_000;

/** Reads the name in a `Content-Disposition`: the one that may have accents comes first. */
export function nombreEnCabecera(cabecera: string): string | undefined {
  const [, codificado] = /;\s*filename\*\s*=\s*utf-8'[^']*'([^;\s]+)/i.exec(cabecera) ?? [];
  const [, citado, suelto] = /;\s*filename\s*=\s*(?:"((?:\\.|[^"\\])*)"|([^;\s]+))/i.exec(cabecera) ?? [];
  try {
    if (codificado) return decodeURIComponent(codificado);
  } catch {
    // the plain one will do
  }
  return citado?.replace(/\\(.)/g, '$1') || suelto;
}

async function traerArchivo({ direccion, archivo, nombraElServidor, siSeNiega, ...envio }: Pedido): Promise<string> {
  const respuesta = await traer(direccion, { plazo: PLAZO_MS, ...envio });
  if (!respuesta.ok || /json|html/.test(respuesta.headers.get('Content-Type') ?? '')) {
    const negativa = await leerContestacion(respuesta);
    throw new PeticionRechazada(mensajeDelServidor(negativa) || siSeNiega, respuesta.status, negativa);
  }
  const contenido = await respuesta.blob().catch(() => {
    throw new SinRespuesta();
  });
  const suyo = nombraElServidor && nombreEnCabecera(respuesta.headers.get('Content-Disposition') ?? '');
  guardarArchivo(contenido, suyo || archivo);
  return suyo || archivo;
}

/** Has the server make a file, saves it, and gives its name. Fails as `pedir` does, with a text for the person. */
export const descargar = (pedido: Pedido): Promise<string> => sinIrse(traerArchivo(pedido));
