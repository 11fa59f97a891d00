// Parts a name as its CURP tells: the letters come from the first surname, the second one and the given name. Lists and
// forms have the parts in any order, and nothing else tells where "Montes de Oca" ends.
import { normalizarTextoBusqueda } from './busqueda';
import { esCurp, leerCurp } from './curp';

export interface NombreEnPartes {
  ApPaterno: string;
  ApMaterno: string;
  Nombre: string;
}

/** Writes a name as lists and forms have it, surnames first. */
export const apellidosPrimero = ({ ApPaterno, ApMaterno, Nombre }: NombreEnPartes): string =>
  [ApPaterno, ApMaterno, Nombre].filter(Boolean).join(' ');

const enPalabras = (escrito: string): string[] => escrito.split(/[\s,]+/).filter(Boolean);

const esParticula = (palabra = ''): boolean =>
  /^(da|das|de|del|der|di|die|dd|el|la|las|le|les|los|mac|mc|van|von|y)$/i.test(palabra);

/** Gives the word by which the registry goes: "Cruz" of "de la Cruz". */
function palabraDe(parte: string): string {
  const palabras = enPalabras(normalizarTextoBusqueda(parte));
  return palabras.find((una) => !esParticula(una)) ?? palabras[0] ?? '';
}

/** Leaves out a first name that the registry passes over where another one follows: "Ángel" of "José Ángel". */
const sinMariaNiJose = (nombre: string): string =>
  normalizarTextoBusqueda(nombre).replace(/^(maria|ma|m|jose|j)[.ª]*\s+(?=\S)/, '');

/** Tells whether a CURP has this letter. It writes X for Ñ, which many lists write as N, and for what is missing. */
const es = (enCurp = '', letra = ''): boolean => enCurp === letra || (enCurp === 'x' && !/[a-mo-z]/.test(letra));

/** Tells which letters of a CURP the parts of a name explain: the first four, then the three consonants. */
function letrasQueCoinciden({ ApPaterno, ApMaterno, Nombre }: NombreEnPartes, curp: string): boolean[] {
  const letras = normalizarTextoBusqueda(curp);
  const palabras = [palabraDe(ApPaterno), palabraDe(ApMaterno), palabraDe(sinMariaNiJose(Nombre))];
  const [paterno = '', materno = '', nombre = ''] = palabras;
  const vocal = /[aeiou]/.exec(paterno.slice(1))?.[0];
  return [
    es(letras[0], paterno[0]),
    letras[1] === 'x' || letras[1] === vocal, // X also where the four letters would be a rude word
    es(letras[2], materno[0]),
    es(letras[3], nombre[0]),
    ...palabras.map((palabra, lugar) => es(letras[13 + lugar], /[^aeiou\W]/.exec(palabra.slice(1))?.[0])),
  ];
}

const cuantas = (coinciden: boolean[]): number => coinciden.filter(Boolean).length;

/** Tells whether these are enough to be the same person's. One consonant may differ: schools misspell names. */
const bastan = (coinciden: boolean[]): boolean => coinciden.slice(0, 4).every(Boolean) && cuantas(coinciden) >= 6;

export const correspondeALaCurp = (partes: NombreEnPartes, curp: string): boolean =>
  bastan(letrasQueCoinciden(partes, leerCurp(curp)));

const tieneSentido = ({ ApPaterno, ApMaterno, Nombre }: NombreEnPartes): boolean =>
  Boolean(ApPaterno && Nombre) &&
  !esParticula(enPalabras(Nombre)[0]) &&
  ![ApPaterno, ApMaterno, Nombre].some((parte) => esParticula(enPalabras(parte).at(-1)));

const largoDeApellidos = ({ ApPaterno, ApMaterno }: NombreEnPartes): number =>
  enPalabras(`${ApPaterno} ${ApMaterno}`).filter((una) => !esParticula(una)).length;

/** Gives the ways to part a name with its surnames first, or last: those with short surnames before the others. */
function formasDePartir(palabras: string[], nombreAntes: boolean): NombreEnPartes[] {
  const formas: NombreEnPartes[] = [];
  for (let uno = 1; uno < palabras.length; uno++)
    for (let dos = uno; dos <= palabras.length; dos++) {
      const trozos = [palabras.slice(0, uno), palabras.slice(uno, dos), palabras.slice(dos)];
      const [a = '', b = '', c = ''] = trozos.map((trozo) => trozo.join(' '));
      formas.push(nombreAntes ? { Nombre: a, ApPaterno: b, ApMaterno: c } : { ApPaterno: a, ApMaterno: b, Nombre: c });
    }
  return formas.filter(tieneSentido).sort((una, otra) => largoDeApellidos(una) - largoDeApellidos(otra));
}

/** Letters by which a CURP that doesn't fit still parts a name: one or two may be mistyped. */
const MINIMO = 5;

/**
 * Parts a name in the way that fits its CURP best; `undefined` where it is somebody else's, or none. Where several ways
 * fit alike, the given name stands where the list has it.
 */
function partirPorCurp(nombre: string, escrita: string, nombreAntes = false): NombreEnPartes | undefined {
  const curp = leerCurp(escrita);
  if (!esCurp(curp)) return undefined;
  const pesar = (partes: NombreEnPartes) => {
    const coinciden = letrasQueCoinciden(partes, curp);
    return { partes, peso: cuantas(coinciden) + (bastan(coinciden) ? 1 : 0) };
  };
  const [mejor] = [nombreAntes, !nombreAntes]
    .flatMap((orden) => formasDePartir(enPalabras(nombre), orden))
    .map(pesar)
    .sort((una, otra) => otra.peso - una.peso);
  return mejor && mejor.peso >= MINIMO ? mejor.partes : undefined;
}

interface Escrito {
  nombre: string;
  curp: string;
  /** Parts in which a list or a record has the name. They count where they are the whole name. */
  partes?: Partial<NombreEnPartes>;
  /** The other names of the list begin with the given name. */
  nombreAntes?: boolean;
}

const comparable = (...partes: string[]): string => enPalabras(partes.join(' ')).join(' ').toUpperCase();

/** Tells whether a name is these parts, with the surnames first or last, and each part's words in their order. */
const esEscritoAsi = (nombre: string, { ApPaterno, ApMaterno, Nombre }: NombreEnPartes): boolean =>
  [comparable(ApPaterno, ApMaterno, Nombre), comparable(Nombre, ApPaterno, ApMaterno)].includes(comparable(nombre));

/** Parts a name: as it was written in parts, unless the CURP tells another way. */
export function partirNombre({ nombre, curp, partes, nombreAntes }: Escrito): NombreEnPartes | undefined {
  const segunCurp = partirPorCurp(nombre, curp, nombreAntes);
  const { ApPaterno = '', ApMaterno = '', Nombre = '' } = partes ?? {};
  const escritas = { ApPaterno, ApMaterno, Nombre };
  if (!Nombre || !esEscritoAsi(nombre, escritas)) return segunCurp;
  const laCurpDiceOtra = segunCurp && correspondeALaCurp(segunCurp, curp) && !correspondeALaCurp(escritas, curp);
  return laCurpDiceOtra ? segunCurp : escritas;
}

/** Tells whether some word of a name begins with each initial that a CURP has, which rules out most other names. */
function tieneSusIniciales(nombre: string, curp: string): boolean {
  const letras = normalizarTextoBusqueda(curp);
  const palabras = enPalabras(normalizarTextoBusqueda(nombre));
  return [0, 2, 3].every((lugar) => letras[lugar] === 'x' || palabras.some(([inicial]) => inicial === letras[lugar]));
}

/** Tells whether a name, with its parts in whatever order, may be that of a CURP. */
export function esDeLaCurp(nombre: string, curp: string): boolean {
  if (!tieneSusIniciales(nombre, curp)) return false;
  const partes = partirPorCurp(nombre, curp);
  return partes !== undefined && correspondeALaCurp(partes, curp);
}
