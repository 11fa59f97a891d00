// Checks files that people hand over from their device before they are sent, and refuses them in words.

/** First bytes of each kind of file. Other kinds are known by their name alone. */
const COMIENZOS: Record<string, RegExp> = {
  pdf: /%PDF/,
  jpg: /^\xff\xd8\xff/,
  jpeg: /^\xff\xd8\xff/,
  png: /^\x89PNG/,
  webp: /^RIFF.{4}WEBP/s,
};

const MB = 2 ** 20;

export interface Limites {
  /** Endings of the names, without their dot. */
  tipos: readonly string[];
  maximoMb: number;
}

/** "1.2 MB", "340 KB" */
export const formatearTamano = (bytes: number): string =>
  bytes < MB ? `${Math.ceil(bytes / 1024)} KB` : `${(bytes / MB).toFixed(1)} MB`;

/** "PDF, JPG o PNG, hasta 5 MB". JPEG is JPG. */
export function describirLimites({ tipos, maximoMb }: Limites): string {
  const nombres = tipos.filter((tipo) => tipo !== 'jpeg').map((tipo) => tipo.toUpperCase());
  return `${new Intl.ListFormat('es-MX', { type: 'disjunction' }).format(nombres)}, hasta ${maximoMb} MB`;
}

/**
 * Whether a file's content is of a kind that can be taken, though its name says another one: many a PNG is called
 * `.jpg`. Fails when the device can't read it.
 */
async function esDeAlguno(archivo: File, tipo: string, tipos: readonly string[]): Promise<boolean> {
  const comienzo = String.fromCharCode(...new Uint8Array(await archivo.slice(0, 1024).arrayBuffer()));
  return !COMIENZOS[tipo] || tipos.some((uno) => COMIENZOS[uno]?.test(comienzo));
}

/** Says why a file can't be taken; gives an empty text when it can. Photos are made smaller before they are sent. */
export async function motivoDeRechazo(archivo: File, limites: Limites): Promise<string> {
  const { name, size, type } = archivo;
  const tipo = name.toLowerCase().split('.').at(-1) ?? '';
  if (!limites.tipos.includes(tipo))
    return `“${name}” no se puede usar. Elige un archivo ${describirLimites(limites)}.`;
  if (size === 0) return `“${name}” está vacío.`;
  if (size > limites.maximoMb * MB && !type.startsWith('image/'))
    return `“${name}” pesa ${formatearTamano(size)}; el máximo es ${limites.maximoMb} MB.`;
  try {
    const sirve = await esDeAlguno(archivo, tipo, limites.tipos);
    return sirve ? '' : `“${name}” no es un ${tipo.toUpperCase()}, aunque así se llame.`;
  } catch (error) {
    console.warn('[Tesmor] Archivo ilegible:', error);
    return `“${name}” no se pudo leer. Elígelo de nuevo.`;
  }
}

/** Tells a file from another one of the same name: phones call every photo alike. */
export const senasDe = ({ name, size, lastModified }: File) => [name, size, lastModified];

/** Error for a file that has changed or gone since it was chosen: browsers don't read it any more. */
export class ArchivoIlegible extends Error {
  constructor() {
    super('El archivo no se pudo leer. Elígelo de nuevo.');
  }
}

/** Reads the whole file. What is kept of it to be sent later stays, whatever becomes of the file. */
export async function leerEntero(archivo: File): Promise<File> {
  const contenido = await archivo.arrayBuffer().catch(() => {
    throw new ArchivoIlegible();
  });
  return new File([contenido], archivo.name, { type: archivo.type });
}

export const comoDataUrl = (archivo: Blob): Promise<string> =>
  new Promise((listo, falla) => {
    const lector = new FileReader();
    lector.onload = () => listo(String(lector.result));
    lector.onerror = () => falla(new ArchivoIlegible());
    lector.readAsDataURL(archivo);
  });

/**
 * Gives the text of a file. Excel in Mexico writes it as Windows does, or in pairs of bytes, everybody else in UTF-8.
 */
export function decodificar(bytes: Uint8Array): string {
  if (bytes[0] === 0xff && bytes[1] === 0xfe) return new TextDecoder('utf-16le').decode(bytes);
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes);
  } catch {
    return new TextDecoder('windows-1252').decode(bytes);
  }
}
