// Finds out what the columns of a list hold, and whose it is.
import type { CampoDeLista } from '../../comun/datos/importacion';
import { sonCorreosEscolares } from './correo-escolar';
import {
  campoDe,
  campoDelTutor,
  esDeTutor,
  NOMBRES_DE_TUTOR,
  nombraAlAlumno,
  normalizarEncabezado,
  quienDe,
} from './encabezados';
import { sigueElNombre, tienePalabras } from './sin-encabezado';
import { type Celdas, parienteEn, type Titulo, titulosEn } from './titulos';

/** Column that is read. */
export interface Columna {
  lugar: number;
  campo: CampoDeLista;
  titulo?: string;
  /** Guardian whose it is, where the list has several with data of their own: "MADRE". */
  bloque?: string;
  /** Joins a part of an address or a name to the parts before it. */
  union?: string | undefined;
}

/** Columns in the order in which they count: where two hold the same, the first one that says something is taken. */
export type Columnas = readonly Columna[];

const APELLIDOS: readonly CampoDeLista[] = ['ApPaterno', 'ApMaterno', 'Apellidos_Juntos'];
const NOMBRES: readonly CampoDeLista[] = ['Nombre_Completo', 'Nombre', ...APELLIDOS];

const esDeEmergencia = (texto: string) => /emergencia/.test(normalizarEncabezado(texto));

const nombraAlTutor = ({ texto, bloque }: Titulo) =>
  bloque !== '' || parienteEn(texto) !== undefined || esDeEmergencia(texto);

const esNombreDeTutor = ({ texto }: Titulo): boolean =>
  NOMBRES_DE_TUTOR.some((uno) => uno === (campoDe(texto) ?? quienDe(texto)));

/**
 * Tells whether a contact is the student's own, which the register doesn't keep: "Celular" beside "Teléfono del tutor". Behind the
 * guardian's name it is his, where the other one is for emergencies: an aunt may answer that.
 */
function esDelAlumno(titulos: readonly Titulo[], titulo: Titulo, campo: CampoDeLista): boolean {
  if ((campo !== 'Tutor_Telefono' && campo !== 'Tutor_Email') || nombraAlTutor(titulo)) return false;
  const sigueAlTutor = titulos.slice(0, titulos.indexOf(titulo)).some(esNombreDeTutor);
  return titulos.some(
    (otro) => campoDe(otro.texto) === campo && nombraAlTutor(otro) && !(sigueAlTutor && esDeEmergencia(otro.texto)),
  );
}

/** Tells what a column holds. Beside a column of surnames, "Nombre" holds the given names, else the whole name. */
function campoDeColumna(titulos: readonly Titulo[], titulo: Titulo): CampoDeLista | undefined {
  const { texto, bloque } = titulo;
  const juntas = titulos.filter((otro) => otro.bloque === bloque).map((otro) => campoDe(otro.texto));
  const hay = (buscados: readonly CampoDeLista[]) => juntas.some((uno) => uno && buscados.includes(uno));
  const quien = quienDe(texto);
  const campo = campoDe(texto) ?? (quien === 'Nombre_Completo' && hay(NOMBRES) ? undefined : quien);
  if (!campo || esDelAlumno(titulos, titulo, campo)) return undefined;
  if (campo === 'Tutor_Nombre' && !hay(['Tutor_ApPaterno'])) return 'NomTutor';
  const suyo = hay(APELLIDOS) && normalizarEncabezado(texto) === 'nombre' ? 'Nombre' : campo;
  if (!bloque) return suyo;
  const esAparte = suyo === 'Domicilio' && titulos.some((otro) => !otro.bloque && campoDe(otro.texto) === suyo);
  return suyo === 'Sexo' || esAparte ? undefined : (campoDelTutor(suyo) ?? suyo);
}

const NUMERO_DE_CASA = /^(n|no|num|numero)?( ?(ext|exterior|int|interior))?$/;
const PARTE_DE_DOMICILIO =
  /^(calle( y (no|num|numero))?|colonia|c p|cp|codigo postal|localidad|municipio|alcaldia|ciudad)$/;

/** Tells how a column goes on with the address that the column before it has begun. */
function unionDeDomicilio(anterior: Columna | undefined, titulo: string): string | undefined {
  if (anterior?.campo !== 'Domicilio' || !titulo) return undefined;
  if (NUMERO_DE_CASA.test(titulo)) return ' ';
  return PARTE_DE_DOMICILIO.test(titulo) ? ', ' : undefined;
}

/**
 * Tells whether a heading leaves no doubt. Beside "Matrícula", a "Folio" or an "ID" is another number, and beside "Nombre del
 * alumno" a "Nombre" is that of whoever answers.
 */
const sinDuda = ({ campo, titulo }: Columna): boolean =>
  campo === 'Nro_de_Control' || esDeTutor(campo)
    ? /control|matricula|tutor|responsable/.test(normalizarEncabezado(titulo))
    : nombraAlAlumno(titulo);

/** Tells how much a column counts beside others of the same field. Another than the guardian may answer in an emergency. */
const pesoDe = (columna: Columna): number => (esDeEmergencia(columna.titulo ?? '') ? -1 : Number(sinDuda(columna)));

/** Fields of which a list may have several: where the first column is empty, the next one says it. */
const SE_COMPLETAN: readonly CampoDeLista[] = [...NOMBRES_DE_TUTOR, 'Tutor_Telefono', 'Tutor_Email'];

/** Headings of the column that only counts a list's lines. */
const NUMERACION = /^(no|num|numero|n p|no de lista|num de lista|numero de lista)?$/;

const ABECEDARIO = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';

/** Names a column as spreadsheets do: A, B, AA. */
const letraDe = (columna: number): string =>
  (columna < ABECEDARIO.length ? '' : letraDe(Math.floor(columna / ABECEDARIO.length) - 1)) +
  ABECEDARIO[columna % ABECEDARIO.length];

/** Writes a heading together with the one above it, where that one tells whose it is. */
export const nombrarColumna = (titulo = '', bloque = ''): string =>
  bloque && !parienteEn(titulo) ? `${titulo} (${bloque})` : titulo;

/** Reads the columns off the headings of a row. */
export function leerColumnas(filas: Celdas, lugar: number): Columnas {
  const titulos = titulosEn(filas, lugar);
  const halladas: Columna[] = [];
  for (const [columna, titulo] of titulos.entries()) {
    const { texto, bloque } = titulo;
    const anterior = halladas.findLast((una) => una.lugar === columna - 1);
    const escrito = normalizarEncabezado(texto);
    const sigue = !escrito && sigueElNombre(filas.slice(lugar + 1), columna, halladas);
    const union = sigue ? ' ' : unionDeDomicilio(anterior, escrito);
    const campo = union === undefined ? campoDeColumna(titulos, titulo) : anterior?.campo;
    if (campo === 'Tutor_Email' && !nombraAlTutor(titulo) && sonCorreosEscolares(filas, columna)) continue;
    if (campo) halladas.push({ lugar: columna, campo, titulo: texto, bloque: esDeTutor(campo) ? bloque : '', union });
  }
  const porPeso = [...halladas].sort((una, otra) => pesoDe(otra) - pesoDe(una));
  return porPeso.filter(
    ({ campo, bloque, union }, puesto) =>
      union !== undefined ||
      SE_COMPLETAN.includes(campo) ||
      !porPeso.slice(0, puesto).some((otra) => otra.campo === campo && otra.bloque === bloque),
  );
}

/** Names the columns that stay out. One without a heading is named by its letter where it has words. */
export const columnasSinLeer = (filas: Celdas, lugar: number, columnas: Columnas): string[] =>
  titulosEn(filas, lugar).flatMap(({ texto, bloque }, columna) => {
    if (columnas.some((una) => una.lugar === columna)) return [];
    if (!texto && tienePalabras(filas.slice(lugar + 1), columna)) return [`${letraDe(columna)} (sin título)`];
    return NUMERACION.test(normalizarEncabezado(texto)) ? [] : [nombrarColumna(texto, campoDe(texto) && bloque)];
  });
