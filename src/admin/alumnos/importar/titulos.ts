// Reads the headings of a list. Schools put a cover above them, and write them in one row or in two.
import type { CampoDeLista } from '../../comun/datos/importacion';
import { campoDe, esDeTutor, NOMBRES_DE_TUTOR, normalizarEncabezado, quienDe, soloNombraTutores } from './encabezados';

/** Rows of a sheet from the first one on, with their cells as they are stored. */
export type Celdas = readonly (readonly unknown[])[];

/** Heading of a column. */
export interface Titulo {
  texto: string;
  /** Heading that names the guardian whose column this is: above this and others, or at the first of them. */
  bloque: string;
}

/** Tells whether a heading says nothing but that these are a guardian's data: "DATOS DEL PADRE, MADRE O TUTOR". */
const nombraBloqueDeTutor = (celda: unknown): boolean =>
  soloNombraTutores(normalizarEncabezado(celda).replace(/\b(datos|informacion|contacto|generales)\b/g, ''));

const escrito = (fila: readonly unknown[] | undefined, lugar: number) => String(fila?.[lugar] ?? '').trim();

/** Tells which guardian a heading names: "Celular mamá" is of "Nombre de la madre". */
export const parienteEn = (titulo: string): string | undefined =>
  /madre|mama|padre|papa|tutor|responsable/
    .exec(normalizarEncabezado(titulo))?.[0]
    .replace('mama', 'madre')
    .replace('papa', 'padre');

/**
 * Tells the guardians apart who have data of their own. These name them, "Teléfono de la madre", or follow the name: "Nombre del
 * padre, Teléfono, Nombre de la madre, Teléfono".
 */
function separarTutores(titulos: Titulo[]): Titulo[] {
  const leidos = titulos.map(({ texto }) => ({ texto, campo: campoDe(texto) ?? quienDe(texto) }));
  const nombres = leidos.filter(({ campo }) => campo && NOMBRES_DE_TUTOR.includes(campo)).map(({ texto }) => texto);
  const conDatos = new Set<string>();
  let hayNombrados = false;
  let nombre = '';
  let hayCurp = false; // the first one is the student's
  const separados = leidos.map(({ texto, campo }) => {
    const pariente = campo && esDeTutor(campo) ? parienteEn(texto) : undefined;
    const suNombre = nombres.find((uno) => pariente && parienteEn(uno) === pariente);
    if (campo && NOMBRES_DE_TUTOR.includes(campo)) nombre = texto;
    else if (campo && !esDeTutor(campo) && !(campo === 'curp' && hayCurp)) nombre = '';
    else if (campo && (suNombre ?? nombre)) conDatos.add(suNombre ?? nombre);
    hayCurp ||= campo === 'curp';
    hayNombrados ||= suNombre !== undefined && suNombre !== texto;
    return { texto, bloque: suNombre ?? nombre };
  });
  return conDatos.size > 1 || (hayNombrados && nombres.length > 1) ? separados : titulos;
}

const DE_NOMBRE: readonly (CampoDeLista | undefined)[] = ['Nombre_Completo', 'Nombre'];
const DE_TUTOR: readonly (CampoDeLista | undefined)[] = [...DE_NOMBRE, ...NOMBRES_DE_TUTOR, 'Tutor_Telefono'];

/** Tells whether the row above parts the guardians' columns from the student's. "TUTOR: MTRA. ROSA LUNA" parts nothing. */
function hayBloques(titulos: readonly Titulo[]): boolean {
  const hay = (enBloque: boolean, campos: readonly (CampoDeLista | undefined)[]) =>
    titulos.some(
      ({ texto, bloque }) => Boolean(bloque) === enBloque && campos.includes(campoDe(texto) ?? quienDe(texto)),
    );
  return hay(true, DE_TUTOR) && hay(false, DE_NOMBRE);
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
  return hayBloques(titulos) ? titulos : separarTutores(titulos.map(({ texto }) => ({ texto, bloque: '' })));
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
