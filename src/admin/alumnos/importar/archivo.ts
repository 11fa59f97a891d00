import type { CellObject, WorkSheet } from '@e965/xlsx';
import { comoDataUrl, decodificar } from '../../../runtime/archivos';
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import type { Documento } from '../../comun/datos/importacion';
import { type Celdas, columnasDe, columnasSinLeer, hallarEncabezado } from './columnas';
import { leerFilas } from './filas';
import { deducirColumnas } from './inferencia';

/** Parts of a file that were left out, by their titles. */
export interface SinLeer {
  columnas: string[];
  /** Sheets that hold students too. */
  hojas: string[];
}

/** Contents of a file: what the server is to analyse, and what stays out. */
interface Lectura {
  documento: Documento;
  sinLeer: SinLeer;
}

const NADA: SinLeer = { columnas: [], hojas: [] };

/** Reason why a file holds no list, as the person is told. */
export class SinLista extends Error {
  readonly titulo: string;
  readonly icono: 'error' | 'warning' | 'info';

  constructor(titulo: string, texto: string, icono: SinLista['icono'] = 'error') {
    super(texto);
    this.titulo = titulo;
    this.icono = icono;
  }
}

const cuantasDicenAlgo = (filas: Celdas) => filas.filter((fila) => fila.some((celda) => celda !== '')).length;

/** Keeps the zeros of control numbers: what a workbook shows as 00123456 may be stored there as 123456. */
function conservarCeros(hoja: WorkSheet): void {
  for (const celda of Object.values(hoja) as Partial<CellObject>[])
    if (celda.t === 'n' && /^0\d+$/.test(celda.w ?? '')) Object.assign(celda, { t: 's', v: celda.w });
}

/** First bytes of workbooks, newer and older. School systems hand out web pages and plain lists as .xls too. */
const LIBRO = /^(PK|\xd0\xcf)/;

interface HojaDelLibro {
  nombre: string;
  filas: Celdas;
}

/** Reads the sheets of a workbook. Texts stay as written: 00123456 is no number. */
async function leerHojas(archivo: File): Promise<HojaDelLibro[]> {
  const { read, utils } = await import('@e965/xlsx').catch(() => {
    throw new SinLista('Error', new SinRespuesta().message);
  });
  const bytes = new Uint8Array(await archivo.arrayBuffer());
  const { SheetNames, Sheets } = LIBRO.test(String.fromCharCode(...bytes.subarray(0, 2)))
    ? read(bytes, { type: 'array' })
    : read(decodificar(bytes), { type: 'string', raw: true });
  return SheetNames.map((nombre) => {
    const hoja = Sheets[nombre] ?? {};
    conservarCeros(hoja);
    return {
      nombre,
      filas: utils.sheet_to_json<unknown[]>(hoja, { header: 1, range: 0, defval: '', blankrows: true }),
    };
  });
}

/** Gives the fullest sheet: before it there may be a cover. */
const laMasLlena = (hojas: readonly HojaDelLibro[]) =>
  hojas.reduce<Celdas>((mejor, { filas }) => (cuantasDicenAlgo(filas) > cuantasDicenAlgo(mejor) ? filas : mejor), []);

function hallarColumnas(filas: Celdas) {
  const { lugar, aciertos } = hallarEncabezado(filas);
  if (aciertos >= 2) {
    const encabezado = filas[lugar] ?? [];
    const columnas = columnasDe(encabezado);
    return { columnas, desde: lugar + 1, sinLeer: columnasSinLeer(encabezado, columnas) };
  }
  const deducidas = deducirColumnas(filas);
  return deducidas && { ...deducidas, sinLeer: [] };
}

function tieneAlumnos(filas: Celdas): boolean {
  const halladas = hallarColumnas(filas);
  return halladas !== undefined && leerFilas(filas, halladas.columnas, halladas.desde).length > 0;
}

const TIPO_PDF = 'application/pdf';
const TIPO_EXCEL = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

/** Takes the whole file, for the server to find the students in it. */
async function entero(archivo: File, tipo: string): Promise<Lectura> {
  const leido = await comoDataUrl(archivo);
  const documento = {
    base64: leido.slice(leido.indexOf(',') + 1),
    nombreArchivo: archivo.name,
    mimeType: archivo.type || tipo,
  };
  return { documento, sinLeer: NADA };
}

async function leerTabla(archivo: File): Promise<Lectura> {
  const hojas = await leerHojas(archivo);
  const filas = laMasLlena(hojas);
  if (cuantasDicenAlgo(filas) < 2)
    throw new SinLista('Archivo Vacío', 'El archivo no contiene suficientes datos para analizar.', 'warning');
  const halladas = hallarColumnas(filas);
  if (!halladas) return entero(archivo, TIPO_EXCEL);
  const alumnos = leerFilas(filas, halladas.columnas, halladas.desde);
  const otras = hojas.filter((hoja) => hoja.filas !== filas && tieneAlumnos(hoja.filas)).map(({ nombre }) => nombre);
  if (alumnos.length) return { documento: { alumnos }, sinLeer: { columnas: halladas.sinLeer, hojas: otras } };
  throw new SinLista('Sin Alumnos', 'No se encontraron filas de alumnos válidas en el archivo seleccionado.', 'info');
}

/** Tells whether a workbook is locked, by the kit's own words. */
const pideContrasena = (error: unknown): boolean => error instanceof Error && /password/i.test(error.message);

/** Gets the students out of a file, or the file ready for the server. Fails with `SinLista`. */
export async function leerArchivo(archivo: File): Promise<Lectura> {
  const esPdf = archivo.type === TIPO_PDF || /\.pdf$/i.test(archivo.name);
  try {
    return await (esPdf ? entero(archivo, TIPO_PDF) : leerTabla(archivo));
  } catch (error) {
    if (error instanceof SinLista) throw error;
    console.warn('[Alumnos] Archivo ilegible:', error);
    if (pideContrasena(error))
      throw new SinLista(
        'Archivo con contraseña',
        'Quítale la contraseña en Excel, guárdalo y vuelve a elegirlo.',
        'warning',
      );
    throw new SinLista(
      'Error',
      esPdf
        ? 'No se pudo leer el archivo PDF seleccionado.'
        : 'Hubo un problema al procesar el archivo. Asegúrate de que sea un formato válido (.xlsx, .xls, .csv, .pdf).',
    );
  }
}
