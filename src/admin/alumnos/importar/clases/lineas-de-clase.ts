// Finds the lines that speak of a class, above the groups of a sheet. What they mean is for `clase-escrita` to read.
import { esCurp, leerCurp } from '../../../../runtime/formato/curp';
import type { AlumnoDeLista, Clase } from '../../../comun/datos/importacion';
import { type Columnas, NOMBRES } from '../lectura/columnas';
import { OTRA_COSA, PERSONAL } from '../lectura/filas';
import { type Celdas, lugaresDe, textoEn } from '../lectura/titulos';
import { esNivel, esTurno, palabrasDe } from './clase-escrita';
import type { Pista } from './pistas';

const EN_LETRA = /\b(?:primer|segund|tercer|cuart|quint|sext)[oa]?s?\b/i;
const ORDINAL = /\b\d(?:\s?[°ºª]|(?:ero?|[rdtmvn]?[oa])\b)/i; // "1°", "2do", "3a"

/** Signs of a class. In "SEC. 3 B. JUÁREZ" there is none, and "SEM 3" is a week. */
const SIGNOS = [
  ORDINAL,
  /\b(grado|gdo|grupo|gpo|secci[oó]n)\b/i,
  /\bsem(estre\W+|:\W*)([1-6]|[iv]+)\b|\b([1-6]|[iv]+) sem(estre)?\b/i, // "SEM: 3", "IV SEMESTRE"
  /^\W*([1-6]|i+)\W*[a-h][mv]?\b|\b[1-6]\W*[a-h][mv]?\W*$|^\W*[1-6]0\d [a-z]/i, // "1 A", "101 LUZ DÍAZ"
];

const COLOR = 'rojo|azul|verde|amarillo|blanco|naranja|morado';

/** Classes that are known as such where nothing else stands beside: "A", "101", "1-2", "BACHILLERATO", "ROJO", "REPETIDORES". */
const CLASE_SOLA = new RegExp(
  String.raw`^\W*([a-h]|[1-6][0-3]\d|[1-6][12]\d\d|[1-6]-\d\d?|secundaria|bachillerato|preparatoria|${COLOR}|repetidores)\W*$`,
  'i',
);

/** Cells or words that hold no more than a grade, a group, or its shift, too: "1", "A", "B T.M.". */
const PARTE_DE_CLASE = /^\W*\w\w?\W*(t\W?[mvn]\W*)?$/i;

const SU_NUMERO = String.raw`:? (?:\S*\d|[iv]+)(?![^\s,;)])`;
/** "1er" before "PARCIAL", but not the class in "GRUPO 1A SEMANA DEL 5". */
const EN_ORDEN = String.raw`(?<!po\W+)(?:${ORDINAL.source}\.?|${EN_LETRA.source}|\b[iv]+)`;

/** What parts a class from the rest of its line. */
const ENTRE_PARTES = new RegExp(
  [
    String.raw`[,;|()]|\s{3,}|\s[-–]\s`,
    String.raw`(?:ciclo )?(?:escolar )?\b20\d\d\s?[-–/]\s?\d+|(?:(?:\ba )?\S+ de )?\p{L}{4,} del? 20\d\d`, // "A 1° DE MAYO DE 2026"
    String.raw`\b\d+ alumnos\b|\b[hm]:? \d+\b`,
    `${EN_ORDEN} ${OTRA_COSA}(?!${SU_NUMERO})|${OTRA_COSA}(?:${SU_NUMERO})?`, // "1er PARCIAL", "TRIMESTRE: II"
    String.raw`(?<!\p{L})(?!gr|gdo|gpo|sem|sec|turno|nivel|bach|prep|cuat|año)\p{L}{3,}(?::(?:${SU_NUMERO})?| [iv]+(?!\S))`, // "MATERIA:", "HISTORIA II"
    String.raw`\b(?:${PERSONAL}|a cargo)\b(?!í)(?:\(a\))?(?: del? grupo)?[.:]*`, // "ASESORA DEL GRUPO:"
  ].join('|'),
  'iu',
);

/** Cells that belong to the next one: "SEMESTRE", "PROFESOR:", and "SEM. 1" before "GPO. A", but not the last of several weeks. */
const ANTES_DE_SU_VALOR = new RegExp(
  String.raw`(:|(?:^| {3})(?:(?<!sem \d.*)sem\W+\w+(?= +g(?:ru)?po)|grado|semestre|grupo|[hm]|${OTRA_COSA}))\s+`,
  'gi',
);

/** A numbered group that stands before its grade: "GRUPO 2 SEMESTRE 1". Of two numbers the last one is read as the group. */
const GRUPO_Y_GRADO = /(\bg(?:ru)?po\W+\d+\S*) (.*(?:gra?do|sem|[°º]).*)/i;

const tieneSigno = (texto: string): boolean => SIGNOS.some((signo) => signo.test(texto));

/** Tells whether a text names a class. Whoever is called "TERCERO GIL ANA" names none. */
function hablaDeClase(parte: string): boolean {
  const palabras = palabrasDe(parte);
  const loDice = tieneSigno(parte) || (EN_LETRA.test(parte) && esClara(parte));
  return palabras.length > 0 && (loDice || palabras.every(esTurno));
}

/** What lines say of the class of those below. A level and a shift hold for several groups. */
type Dicha = Partial<Clase & { nivel: string }>;

const nombrar = ({ nivel, Id_Grado, Id_Grupo, idTurno }: Dicha): string =>
  [nivel, Id_Grado, Id_Grupo, idTurno].filter(Boolean).join(' ');

const UN_GRADO = /^([1-6]|[iv]+)$/;

/**
 * Adds what a line says to what those above it have said of the same group. "GRADO 3 LUZ DÍAZ" holds the grade for "GRUPO D"
 * below: without it the group would get that of the one before.
 */
function sumar({ Id_Grupo: deArriba = '', ...dicha }: Dicha, linea: Dicha): Dicha {
  const palabras = palabrasDe(linea.Id_Grupo ?? '').filter((palabra) => !esTurno(palabra));
  const faltaElGrado = /^(?!\d{3})\w+$/.test(palabras.join(' '));
  const loTiene = palabrasDe(deArriba).some((palabra) => UN_GRADO.test(palabra));
  return { ...dicha, Id_Grupo: deArriba, ...(faltaElGrado && loTiene && { Id_Grado: deArriba }), ...linea };
}

/** Gives what a row says of a class, as it is written. */
function leerLinea(fila: readonly unknown[]): Dicha {
  const celdas = fila.filter(Boolean).join('   ').normalize();
  const escrito = celdas.replace(ANTES_DE_SU_VALOR, '$1 ');
  const partes = escrito.split(ENTRE_PARTES).map((parte) => parte.trim());
  if (partes.filter((parte) => ORDINAL.test(parte)).length > 2) return {}; // partial grades: "1°", "2°", "3°"
  const suyas = partes.filter((una) => PARTE_DE_CLASE.test(una) || hablaDeClase(una) || CLASE_SOLA.test(una));
  const clase = suyas.join(' ').replace(/\s+/g, ' ').trim().replace(GRUPO_Y_GRADO, '$2 $1');
  const palabras = palabrasDe(clase).filter((palabra) => !esTurno(palabra));
  if (palabras.length && (hablaDeClase(clase) || CLASE_SOLA.test(clase))) {
    if (palabras.every(esNivel)) return { nivel: clase };
    const esGrado = UN_GRADO.test(palabras.filter((una) => !esNivel(una)).join()) && !/g(ru)?po/i.test(clase);
    return { [esGrado ? 'Id_Grado' : 'Id_Grupo']: clase };
  }
  const [idTurno, otro] = new Set(palabrasDe(escrito).filter(esTurno));
  return idTurno && !otro ? { idTurno } : {};
}

/**
 * Gives what tells a student from a line in the students' columns: his CURP or control number, or a name that is no
 * class. Beside it nothing speaks of one either, unless it does beside most, or the row has his sex, his group or a number
 * before his name, such as his place in the list.
 */
function aprenderAlumnos(filas: Celdas, alumnos: readonly AlumnoDeLista[], columnas: Columnas) {
  const delNombre = columnas.filter(({ campo }) => NOMBRES.includes(campo)).map(({ lugar }) => lugar);
  const [primera, ultima] = [Math.min(...delNombre), Math.max(...delNombre)];
  const nombreEn = (fila: Celdas[number]) => fila.slice(primera, ultima + 1).join(' ');
  const laTienenTodos = (lugar: number) =>
    alumnos.filter(({ _fila }) => hablaDeClase(textoEn(filas[_fila - 1], lugar))).length > alumnos.length / 4;
  const detras = lugaresDe(filas).filter((lugar) => lugar > ultima && !laTienenTodos(lugar));
  const claseDetras = (fila: Celdas[number]): string => {
    const { Id_Grado = '', Id_Grupo = Id_Grado } = leerLinea(detras.map((lugar) => fila[lugar]));
    return esClara(Id_Grupo) ? Id_Grupo : '';
  };
  return (alumno: AlumnoDeLista, fila: Celdas[number]): boolean => {
    const { Nro_de_Control = '', Nombre_Completo = '', curp = '', Id_Grupo, Sexo } = alumno;
    if (esCurp(leerCurp(curp)) || /^\S*\d{5}\S*$/.test(Nro_de_Control)) return true; // a school year has four digits
    if (fila.slice(0, ultima + 1).some((celda) => /:\s*$/.test(String(celda)))) return false; // "PROFESOR:"
    const antes = fila.slice(0, primera).map(String);
    const [escrito = ''] = nombreEn(fila).split('('); // "PEÑA LUNA ANA (VIENE DEL GRUPO B)"
    const esNombre = /^\D+ \D+$/.test(Nombre_Completo) && !tieneSigno(escrito);
    if (Sexo || Id_Grupo || antes.some((celda) => /^\S*\d$/.test(celda)))
      return esNombre || !nombrar(leerLinea(fila.slice(0, ultima + 1)));
    // "ESPAÑOL" and "DIBUJO TÉCNICO II" are subjects, but "EVA" is a student if some number stands behind her name.
    if (/^\S+( [iv])?$| [iv]{2,}$/i.test(Nombre_Completo))
      return /\d/.test(fila.slice(ultima + 1).join()) && !nombrar(leerLinea(fila));
    return esNombre && ![...antes, escrito, claseDetras(fila)].some(hablaDeClase);
  };
}

const PALABRA_CLARA = new RegExp(String.raw`^(\w|[1-6]\d\d+|[iv]+|unica|${COLOR})$`);

/** Tells whether a line says by itself which class it is: "GRUPO A", "1° A LUZ DÍAZ", but not "GRUPO DE DANZA". */
export const esClara = (linea: string): boolean =>
  /^[1-6] [a-h]\b/.test(palabrasDe(linea).join(' ')) ||
  palabrasDe(linea).every((una) => PALABRA_CLARA.test(una) || esTurno(una) || esNivel(una));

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
export function conLaClaseDeArriba(
  filas: Celdas,
  alumnos: AlumnoDeLista[],
  columnas: Columnas,
  titulos = '',
): [AlumnoDeLista[], Pista[]] {
  const esAlguien = aprenderAlumnos(filas, alumnos, columnas);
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
      dicha = sumar({ ...dicha, ...(empiezaOtro && { Id_Grupo: '' }) }, linea);
      esDeOtros &&= !empiezaOtro;
    } else if (alumno && !esLinea) {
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
