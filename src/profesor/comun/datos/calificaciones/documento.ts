// Grades in a teacher's own document.
import { comoDataUrl } from '../../../../runtime/archivos';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, type Registro, texto } from '../../../../runtime/registro';
import { calificacionFinal, leerCalificacion } from '../../calificacion';
import { CALIFICACIONES } from './raiz';

/** A row of a teacher's own document. */
export interface RegistroExtraido {
  nroControl: string;
  nombre: string;
  /** From 0 to 10, with one decimal. Nothing where the document has no number. */
  calificacion?: number;
  observaciones: string;
}

const leerRegistroExtraido = (crudo: Registro): RegistroExtraido => ({
  nroControl: texto(crudo, 'nroControl'),
  nombre: texto(crudo, 'nombre'),
  calificacion: leerCalificacion(texto(crudo, 'calificacion')),
  observaciones: texto(crudo, 'observaciones'),
});

/** Nobody's extra points make this much of a 10, and nobody's best grade is so little of 100. */
const MAXIMO_SOBRE_DIEZ = 20;

/** All rows of a document are on one scale, which its best grade tells: beside an 85, a 9 is 9 of 100. */
export function leerDocumento({ registros }: Registro): RegistroExtraido[] {
  const extraidos = listaDe(registros, leerRegistroExtraido);
  const sobreCien = extraidos.some(({ calificacion = 0 }) => calificacion > MAXIMO_SOBRE_DIEZ);
  return extraidos.map(({ calificacion, ...registro }) => ({
    ...registro,
    calificacion:
      calificacion === undefined
        ? undefined
        : calificacionFinal(sobreCien ? calificacion / 10 : Math.min(10, calificacion)),
  }));
}

/** Has the service's AI read a spreadsheet or a PDF. That takes as long as the document. */
export async function extraerDocumento(archivo: File, corte: AbortSignal): Promise<RegistroExtraido[]> {
  const direccion = await comoDataUrl(archivo).catch(() => {
    throw new Error('Error al leer el archivo en el navegador');
  });
  return pedir(`${CALIFICACIONES}/import/extraer-documento`, {
    cuerpo: {
      base64: direccion.slice(direccion.indexOf(',') + 1),
      nombreArchivo: archivo.name,
      mimeType: archivo.type,
    },
    plazo: 180_000,
    corte,
    siSeNiega: 'Error al procesar el archivo con IA',
    leer: leerDocumento,
  });
}
