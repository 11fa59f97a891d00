import type { CellObject, WorkSheet } from '@e965/xlsx';
import { comoDataUrl, decodificar } from '../../../runtime/archivos';
import { TIPO_EXCEL } from '../../../runtime/hoja';
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import type { AlumnoDeLista, Documento } from '../../comun/datos/importacion';
import { aprenderLineas, soloDiceClase } from './clases/cabezas';
import type { Plantel } from './clases/clase-escrita';
import { conLaClaseDeArriba } from './clases/lineas-de-clase';
import { type Pista, pistasDeColumnas, pistasDelTurno } from './clases/pistas';
import { recuperarAcentos } from './lectura/acentos';
import { clavesSueltas } from './lectura/claves-sueltas';
import { columnasSinLeer, type Lista, leerColumnas, type SinLeer } from './lectura/columnas';
import { conSuCurp, conSuNombre } from './lectura/columnas-del-nombre';
import { sinCorreosDeAlumnos, sinSuCorreo } from './lectura/correos-de-alumnos';
import { quienesEstanDeBaja } from './lectura/de-baja';
import { columnasDeMas, corregirLetras, leerFilas, leerRenglones, soloAlumnos } from './lectura/filas';
import { deducirColumnas } from './lectura/inferencia';
import { type Celdas, hallarEncabezado } from './lectura/titulos';
import { sinEjemplo } from './plantilla';

/** Contents of a file: what the server is to analyse, and what stays out. */
interface Lectura {
  documento: Documento;
  /** Sheet that was read. */
  hoja?: string;
  sinLeer: SinLeer;
  /** What stands in the names' place and was taken for no student: a signature, or somebody who is called like one. */
  lineas: string[];
  /** Students whom the list itself sets aside: in rows that a filter hides, or marked as gone. */
  apartados: AlumnoDeLista[];
  pistas: Pista[];
  /** Those that tell nothing but the shift. */
  delTurno: Pista[];
}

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

/**
 * Takes cells as people see them: a control number shown as 00123456 may be stored as 123456, and "Peña" as "PeÃ±a".
 */
function enmendarCeldas(hoja: WorkSheet): void {
  for (const celda of Object.values(hoja) as Partial<CellObject>[])
    if (celda.t === 'n' && /^0\d+$/.test(celda.w ?? '')) Object.assign(celda, { t: 's', v: celda.w });
    else if (celda.t === 's') celda.v = recuperarAcentos(String(celda.v));
}

type Utiles = typeof import('@e965/xlsx').utils;

/** Ends a sheet where nothing more is said: with one space in its last cell it would have 17 thousand million. */
function recortar(hoja: WorkSheet, { decode_cell, decode_range, encode_range }: Utiles): void {
  const dichas = Object.keys(hoja).filter((lugar) => String(hoja[lugar].v ?? '').trim());
  const ultima = dichas
    .map(decode_cell)
    .reduce(({ r, c }, una) => ({ r: Math.max(r, una.r), c: Math.max(c, una.c) }), { r: 0, c: 0 });
  hoja['!ref'] = encode_range(decode_range(hoja['!ref'] ?? 'A1').s, ultima);
}

/** First bytes of workbooks, newer and older. School systems hand out web pages and plain lists as .xls too. */
const LIBRO = /^(PK|\xd0\xcf)/;

interface HojaDelLibro {
  nombre: string;
  filas: Celdas;
  /** Places of the rows that nobody sees. */
  ocultas: ReadonlySet<number>;
}

/** Repeats what is merged over several rows in each of them: a group that is written once is everybody's beside it. */
function repetirHaciaAbajo(hoja: WorkSheet, { decode_range, encode_cell }: Utiles): void {
  const ultima = decode_range(hoja['!ref'] ?? 'A1').e.r;
  for (const { s: desde, e: hasta } of hoja['!merges'] ?? [])
    for (let r = desde.r + 1; r <= Math.min(hasta.r, ultima); r++)
      hoja[encode_cell({ r, c: desde.c })] = hoja[encode_cell(desde)];
}

/** Reads the sheets of a workbook. Texts stay as written: 00123456 is no number. */
async function leerHojas(archivo: File): Promise<HojaDelLibro[]> {
  const { read, utils } = await import('@e965/xlsx').catch(() => {
    throw new SinLista('Error', new SinRespuesta().message);
  });
  const bytes = new Uint8Array(await archivo.arrayBuffer());
  const { SheetNames, Sheets } = LIBRO.test(String.fromCharCode(...bytes.subarray(0, 2)))
    ? read(bytes, { type: 'array', cellStyles: true }) // without styles no row is known as hidden
    : read(decodificar(bytes), { type: 'string', raw: true });
  return SheetNames.map((nombre) => {
    const hoja = Sheets[nombre] ?? {};
    recortar(hoja, utils);
    enmendarCeldas(hoja);
    repetirHaciaAbajo(hoja, utils);
    return {
      nombre,
      ocultas: new Set((hoja['!rows'] ?? []).flatMap((fila, lugar) => (fila?.hidden ? [lugar] : []))),
      filas: utils.sheet_to_json<unknown[]>(hoja, { header: 1, range: 0, defval: '', blankrows: true }),
    };
  });
}

/** Gives the fullest sheet: before it there may be a cover. */
const laMasLlena = (hojas: readonly HojaDelLibro[]): HojaDelLibro | undefined =>
  [...hojas].sort((una, otra) => cuantasDicenAlgo(otra.filas) - cuantasDicenAlgo(una.filas))[0];

interface Halladas extends Lista {
  desde: number;
  sinLeer: string[];
}

function hallarColumnas(filas: Celdas): Halladas | undefined {
  const encabezado = hallarEncabezado(filas);
  const halladas = encabezado
    ? { columnas: leerColumnas(filas, encabezado), desde: encabezado.lugar + 1 }
    : deducirColumnas(filas);
  if (!halladas) return undefined;
  const { desde } = halladas;
  const conCurp = conSuCurp(filas, conSuNombre(filas, halladas), desde);
  const columnas = sinCorreosDeAlumnos(filas, conCurp, desde);
  return {
    columnas,
    desde,
    titulos: encabezado?.titulos ?? [],
    sinLeer: encabezado ? columnasSinLeer(filas, encabezado, columnas) : [],
  };
}

function tieneAlumnos(filas: Celdas): boolean {
  const halladas = hallarColumnas(filas);
  return halladas !== undefined && leerFilas(filas, halladas.columnas, halladas.desde).length > 0;
}

const TIPO_PDF = 'application/pdf';

/** Takes the whole file, for the server to find the students in it. */
async function entero(archivo: File, tipo: string): Promise<Lectura> {
  const leido = await comoDataUrl(archivo);
  const documento = {
    base64: leido.slice(leido.indexOf(',') + 1),
    nombreArchivo: archivo.name,
    mimeType: archivo.type || tipo,
  };
  return {
    documento,
    sinLeer: { columnas: [], hojas: [], claves: [] },
    lineas: [],
    apartados: [],
    pistas: [],
    delTurno: [],
  };
}

/**
 * Names the rows that were taken for no student's, but may be: all of two words or more. The fullest come first, as
 * signatures and totals mostly stand alone.
 */
function lineasConNombre(filas: Celdas, renglones: AlumnoDeLista[], alumnos: readonly AlumnoDeLista[]): string[] {
  const deAlumnos = new Set(alumnos.map(({ Nombre_Completo }) => Nombre_Completo));
  const cuantoDice = ({ _fila }: AlumnoDeLista) => filas[_fila - 1]?.filter(Boolean).length ?? 0;
  const ordenadas = [...renglones].sort((una, otra) => cuantoDice(otra) - cuantoDice(una));
  const nombres = new Set(ordenadas.map(({ Nombre_Completo = '' }) => Nombre_Completo));
  return [...nombres].filter((uno) => !deAlumnos.has(uno) && /\p{L}{2}.* \p{L}{2}/u.test(uno));
}

async function leerTabla(archivo: File, elegida?: string, plantel?: Plantel): Promise<Lectura> {
  const hojas = await leerHojas(archivo);
  const hoja = hojas.find(({ nombre }) => nombre === elegida) ?? laMasLlena(hojas);
  const { nombre, filas, ocultas } = hoja ?? { nombre: '', filas: [], ocultas: new Set() };
  if (cuantasDicenAlgo(filas) < 2)
    throw new SinLista('Archivo Vacío', 'El archivo no contiene suficientes datos para analizar.', 'warning');
  const halladas = hallarColumnas(filas);
  if (!halladas) return entero(archivo, TIPO_EXCEL);
  const escritos = leerRenglones(filas, halladas.columnas, halladas.desde);
  const leidos = soloAlumnos(escritos);
  const titulos = halladas.titulos.length ? filas[halladas.desde - 1]?.join() : undefined;
  const posibles = sinEjemplo(corregirLetras(leidos)).map(sinSuCorreo);
  const leerLinea = aprenderLineas(plantel?.Id_Grupo.map(({ nombre }) => nombre) ?? []);
  const [todos, deArriba] = conLaClaseDeArriba(filas, posibles, halladas.columnas, leerLinea, titulos);
  if (!todos.length)
    throw new SinLista('Sin Alumnos', 'No se encontraron filas de alumnos válidas en el archivo seleccionado.', 'info');
  const deBaja = quienesEstanDeBaja(filas, todos, halladas);
  const apartados = todos.filter((uno) => ocultas.has(uno._fila - 1) || deBaja.includes(uno));
  const quedan = todos.filter((uno) => !apartados.includes(uno));
  const dice = new Map(todos.map(({ _fila }) => [_fila, nombre]));
  const deHoja: Pista = { titulo: `Hoja ${nombre}`, lugar: 'hoja', dice };
  const renglones = escritos.filter(({ _fila }) => filas[_fila - 1]?.join() !== titulos);
  const pistas = [...deArriba, ...pistasDeColumnas(filas, todos, halladas), deHoja];
  return {
    documento: { alumnos: quedan.length ? quedan : todos },
    hoja: nombre,
    sinLeer: {
      columnas: [...halladas.sinLeer, ...columnasDeMas(filas, leidos, halladas.columnas)],
      hojas: hojas.filter((otra) => otra !== hoja && tieneAlumnos(otra.filas)).map(({ nombre }) => nombre),
      claves: clavesSueltas(filas, renglones, halladas),
    },
    lineas: lineasConNombre(filas, sinEjemplo(renglones), todos).filter((uno) => !soloDiceClase(leerLinea([uno]))),
    apartados: quedan.length ? apartados : [],
    pistas,
    delTurno: pistasDelTurno(pistas, todos),
  };
}

/**
 * Gets the students out of a file, or the file ready for the server. Of a workbook it reads the fullest sheet, or the
 * one that is named. Fails with `SinLista`.
 */
export async function leerArchivo(archivo: File, hoja?: string, plantel?: Plantel): Promise<Lectura> {
  const esPdf = archivo.type === TIPO_PDF || /\.pdf$/i.test(archivo.name);
  try {
    return await (esPdf ? entero(archivo, TIPO_PDF) : leerTabla(archivo, hoja, plantel));
  } catch (error) {
    if (error instanceof SinLista) throw error;
    console.warn('[Alumnos] Archivo ilegible:', error);
    if (error instanceof Error && /password/i.test(error.message))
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
