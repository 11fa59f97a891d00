// Reads the headings of a list. Schools put a cover above them, and write them in one row or in two.
import { esDeTutor, esNombreDeTutor, leerEncabezado, nombraBloqueDeTutor } from './encabezados';

/** Rows of a sheet from the first one on, with their cells as they are stored. */
export type Celdas = readonly (readonly unknown[])[];

export interface Titulo extends ReturnType<typeof leerEncabezado> {
  /** Heading that names the guardian whose column this is: above this and others, or at the first of them. */
  bloque: string;
}

/** Gives the places of a sheet's columns. */
export const lugaresDe = (filas: Celdas): number[] => [...Array(Math.max(...filas.map(({ length }) => length))).keys()];

/** Gives a cell's text. In what was copied out of a PDF the accents stand beside their letters. */
export const textoEn = (fila: readonly unknown[] | undefined, lugar: number): string =>
  `${fila?.[lugar] ?? ''}`.normalize().trim();

/**
 * Tells the guardians apart who have data of their own. These name them, "Teléfono de la madre", or follow the name:
 * "Nombre del padre, Teléfono, Nombre de la madre, Teléfono".
 */
function separarTutores(titulos: Titulo[]): Titulo[] {
  const nombres = titulos.filter(({ campo }) => esNombreDeTutor(campo));
  const aQuienNombra = ({ campo, pariente }: Titulo) =>
    esDeTutor(campo) && pariente ? nombres.find((uno) => uno.pariente === pariente)?.texto : undefined;
  let nombre = '';
  let hayCurp = false; // the first one is the student's
  const separados = titulos.map((titulo) => {
    const { texto, campo } = titulo;
    if (esNombreDeTutor(campo)) nombre = texto;
    else if (campo && !esDeTutor(campo) && !(campo === 'curp' && hayCurp)) nombre = '';
    hayCurp ||= campo === 'curp';
    return { ...titulo, bloque: aQuienNombra(titulo) ?? nombre };
  });
  const deDatos = separados.filter(({ campo, bloque }) => campo && bloque && !esNombreDeTutor(campo));
  const sonDeVarios = new Set(deDatos.map(({ bloque }) => bloque)).size > 1;
  const hayNombrados = separados.some((titulo) => aQuienNombra(titulo) && titulo.bloque !== titulo.texto);
  return sonDeVarios || (hayNombrados && nombres.length > 1) ? separados : titulos;
}

/** Tells whether a heading is that of a student's name, and not of whoever answers for him. */
const nombraAlAlumno = ({ campo, bloque }: Titulo): boolean => !bloque && /^(Nombre|Ap)/.test(campo ?? '');

/**
 * Tells whether the row above parts the guardians' columns from the student's. "TUTOR: MTRA. ROSA LUNA" parts nothing.
 */
const hayBloques = (titulos: readonly Titulo[]): boolean =>
  titulos.some(({ campo = '', bloque }) => bloque && /^Nom|^Tutor_(Nom|Tel)/.test(campo)) &&
  titulos.some(({ campo = '', bloque }) => !bloque && /^Nombre/.test(campo));

const DE_LA_CLASE: readonly unknown[] = ['Id_Grado', 'Id_Grupo', 'idTurno'];

/**
 * Tells whether a row says the class of the whole list: "GRADO", "1", "GRUPO", "A". In "Datos del alumno", "Grupo",
 * "Asistencia" no value stands beside it: these are headings.
 */
function diceLaClase(fila: Celdas[number] = []): boolean {
  const escritos = fila.map((_, columna) => textoEn(fila, columna)).filter(Boolean);
  const campos = escritos.map((escrito) => leerEncabezado(escrito).campo);
  const alLado = campos.flatMap((campo, lugar) =>
    campo ? [DE_LA_CLASE.includes(campo) && !campos[lugar + 1] ? escritos[lugar + 1] : ''] : [],
  );
  return alLado.every(Boolean) && alLado.some((valor = '') => /^(\p{L}|\d\S*)( \S)?$/u.test(valor));
}

/** Reads the headings that a row gives to its columns, together with the row above. */
function titulosEn(filas: Celdas, lugar: number): Titulo[] {
  const [encima, propia] = [filas[lugar - 1], filas[lugar]];
  const esDeTodos = diceLaClase(encima);
  const titulos: Titulo[] = [];
  let deVarias = '';
  for (let columna = 0; columna < Math.max(encima?.length ?? 0, propia?.length ?? 0); columna++) {
    const arriba = textoEn(encima, columna);
    const rotula = arriba.endsWith(':'); // "Grupo: A" says it of the whole list
    const suyo = textoEn(propia, columna);
    const tieneDosTitulos = suyo !== '' && suyo !== arriba && !rotula;
    deVarias = arriba || deVarias;
    titulos.push({
      ...leerEncabezado(suyo || (rotula || esDeTodos ? '' : arriba)),
      bloque: tieneDosTitulos && nombraBloqueDeTutor(deVarias) ? deVarias : '',
    });
  }
  return hayBloques(titulos) ? titulos : separarTutores(titulos.map((uno) => ({ ...uno, bloque: '' })));
}

/** Number of rows in which a heading may stand: further down nobody heads a list. */
const FILAS_CON_ENCABEZADO = 30;

/** Row that heads a list. */
export interface Encabezado {
  lugar: number;
  titulos: readonly Titulo[];
}

/** Counts the columns that a row names. Those of the class don't count: "Grado, Grupo, Turno" also head a cover. */
const cuantasNombra = ({ titulos }: Encabezado): number =>
  titulos.filter(({ campo }) => campo && !DE_LA_CLASE.includes(campo)).length;

/** Tells whether a later row heads the same columns, as those above each group do. Two in a row are one heading. */
const seRepite = (una: Encabezado, otra: Encabezado): boolean =>
  una.lugar < otra.lugar - 1 && una.titulos.every(({ campo }, lugar) => !campo || campo === otra.titulos[lugar]?.campo);

/**
 * Finds the row that names most columns, of those that name students: the school's address may have more. None counts
 * that names one alone. The list begins where such a row stands first.
 */
export function hallarEncabezado(filas: Celdas): Encabezado | undefined {
  const todos = filas
    .slice(0, FILAS_CON_ENCABEZADO)
    .map((_, lugar) => ({ lugar, titulos: titulosEn(filas, lugar) }))
    .filter((una) => cuantasNombra(una) && una.titulos.filter(({ campo }) => campo).length > 1);
  const deAlumnos = todos.filter(({ titulos }) => titulos.some(nombraAlAlumno));
  const posibles = deAlumnos.length ? deAlumnos : todos;
  const [mejor] = [...posibles].sort((una, otra) => cuantasNombra(otra) - cuantasNombra(una));
  return mejor && { ...mejor, lugar: (posibles.find((una) => seRepite(una, mejor)) ?? mejor).lugar };
}
