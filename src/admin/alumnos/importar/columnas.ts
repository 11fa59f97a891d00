// Finds out what the columns of a list hold, and whose it is.
import type { CampoDeLista } from '../../comun/datos/importacion';
import { campoDe, esDeTutor, NOMBRES_DE_TUTOR, normalizarEncabezado, quienDe } from './encabezados';
import { type Celdas, type Titulo, titulosEn } from './titulos';

/** Column that is read. */
export interface Columna {
  lugar: number;
  campo: CampoDeLista;
  titulo?: string;
  /** Guardian whose it is, where the list has several with data of their own: "MADRE". */
  bloque?: string;
  /** Joins a part of an address to the parts before it. */
  union?: string | undefined;
}

/** Columns in the order in which they count: where two hold the same, the first one that says something is taken. */
export type Columnas = readonly Columna[];

const APELLIDOS: readonly CampoDeLista[] = ['ApPaterno', 'ApMaterno', 'Apellidos_Juntos'];
const NOMBRES: readonly CampoDeLista[] = ['Nombre_Completo', 'Nombre', ...APELLIDOS];

/** What a heading means below a guardian's: "CURP" is that one's own. */
const DEL_TUTOR: Partial<Record<CampoDeLista, CampoDeLista>> = {
  Nombre_Completo: 'NomTutor',
  Nombre: 'Tutor_Nombre',
  ApPaterno: 'Tutor_ApPaterno',
  ApMaterno: 'Tutor_ApMaterno',
  Apellidos_Juntos: 'Tutor_ApPaterno',
  curp: 'Tutor_CURP',
};

const nombraAlTutor = ({ texto, bloque }: Titulo) =>
  bloque !== '' || /tutor|emergencia/.test(normalizarEncabezado(texto));

/** Tells whether a contact is the student's own, which the register doesn't keep: "Celular" beside "Teléfono del tutor". */
const esDelAlumno = (titulos: readonly Titulo[], titulo: Titulo, campo: CampoDeLista): boolean =>
  (campo === 'Tutor_Telefono' || campo === 'Tutor_Email') &&
  !nombraAlTutor(titulo) &&
  titulos.some((otro) => campoDe(otro.texto) === campo && nombraAlTutor(otro));

/** Tells what a column holds. Beside a column of surnames, "Nombre" holds the given names. */
function campoDeColumna(titulos: readonly Titulo[], titulo: Titulo): CampoDeLista | undefined {
  const { texto, bloque } = titulo;
  const juntas = titulos.filter((otro) => otro.bloque === bloque).map((otro) => campoDe(otro.texto));
  const hay = (buscados: readonly CampoDeLista[]) => juntas.some((uno) => uno && buscados.includes(uno));
  const quien = quienDe(texto);
  const campo = campoDe(texto) ?? (quien === 'Nombre_Completo' && hay(NOMBRES) ? undefined : quien);
  if (!campo || esDelAlumno(titulos, titulo, campo)) return undefined;
  const suyo = hay(APELLIDOS) && normalizarEncabezado(texto) === 'nombre' ? 'Nombre' : campo;
  if (!bloque) return suyo;
  const esAparte = suyo === 'Domicilio' && titulos.some((otro) => !otro.bloque && campoDe(otro.texto) === suyo);
  return suyo === 'Sexo' || esAparte ? undefined : (DEL_TUTOR[suyo] ?? suyo);
}

const NUMERO_DE_CASA = /^(n|no|num|numero)?( ?(ext|exterior|int|interior))?$/;
const PARTE_DE_DOMICILIO =
  /^(calle( y (no|num|numero))?|colonia|c p|cp|codigo postal|localidad|municipio|alcaldia|ciudad)$/;

/** Tells how a column goes on with the address that the column before it has begun. */
function unionCon(anterior: Columna | undefined, texto: string): string | undefined {
  const titulo = normalizarEncabezado(texto);
  if (anterior?.campo !== 'Domicilio' || !titulo) return undefined;
  if (NUMERO_DE_CASA.test(titulo)) return ' ';
  return PARTE_DE_DOMICILIO.test(titulo) ? ', ' : undefined;
}

/** Headings that leave no doubt. Beside "Matrícula", a "Folio" or an "ID" is another number. */
const SIN_DUDA = /control|matricula|tutor|responsable/;

/** Fields of which a list may have several: where the first column is empty, the next one says it. */
const SE_COMPLETAN: readonly CampoDeLista[] = [...NOMBRES_DE_TUTOR, 'Tutor_Telefono', 'Tutor_Email'];

/** Headings of the column that only counts a list's lines. */
const NUMERACION = /^(no|num|numero|n p|no de lista|num de lista|numero de lista)?$/;

/** Writes a heading together with the one above it, where that one tells whose it is. */
export const nombrarColumna = (titulo = '', bloque = ''): string =>
  bloque && bloque !== titulo ? `${titulo} (${bloque})` : titulo;

/** Reads the columns off the headings of a row. `sinLeer` names those that stay out. */
export function leerColumnas(filas: Celdas, lugar: number): { columnas: Columnas; sinLeer: string[] } {
  const titulos = titulosEn(filas, lugar);
  const halladas: Columna[] = [];
  for (const [columna, titulo] of titulos.entries()) {
    const { texto, bloque } = titulo;
    const anterior = halladas.findLast((una) => una.lugar === columna - 1);
    const union = unionCon(anterior, texto);
    const campo = union === undefined ? campoDeColumna(titulos, titulo) : 'Domicilio';
    if (campo) halladas.push({ lugar: columna, campo, titulo: texto, bloque: esDeTutor(campo) ? bloque : '', union });
  }
  const dudosa = ({ titulo }: Columna) => (SIN_DUDA.test(normalizarEncabezado(titulo)) ? 0 : 1);
  const porPeso = [...halladas].sort((una, otra) => dudosa(una) - dudosa(otra));
  const columnas = porPeso.filter(
    ({ campo, bloque, union }, puesto) =>
      union !== undefined ||
      SE_COMPLETAN.includes(campo) ||
      !porPeso.slice(0, puesto).some((otra) => otra.campo === campo && otra.bloque === bloque),
  );
  const sinLeer = titulos.flatMap(({ texto, bloque }, columna) =>
    columnas.some((una) => una.lugar === columna) || NUMERACION.test(normalizarEncabezado(texto))
      ? []
      : [nombrarColumna(texto, campoDe(texto) && bloque)],
  );
  return { columnas, sinLeer };
}
