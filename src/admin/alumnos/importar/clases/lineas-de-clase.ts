// Finds the lines that speak of a class, above the groups of a sheet. What they mean is for `clase-escrita` to read.
import { esCurp, leerCurp } from '../../../../runtime/formato/curp';
import type { AlumnoDeLista, Clase } from '../../../comun/datos/importacion';
import { PERSONAL } from '../lectura/filas';
import type { Celdas } from '../lectura/titulos';
import { esNivel, esTurno, palabrasDe } from './clase-escrita';
import type { Pista } from './pistas';

/** Signs of a class. In "SEC. 3 B. JUÁREZ" there is none. */
const SIGNOS = [
  /\b(grado|gdo|grupo|gpo|secci[oó]n)\b/i,
  /\b\d(\s?[°ºª]|(ero?|[rdtmvn]?o)\b)|\b(primer|segund|tercer|cuart|quint|sext)[oa]?s?\b/i, // "1°", "2do", "TERCERO"
  /\bsem(estre)?\W+([1-6]|[iv]+)\b|\b([1-6]|[iv]+) sem(estre)?\b/i, // "SEM. 3", "IV SEMESTRE"
  /^\W*([1-6]|i+)\W*[a-h][mv]?\b|\b[1-6]\W*[a-h][mv]?\W*$|^\W*[1-6]0\d [a-z]/i, // "1 A", "101 LUZ DÍAZ"
];
const NO_ES_CLASE = /\b(total|trimestre|per[ií]odo|ingreso)\b|\bde \w+ del? 20\d\d/i;

/** Classes that are known as such where nothing else stands beside: "A", "101", "1-2", "BACHILLERATO", "ROJO", "REPETIDORES". */
const CLASE_SOLA =
  /^\W*([a-h]|[1-6][0-3]\d|[1-6][12]\d\d|[1-6]-\d\d?|secundaria|bachillerato|preparatoria|rojo|azul|verde|amarillo|blanco|naranja|morado|repetidores)\W*$/i;

/** What parts a class from the rest of its line. */
const ENTRE_PARTES = new RegExp(
  [
    String.raw`[,;|()]|\s{3,}|\s[-–]\s`,
    String.raw`(?:ciclo )?(?:escolar )?\b20\d\d\s?[-–/]\s?\d+`, // "CICLO ESCOLAR 2026-2027"
    String.raw`\b\d+ alumnos\b`,
    String.raw`\bsem(?:ana)?\W*\d.*\bsem(?:ana)?\W*\d+`, // the weeks' headings: "SEM 1   SEM 2"
    String.raw`(?:\S+(?:er|o|[°º])\.? )?\b(?:parcial|trimestre)\b(?::? \d(?!\S))?`, // "1er PARCIAL", "TRIMESTRE: 2"
    String.raw`\baula:? \S+`,
    String.raw`\b(?:${PERSONAL}|a cargo)\b(?:\(a\))?(?: del? grupo)?[.:]*`, // "ASESORA DEL GRUPO:"
  ].join('|'),
  'i',
);

/** A numbered group that stands before its grade: "GRUPO 2 SEMESTRE 1". Of two numbers the last one is read as the group. */
const GRUPO_Y_GRADO = /(\bg(?:ru)?po\W+\d+) (.*(?:gra?do|sem|[°º]).*)/i;

function hablaDeClase(parte: string): boolean {
  const palabras = palabrasDe(parte);
  const loDice = SIGNOS.some((signo) => signo.test(parte)) || palabras.every(esTurno);
  return palabras.length > 0 && loDice && !NO_ES_CLASE.test(parte);
}

/** What lines say of the class of those below. A level and a shift hold for several groups. */
type Dicha = Partial<Clase & { nivel: string }>;

const nombrar = ({ nivel, Id_Grado, Id_Grupo, idTurno }: Dicha): string =>
  [nivel, Id_Grado, Id_Grupo, idTurno].filter(Boolean).join(' ');

/** Gives what a row says of a class, as it is written. */
function leerLinea(fila: readonly unknown[]): Dicha {
  const celdas = fila.filter(Boolean).join('   ').normalize();
  const escrito = celdas.replace(/(:|^grado|^semestre|\bgrupo)\s+/gi, '$1 ');
  const partes = escrito.split(ENTRE_PARTES).map((parte) => parte.trim());
  const suyas = partes.filter((parte) => parte.length < 5 || hablaDeClase(parte) || CLASE_SOLA.test(parte));
  const clase = suyas.join(' ').replace(/\s+/g, ' ').trim().replace(GRUPO_Y_GRADO, '$2 $1');
  const palabras = palabrasDe(clase).filter((palabra) => !esTurno(palabra));
  if (palabras.length && (hablaDeClase(clase) || (CLASE_SOLA.test(clase) && !NO_ES_CLASE.test(escrito)))) {
    if (palabras.every(esNivel)) return { nivel: clase };
    const esGrado = /^([1-6]|[iv]+)$/.test(palabras.filter((una) => !esNivel(una)).join()) && !/g(ru)?po/i.test(clase);
    return { [esGrado ? 'Id_Grado' : 'Id_Grupo']: clase };
  }
  const [idTurno, otro] = new Set(palabrasDe(escrito).filter(esTurno));
  return idTurno && !otro ? { idTurno } : {};
}

/** Tells whether the next cell says something of the whole list: "SEMESTRE:", "PROFESOR:". */
const esRotulo = (celda: unknown): boolean => String(celda).trim().endsWith(':');

/**
 * Tells a student from a line in the students' columns: by his CURP or control number, or by a name before which nothing
 * speaks of a class, in a row without labels. Behind a number, such as his place in the list, the class is his own.
 */
function esAlguien(alumno: AlumnoDeLista, fila: Celdas[number]): boolean {
  const { Nro_de_Control = '', Nombre_Completo = '', curp = '', Id_Grupo } = alumno;
  const celdas = fila.map(String);
  const hastaElNombre = celdas.slice(0, celdas.findIndex((celda) => celda.includes(Nombre_Completo)) + 1);
  const tieneNumero = hastaElNombre.some((celda) => /^\S*\d$/.test(celda));
  const esLinea = celdas.some(esRotulo) || (!Id_Grupo && !tieneNumero && hastaElNombre.some(hablaDeClase));
  const tieneMatricula = /^\S*\d{5}\S*$/.test(Nro_de_Control); // a school year has four digits in a row
  return esCurp(leerCurp(curp)) || tieneMatricula || (/^\D+ \D+$/.test(Nombre_Completo) && !esLinea);
}

/** Tells whether a line says by itself which class it is: "GRUPO A", "1° A LUZ DÍAZ", but not "GRUPO DE DANZA". */
export const esClara = (linea: string): boolean =>
  /^[1-6] [a-h]\b/.test(palabrasDe(linea).join(' ')) ||
  palabrasDe(linea).every((una) => /^(\w|[1-6]\d\d+|[iv]+|unica)$/.test(una) || esTurno(una) || esNivel(una));

const conClase = ([alumno, { nivel, Id_Grado, Id_Grupo = '', idTurno = '' }]: [AlumnoDeLista, Dicha]) => ({
  ...alumno,
  Id_Grado: [nivel, alumno.Id_Grado || Id_Grado].filter(Boolean).join(' '),
  Id_Grupo,
  idTurno: alumno.idTurno || idTurno,
});

/**
 * Gives students what the lines above them say of their class, as if it stood in their own rows. Of one group alone
 * they may name last year's: then they are a clue.
 */
export function conLaClaseDeArriba(filas: Celdas, alumnos: AlumnoDeLista[], titulos = ''): [AlumnoDeLista[], Pista[]] {
  const porFila = new Map(alumnos.map((uno) => [uno._fila, uno]));
  const deArriba: [AlumnoDeLista, Dicha][] = [];
  let dicha: Dicha = {};
  let esDeOtros = false;
  for (const [lugar, fila] of filas.entries()) {
    const alumno = porFila.get(lugar + 1);
    const esLinea = fila.join() !== titulos && !(alumno && esAlguien(alumno, fila));
    const linea = esLinea ? leerLinea(fila) : {};
    if (nombrar(linea)) {
      const empiezaOtro: boolean = esDeOtros && Boolean(linea.Id_Grado || linea.Id_Grupo);
      dicha = { ...dicha, ...(empiezaOtro && { Id_Grupo: '' }), ...linea };
      esDeOtros &&= !empiezaOtro;
    } else if (alumno && !(esLinea && fila.some(esRotulo))) {
      deArriba.push([alumno, dicha]);
      esDeOtros = true;
    }
  }
  const grupos = new Set(deArriba.map(([, { Id_Grado = '', Id_Grupo = '' }]) => Id_Grado + Id_Grupo));
  if (grupos.size > 1 && !alumnos.some(({ Id_Grupo }) => Id_Grupo)) return [deArriba.map(conClase), []];
  const dice = new Map(deArriba.map(([{ _fila }, suya]) => [_fila, nombrar(suya)]));
  const titulo = [...new Set(dice.values())].filter(Boolean).slice(0, 2).join(' / ');
  return [deArriba.map(([alumno]) => alumno), titulo ? [{ titulo, lugar: 'arriba', dice }] : []];
}
