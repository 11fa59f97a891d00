// Grades that are read from a teacher's own document.
import { comoDataUrl } from '../../../../runtime/archivos';
import { pedir } from '../../../../runtime/peticiones/pedir';
import { listaDe, type Registro, texto } from '../../../../runtime/registro';
import { calificacionFinal, leerCalificacion } from '../../calificacion';
import { CALIFICACIONES } from './raiz';

export interface RegistroExtraido {
  nroControl: string;
  nombre: string;
  /** From 0 to 10, with one decimal. Undefined where the document has no number. */
  calificacion?: number;
  observaciones: string;
}

const leerRegistroExtraido = (crudo: Registro): RegistroExtraido => ({
  nroControl: texto(crudo, 'nroControl'),
  nombre: texto(crudo, 'nombre'),
  calificacion: leerCalificacion(texto(crudo, 'calificacion')),
  observaciones: texto(crudo, 'observaciones'),
});

/** A grade above this is on the scale of 0 to 100: extra points don't lift a 10 so high. */
const MAXIMO_SOBRE_DIEZ = 20;

type EsDeAlumno = (registro: RegistroExtraido) => boolean;

/**
 * Reads a document's rows. They are all on the scale of most of the students' grades: among others like 85, a 9 is 9 of
 * 100. An 85 alone is a slip for 8.5, and "APROBADOS 22" is no grade.
 */
export function leerDocumento({ registros }: Registro, esDeAlumno: EsDeAlumno): RegistroExtraido[] {
  const extraidos = listaDe(registros, leerRegistroExtraido);
  const notas = extraidos.filter(esDeAlumno).flatMap(({ calificacion }) => calificacion || []); // 0 is on both scales
  const pasaDeDiez = (nota: number) => nota > MAXIMO_SOBRE_DIEZ;
  const sobreCien = notas.some(pasaDeDiez) && notas.filter((nota) => nota > 10).length > notas.length / 2;
  return extraidos.map(({ calificacion, ...registro }) => ({
    ...registro,
    calificacion:
      calificacion === undefined
        ? undefined
        : calificacionFinal(sobreCien || pasaDeDiez(calificacion) ? calificacion / 10 : Math.min(10, calificacion)),
  }));
}

interface Lectura {
  /** Whose grades are looked for: a sheet may have a column for each period. */
  idPeriodo: string;
  corte: AbortSignal;
  esDeAlumno: EsDeAlumno;
}

/** Has the service's AI read a spreadsheet or a PDF, and say from which column the grades are. That takes long. */
export async function extraerDocumento(archivo: File, { idPeriodo, corte, esDeAlumno }: Lectura) {
  const direccion = await comoDataUrl(archivo).catch(() => {
    throw new Error('Error al leer el archivo en el navegador');
  });
  return pedir(`${CALIFICACIONES}/import/extraer-documento`, {
    cuerpo: {
      base64: direccion.slice(direccion.indexOf(',') + 1),
      nombreArchivo: archivo.name,
      mimeType: archivo.type,
      idPeriodo,
    },
    plazo: 180_000,
    corte,
    siSeNiega: 'Error al procesar el archivo con IA',
    leer: (respuesta) => ({
      registros: leerDocumento(respuesta, esDeAlumno),
      columna: texto(respuesta, 'columna'),
    }),
  });
}
