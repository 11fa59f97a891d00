// Finds out what the columns of a list hold, and whose it is.
import type { CampoDeLista } from '../../../comun/datos/importacion';
import { campoDelTutor, esDeTutor, esNombreDeTutor, NOMBRES_DE_TUTOR } from './encabezados';
import { sigueElNombre, tienePalabras } from './sin-encabezado';
import { type Celdas, type Encabezado, type Titulo, textoEn } from './titulos';

/** Column that is read. */
export interface Columna {
  lugar: number;
  campo: CampoDeLista;
  titulo?: Titulo;
  /** Guardian whose it is, where the list has several with data of their own: "MADRE". */
  bloque?: string;
  /** Joins a part of an address or a name to the parts before it. */
  union?: string | undefined;
}

type ColumnaConTitulo = Columna & { titulo: Titulo };

/** Columns in the order in which they count: where two hold the same, the first one that says something is taken. */
export type Columnas = readonly Columna[];

/** How a list is read. */
export interface Lista {
  columnas: Columnas;
  titulos: readonly Titulo[];
}

/** Parts of a file that were left out, by their titles. */
export interface SinLeer {
  columnas: string[];
  /** Sheets that hold students too. */
  hojas: string[];
  /** Where CURPs and control numbers stand of whom was not read: "28 desde F3". */
  claves: string[];
}

const APELLIDOS: readonly CampoDeLista[] = ['ApPaterno', 'ApMaterno', 'Apellidos_Juntos'];
export const NOMBRES: readonly CampoDeLista[] = ['Nombre_Completo', 'Nombre', ...APELLIDOS];

export const nombraAlTutor = ({ bloque, pariente, esDeEmergencia }: Titulo) =>
  Boolean(bloque || pariente || esDeEmergencia);

/** Tells of a telephone that counts where there is no other: somebody else may answer at home, and in an emergency. */
const esDeReserva = ({ esDeEmergencia, esDeCasa }: Titulo) => esDeEmergencia || esDeCasa;

/**
 * Tells whether a contact is the student's own, which the register doesn't keep: "Celular" beside "Teléfono del tutor",
 * or before the guardian's name where another one stands behind it. Behind the name it is the guardian's, too, where the
 * other one is for emergencies or at home.
 */
function esDelAlumno(titulos: readonly Titulo[], titulo: Titulo): boolean {
  const { campo, esDeCasa } = titulo;
  if ((campo !== 'Tutor_Telefono' && campo !== 'Tutor_Email') || nombraAlTutor(titulo) || esDeCasa) return false;
  const sigueAlTutor = (uno: Titulo) =>
    titulos.slice(0, titulos.indexOf(uno)).some((anterior) => esNombreDeTutor(anterior.campo));
  const esDelTutor = sigueAlTutor(titulo)
    ? (otro: Titulo) => nombraAlTutor(otro) && !esDeReserva(otro)
    : (otro: Titulo) => nombraAlTutor(otro) || sigueAlTutor(otro);
  return titulos.some((otro) => otro.campo === campo && esDelTutor(otro));
}

/** Tells what a column holds. Beside a column of surnames, "Nombre" holds the given names, else the whole name. */
function campoDeColumna(titulos: readonly Titulo[], titulo: Titulo): CampoDeLista | undefined {
  const { escrito, campo, esDudoso, bloque } = titulo;
  const juntas = titulos.filter((otro) => otro.bloque === bloque && !otro.esDudoso);
  const hay = (buscados: readonly CampoDeLista[]) => juntas.some((otro) => otro.campo && buscados.includes(otro.campo));
  const sobra = esDudoso && campo === 'Nombre_Completo' && hay(NOMBRES);
  if (!campo || sobra || esDelAlumno(titulos, titulo)) return undefined;
  if (campo === 'Tutor_Nombre' && !hay(['Tutor_ApPaterno'])) return 'NomTutor';
  const suyo = escrito === 'nombre' && hay(APELLIDOS) ? 'Nombre' : campo;
  if (!bloque) return suyo;
  const esAparte = suyo === 'Domicilio' && titulos.some((otro) => !otro.bloque && otro.campo === suyo);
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
 * Tells how much a column counts beside others of the same field. Beside "Matrícula", a "Folio" or an "ID" is another
 * number, and beside "Nombre del alumno" a "Nombre" is that of whoever answers.
 */
function pesoDe({ campo, titulo }: ColumnaConTitulo): number {
  if (esDeReserva(titulo)) return -1;
  if (campo === 'Id_Grupo') return Number(/grupo|gpo/.test(titulo.escrito)); // "Sección" may be the school's level
  const esDeAlumno = campo !== 'Nro_de_Control' && !esDeTutor(campo);
  return Number(esDeAlumno ? titulo.nombraAlAlumno : /control|matricula|tutor|responsable/.test(titulo.escrito));
}

/** Fields of which a list may have several: where the first column is empty, the next one says it. */
const SE_COMPLETAN: readonly CampoDeLista[] = [...NOMBRES_DE_TUTOR, 'Tutor_Telefono', 'Tutor_Email'];

/** Headings of the column that only counts a list's lines: "No.", "N.L.", "Núm. prog.". */
export const NUMERACION = /^(n( ?[lp])?|(no|num|numero)( (de )?lista| prog(resivo)?)?)?$/;

const ABECEDARIO = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ';

/** Names a column as spreadsheets do: A, B, AA. */
export const letraDe = (columna: number): string =>
  (columna < ABECEDARIO.length ? '' : letraDe(Math.floor(columna / ABECEDARIO.length) - 1)) +
  ABECEDARIO[columna % ABECEDARIO.length];

/** Writes a heading together with the one above it, where that one tells whose it is. */
export const nombrarColumna = ({ texto, pariente }: Titulo, bloque = ''): string =>
  bloque && !pariente ? `${texto} (${bloque})` : texto;

/** Reads the columns off a list's headings. */
export function leerColumnas(filas: Celdas, { lugar, titulos }: Encabezado): Columnas {
  const halladas: ColumnaConTitulo[] = [];
  for (const [columna, titulo] of titulos.entries()) {
    const anterior = halladas.filter((una) => una.lugar === columna - 1).at(-1);
    const sigue = !textoEn(filas[lugar], columna) && sigueElNombre(filas.slice(lugar + 1), columna, halladas);
    const union = sigue ? ' ' : unionDeDomicilio(anterior, titulo.escrito);
    const campo = campoDeColumna(titulos, titulo);
    const esDeUno = esDeTutor(campo) && !titulo.esDeCasa;
    if (anterior && union !== undefined) halladas.push({ ...anterior, lugar: columna, union });
    else if (campo) halladas.push({ lugar: columna, campo, titulo, bloque: esDeUno ? titulo.bloque : '' });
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
export const columnasSinLeer = (filas: Celdas, { lugar, titulos }: Encabezado, columnas: Columnas): string[] =>
  titulos.flatMap((titulo, columna) => {
    const { texto, escrito, esDudoso, bloque } = titulo;
    if (columnas.some((una) => una.lugar === columna)) return [];
    if (!texto && tienePalabras(filas.slice(lugar + 1), columna)) return [`${letraDe(columna)} (sin título)`];
    return NUMERACION.test(escrito) ? [] : [nombrarColumna(titulo, esDudoso ? '' : bloque)];
  });
