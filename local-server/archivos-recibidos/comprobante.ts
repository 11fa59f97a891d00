import type { Comprobante } from '../modelo/seguimiento';
import { exigir, textoDe } from '../rutas/leer';

/** Enough for a phone's photo. */
const MAXIMO_MB = 15;

/** First characters of each kind of file. */
const COMIENZOS = { 'application/pdf': '%PDF', 'image/jpeg': '\xff\xd8\xff', 'image/png': '\x89PNG' };

/** Reads the document that a request carries as a data URL, if any. Its content tells the type, not its name. */
export function leerComprobante({ comprobanteBase64, comprobanteNombre }: Record<string, unknown>): Comprobante | null {
  const enBase64 = textoDe(comprobanteBase64).replace(/^data:[^,]*,/, '');
  if (!enBase64) return null;
  const contenido = Buffer.from(enBase64, 'base64');
  const comienzo = contenido.toString('latin1', 0, 4);
  const [tipo] = Object.entries(COMIENZOS).find(([, suyo]) => comienzo.startsWith(suyo)) ?? [];
  exigir(tipo, 'El comprobante debe ser un archivo PDF, JPG o PNG.');
  exigir(contenido.length <= MAXIMO_MB * 2 ** 20, `El comprobante pesa más de ${MAXIMO_MB} MB.`);
  return { nombre: textoDe(comprobanteNombre, 'comprobante'), tipo, contenido };
}
