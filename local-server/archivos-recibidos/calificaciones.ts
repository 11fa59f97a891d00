// Reads grades out of a teacher's own spreadsheet, as the service's AI does with any document.
import { read, utils, type WorkBook } from '@e965/xlsx';
import { normalizarTextoBusqueda } from '../../src/runtime/formato/busqueda';
import type { Alumno } from '../modelo/tipos';
import { Rechazo } from '../respuestas';
import { textoDe } from '../rutas/leer';

/** Headings of each column, wherever it stands. The first that is found counts. */
const TITULOS = {
  nroControl: [/control/, /matricula/],
  nombre: [/nombre/, /alumno|estudiante/],
  calificacion: [/calificacion final/, /final/, /calificacion|promedio|^nota$/],
  observaciones: [/observacion|comentario/],
};

type Campo = keyof typeof TITULOS;

const ORDINALES = ['primer', 'segund', 'tercer', 'cuart', 'quint', 'sext'];

/** Gives "Segundo parcial", "Calificación del 2do parcial", "Parcial 2" and "P2" the same words. */
const comoPeriodo = (titulo: unknown): string =>
  normalizarTextoBusqueda(titulo)
    .replace(/^p(?=\d)/, 'parcial ')
    .split(/[^a-z\d]+/)
    .map((palabra) => {
      const lugar = ORDINALES.findIndex((ordinal) => palabra.startsWith(ordinal));
      return lugar < 0 ? (/^\d+/.exec(palabra)?.[0] ?? palabra) : String(lugar + 1);
    })
    .filter((palabra) => !/^(|calificacion|promedio|nota|final|del?)$/.test(palabra))
    .sort()
    .join(' ');

/** Finds the column of each datum in a sheet with these headings. One of this period's own comes before any mean. */
function columnasDe(fila: unknown[], periodo: string) {
  const titulos = Array.from(fila, (titulo) => normalizarTextoBusqueda(titulo));
  const columna = (campo: Campo) =>
    TITULOS[campo].map((dicho) => titulos.findIndex((titulo) => dicho.test(titulo))).find((lugar) => lugar >= 0);
  const buscado = comoPeriodo(periodo); // nothing is left of "Final"
  const delPeriodo = buscado ? titulos.findIndex((titulo) => comoPeriodo(titulo) === buscado) : -1;
  return {
    nroControl: columna('nroControl'),
    nombre: columna('nombre'),
    calificacion: delPeriodo < 0 ? columna('calificacion') : delPeriodo,
    observaciones: columna('observaciones'),
  };
}

function abrir(documento: Buffer): WorkBook {
  try {
    const esLibro = /^(PK|\xD0\xCF)/.test(documento.toString('latin1', 0, 2));
    return esLibro ? read(documento) : read(documento.toString(), { type: 'string', raw: true });
  } catch {
    throw new Rechazo('DATOS_INVALIDOS', 'El documento está dañado o no es una hoja de cálculo.');
  }
}

/**
 * Reads the rows under the first one that has headings for students and their grades, and from which column these are.
 */
export function leerRegistros(documento: Buffer, periodo = '') {
  const { Sheets, SheetNames } = abrir(documento);
  const filas = utils.sheet_to_json<unknown[]>(Sheets[SheetNames[0] ?? ''] ?? {}, { header: 1, blankrows: false });
  for (const [lugar, fila] of filas.entries()) {
    const columnas = columnasDe(fila, periodo);
    if (columnas.calificacion === undefined || (columnas.nombre ?? columnas.nroControl) === undefined) continue;
    const registros = filas.slice(lugar + 1).map((celdas) => {
      const dice = (campo: Campo) => textoDe(celdas[columnas[campo] ?? -1]);
      const calificacion = Number(dice('calificacion').replace(',', '.') || Number.NaN);
      return {
        nroControl: dice('nroControl'),
        nombre: dice('nombre'),
        calificacion: Number.isNaN(calificacion) ? null : calificacion,
        observaciones: dice('observaciones'),
      };
    });
    return { registros, columna: textoDe(fila[columnas.calificacion]) };
  }
  throw new Rechazo('DATOS_INVALIDOS', 'El documento no tiene una tabla con alumnos y calificaciones.');
}

/** Gives grades that stand for any PDF: nothing here reads one. */
export const registrosDeMuestra = (alumnos: Alumno[]) =>
  alumnos.slice(0, 4).map(({ Nro_de_Control, Nombre_Completo }, lugar) => ({
    nroControl: Nro_de_Control,
    nombre: Nombre_Completo,
    calificacion: [9.5, 8, 7.2, 5.4][lugar],
    observaciones: '',
  }));
