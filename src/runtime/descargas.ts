import { leerContestacion, mensajeDelServidor, SinRespuesta } from './peticiones/contestacion';
import { type Envio, traer } from './peticiones/pedir';

/** Hands a file to the person's downloads. */
export function guardarArchivo(contenido: Blob, nombre: string): void {
  const enlace = document.createElement('a');
  enlace.href = URL.createObjectURL(contenido);
  enlace.download = nombre;
  enlace.click();
  setTimeout(() => URL.revokeObjectURL(enlace.href), 60_000);
}

interface Pedido extends Envio {
  direccion: string;
  /** Name of the file. */
  archivo: string;
  /** Said when the server refuses without a reason. */
  siSeNiega: string;
}

/** A report of a whole school takes the server a while. */
const PLAZO_MS = 120_000;

/** Has the server make a file, and saves it. Fails with a text for the person. */
export async function descargar({ direccion, archivo, siSeNiega, ...envio }: Pedido): Promise<void> {
  const respuesta = await traer(direccion, { plazo: PLAZO_MS, ...envio });
  if (!respuesta.ok || /json|html/.test(respuesta.headers.get('Content-Type') ?? ''))
    throw new Error(mensajeDelServidor(await leerContestacion(respuesta)) || siSeNiega);
  const contenido = await respuesta.blob().catch(() => {
    throw new SinRespuesta();
  });
  guardarArchivo(contenido, archivo);
}

interface Hoja {
  /** Name of the file, with its ending: `.xlsx`, `.csv`. */
  archivo: string;
  nombre: string;
  /** The first row is the title when it has a single cell. */
  filas: unknown[][];
  /** Widths of the columns, in letters. */
  anchos: number[];
}

/** Makes a spreadsheet on this device, and saves it. Fails when the program for it cannot be fetched. */
export async function descargarHoja({ archivo, nombre, filas, anchos }: Hoja): Promise<void> {
  const { utils, writeFile } = await import('@e965/xlsx');
  const hoja = utils.aoa_to_sheet(filas);
  hoja['!cols'] = anchos.map((wch) => ({ wch }));
  if (filas[0]?.length === 1) hoja['!merges'] = [{ s: { r: 0, c: 0 }, e: { r: 0, c: anchos.length - 1 } }];
  const libro = utils.book_new();
  utils.book_append_sheet(libro, hoja, nombre);
  writeFile(libro, archivo);
}
