// Cuts the lines above the groups of a list into words, and tells what kind of word each is.
import { normalizarTextoBusqueda } from '../../../../runtime/formato/busqueda';
import { PERSONAL } from '../lectura/filas';

/** Words of each kind, without accents. A word is of the first kind that has it, and else `otra`. */
const TIPOS = {
  nada: 'del?|la|el|y|no|num|nivel|turno|lista|relacion|asistencia|alumnos?',
  persona: `${PERSONAL}|directora?`,
  grado: 'gr?a?do|semestre|cuatrimestre|ano|sem:',
  sem: 'sem',
  parte: 'parcial|(bi|tri)mestre|periodo|momento|bloque|modulo|examen',
  semana: 'semanas?|evaluacion|unidad',
  grupo: 'grupo|gpo|secc(ion)?',
  turno: 't\\W*[mvn]\\W*|matutin[oa]|vespertin[oa]|nocturn[oa]|mixto',
  nivel: 'sec(undaria)?|bach(illerato)?|prepa(ratoria)?',
  ordinal: '\\d+ ?([°º]|ero?|[rdtmvn]?o)|(primer|segund|tercer|cuart|quint|sext|septim|octav|noven)o?s?',
  numero: '[1-6]|i{1,3}|i?v|vi',
  codigo: '[1-6][0-3]\\d|[1-6][12]\\d\\d|[1-6]-\\d\\d?',
  cifra: '\\d[\\d )-]*',
  letra: '[a-h][mv]?|unic[oa]|repetidores|rojo|azul|verde|amarillo|blanco|naranja|morado',
};

/** `fin` ends a cell. */
export type Tipo = keyof typeof TIPOS | 'otra' | 'fin';

export interface Palabra {
  /** As it is written, with the signs around it. */
  escrita: string;
  tipo: Tipo;
}

const MODELOS = Object.entries(TIPOS).map(([tipo, suyas]) => [tipo as Tipo, new RegExp(`^(${suyas}):?$`)] as const);

const FIN = String.raw`(?![\p{L}\d])`;

/** A word with the signs around it. Signs are part of "T.M.", "1°", "1-2" and "C.C.T."; "1A" is two words. */
const PALABRA = new RegExp(
  String.raw`[^\p{L}\d]*(?<una>${[
    String.raw`\d{2,3}\)?[ -]?\d{3,4}[ -]?\d\d[ -]?\d\d${FIN}`, // a telephone
    String.raw`t\W{0,2}[mvn]${FIN}`,
    String.raw`\d+(?:\s?[°º]|(?:ero?|[rdtmvn]?o)${FIN})`,
    String.raw`\d-\d\d?(?![-\d])`,
    String.raw`\d(?=[a-h][mv]?${FIN})`,
    String.raw`\p{L}\.(?=\s?\p{L}{3})`, // no group: "B. JUÁREZ"
    String.raw`(?:\p{L}\.){2,}`,
    String.raw`[\p{L}\d]+:?`,
  ].join('|')})[^\p{L}\d\s]*`,
  'giu',
);

/**
 * Learns what a school calls its groups: "DELTA" and "AMPR" are like letters there, and "5AMPR" like "501". Gives what
 * reads a row's words.
 */
export function aprenderPalabras(grupos: readonly string[]) {
  const propias = new Set(grupos.flatMap((uno) => normalizarTextoBusqueda(uno).split(/^\d|[^a-z\d]+\d?/)));
  const tipoDe = (una: string): Tipo => {
    const [tipo = 'otra'] = MODELOS.find(([, modelo]) => modelo.test(una)) ?? [];
    if (!propias.has(una.replace(/^\d/, '')) || (tipo !== 'otra' && !/^[iv]+$/.test(una))) return tipo;
    return /^\d/.test(una) ? 'codigo' : 'letra';
  };
  return (fila: readonly unknown[]): Palabra[] =>
    fila
      .map((celda) => String(celda ?? '').normalize())
      .filter((celda) => celda.trim())
      .flatMap((celda) => [
        ...[...celda.matchAll(PALABRA)].map(({ 0: escrita, groups }) => ({
          escrita,
          tipo: tipoDe(normalizarTextoBusqueda(groups?.una)),
        })),
        { escrita: ' ', tipo: 'fin' as const },
      ])
      .filter(({ tipo }) => tipo !== 'nada');
}
