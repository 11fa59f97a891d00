// Reads the headings of a list. Schools put a cover above them, and write them in one row or in two.
import { campoDe, esDeTutor, NOMBRES_DE_TUTOR, normalizarEncabezado, quienDe } from './encabezados';

/** Rows of a sheet from the first one on, with their cells as they are stored. */
export type Celdas = readonly (readonly unknown[])[];

/** Heading of a column. */
export interface Titulo {
  texto: string;
  /** Heading that names the guardian whose column this is: above this and others, or at the first of them. */
  bloque: string;
}

const ES_DE_TUTOR = /^(padres?|madres?|tutor|tutora|tutores|papa|mama|responsable)$/;
const JUNTO_AL_TUTOR = /^(datos|informacion|contacto|generales|del?|la|los|el|o|y|u|familia|legal)$/;

/** Tells whether a heading says nothing but that these are a guardian's data: "DATOS DEL PADRE, MADRE O TUTOR". */
function nombraBloqueDeTutor(celda: unknown): boolean {
  const palabras = normalizarEncabezado(celda).split(' ');
  return (
    palabras.some((una) => ES_DE_TUTOR.test(una)) &&
    palabras.every((una) => ES_DE_TUTOR.test(una) || JUNTO_AL_TUTOR.test(una))
  );
}

const escrito = (fila: readonly unknown[] | undefined, lugar: number) => String(fila?.[lugar] ?? '').trim();

/** Tells the guardians apart whose data follow each name: "Nombre del padre, Teléfono, Nombre de la madre, Teléfono". */
function separarTutores(titulos: Titulo[]): Titulo[] {
  const conDatos = new Set<string>();
  let nombre = '';
  let hayCurp = false; // the first one is the student's
  const separados = titulos.map(({ texto }) => {
    const campo = campoDe(texto) ?? quienDe(texto);
    if (campo && NOMBRES_DE_TUTOR.includes(campo)) nombre = texto;
    else if (campo && !esDeTutor(campo) && !(campo === 'curp' && hayCurp)) nombre = '';
    else if (campo && nombre) conDatos.add(nombre);
    hayCurp ||= campo === 'curp';
    return { texto, bloque: nombre };
  });
  return conDatos.size > 1 ? separados : titulos;
}

/** Reads the headings that a row gives to its columns, together with the row above. */
export function titulosEn(filas: Celdas, lugar: number): Titulo[] {
  const [encima, propia] = [filas[lugar - 1], filas[lugar]];
  const titulos: Titulo[] = [];
  let deVarias = '';
  for (let columna = 0; columna < Math.max(encima?.length ?? 0, propia?.length ?? 0); columna++) {
    const arriba = escrito(encima, columna);
    const abarcaMas = !escrito(encima, columna + 1) && escrito(propia, columna + 1) !== '';
    const rotula = arriba.endsWith(':'); // "Grupo: A" says it of the whole list
    deVarias = arriba || deVarias;
    titulos.push({
      texto: escrito(propia, columna) || (abarcaMas || rotula ? '' : arriba),
      bloque: nombraBloqueDeTutor(deVarias) && !rotula ? deVarias : '',
    });
  }
  const hayAlumno = titulos.some(({ texto, bloque }) => !bloque && (campoDe(texto) ?? quienDe(texto)));
  if (titulos.some(({ bloque }) => bloque) && hayAlumno) return titulos;
  return separarTutores(titulos.map(({ texto }) => ({ texto, bloque: '' })));
}

/** Number of rows in which a heading may stand: further down nobody heads a list. */
const FILAS_CON_ENCABEZADO = 30;

/** Finds the row that names most columns, and counts how many it names. */
export function hallarEncabezado(filas: Celdas): { lugar: number; aciertos: number } {
  let mejor = { lugar: 0, aciertos: 0 };
  for (const lugar of filas.slice(0, FILAS_CON_ENCABEZADO).keys()) {
    const aciertos = titulosEn(filas, lugar).filter(({ texto }) => campoDe(texto) ?? quienDe(texto)).length;
    if (aciertos > mejor.aciertos) mejor = { lugar, aciertos };
  }
  return mejor;
}
