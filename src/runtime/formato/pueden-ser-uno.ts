// Tells whether two written persons may be one. Forms, lists and first accesses name the same people again and again,
// each in its own way, and whoever is taken for somebody else reads that family's letters.
import { normalizarTextoBusqueda } from './busqueda';
import { esCurp, leerCurp } from './curp';
import { leerTelefono } from './telefono';

/** Somebody as a form, a list or the school's records name them. What is empty says nothing. */
export interface PersonaEscrita {
  nombre: string;
  /** Those of the name, where it is known which words they are. */
  apellidos?: string;
  curp?: string;
  email?: string;
  telefono?: string;
}

/** Tells whether two words differ in one letter at most: a wrong one, one too many, or two that changed places. */
export function difierenEnUnaLetra(una: string, otra: string): boolean {
  let iguales = 0;
  while (una[iguales] && una[iguales] === otra[iguales]) iguales++;
  const [a, b] = [una.slice(iguales), otra.slice(iguales)];
  const cambiadas = `${b[1] ?? ''}${b[0] ?? ''}${b.slice(2)}`;
  return [b, b.slice(1)].includes(a.slice(1)) || a === b.slice(1) || a === cambiadas;
}

/** Writes a word as it sounds: "González" and "Gonzales" are one surname, "Martha" and "Marta" one name. */
const comoSuena = (palabra: string): string =>
  palabra
    .replace(/ph/g, 'f')
    .replace(/h/g, '')
    .replace(/z|c(?=[eiy])/g, 's')
    .replace(/x|g(?=[eiy])/g, 'j')
    .replace(/k|qu(?=[ei])/g, 'c')
    .replace(/v/g, 'b')
    .replace(/y/g, 'i')
    .replace(/(.)\1/g, '$1');

/** Tells whether a word stands for another, as "Ma." for "María", "Gpe." for "Guadalupe" or an initial. */
export const abrevia = (corta: string, larga: string): boolean =>
  /^(\w|[^\Waeiou]{1,3}[aeiou]?)$/.test(corta) && new RegExp(`^${[...corta].join('.*')}`).test(larga);

const enPalabras = (nombre: string): string[] =>
  nombre.split(/[^\p{L}]+/u).filter((palabra) => palabra && !/^(de|del|la|las|los|y)$/.test(palabra));

/** Leaves out the husband's surname: "Elena Núñez de Ríos" is Elena Núñez. */
const sinApellidoDeCasada = (nombre: string): string => nombre.replace(/^(\S+ \S.*?)( vda\.?)? de \S+$/, '$1');

/** Leaves out the first name that many have and few are called by. */
const sinMariaNiJose = (nombre: string): string => nombre.replace(/^(maria|ma?\.?|jose|j\.?) /, '');

const tienenElMismoCorreo = (una: PersonaEscrita, otra: PersonaEscrita): boolean =>
  normalizarTextoBusqueda(una.email ?? '') === normalizarTextoBusqueda(otra.email ?? '');

const tienenElMismoTelefono = (una: PersonaEscrita, otra: PersonaEscrita): boolean =>
  leerTelefono(una.telefono) === leerTelefono(otra.telefono);

/** Tells whether they have the same e-mail, or where one of them has none, the same telephone. */
function puedenCompartirContacto(una: PersonaEscrita, otra: PersonaEscrita): boolean {
  if (una.email && otra.email) return tienenElMismoCorreo(una, otra);
  return !una.telefono || !otra.telefono || tienenElMismoTelefono(una, otra);
}

/** Tells whether two whole CURPs are one. Where somebody has none, nobody knows. */
function tienenLaMismaCurp(una: PersonaEscrita, otra: PersonaEscrita): boolean | undefined {
  const [suya = '', ajena] = [una, otra].map(({ curp = '' }) => leerCurp(curp)).filter(esCurp);
  return ajena === undefined ? undefined : difierenEnUnaLetra(suya, ajena);
}

type Comparacion = (una: string, otra: string) => boolean;

const esLaMismaPalabra: Comparacion = (una, otra) =>
  comoSuena(una) === comoSuena(otra) || abrevia(una, otra) || abrevia(otra, una);

const esLaMismaConErratas: Comparacion = (una, otra) => esLaMismaPalabra(una, otra) || difierenEnUnaLetra(una, otra);

/** Tells whether a name has all words of a shorter one, and begins as it does. Of names as long the order is free. */
function tiene(largas: string[], cortas: string[], esLaMisma: Comparacion): boolean {
  const quedan = [...largas];
  const empiezanIgual = largas.length === cortas.length || esLaMisma(largas[0] ?? '', cortas[0] ?? '');
  return (
    empiezanIgual &&
    cortas.every((corta) => {
      const lugar = quedan.findIndex((larga) => esLaMisma(larga, corta));
      return lugar >= 0 && quedan.splice(lugar, 1);
    })
  );
}

/** Tells whether a name may be a shorter way to write another one. */
function esFormaDe(largo: string, corto: string, esLaMisma: Comparacion): boolean {
  const [largas, cortas, deSoltera] = [enPalabras(largo), enPalabras(corto), enPalabras(sinApellidoDeCasada(corto))];
  return (
    tiene(largas, cortas, esLaMisma) ||
    tiene(enPalabras(sinMariaNiJose(largo)), cortas, esLaMisma) ||
    // The husband's surname stands in the place of her mother's.
    (largas.length === deSoltera.length + 1 && tiene(largas, deSoltera, esLaMisma)) ||
    // "Ana Laura" is called Laura.
    (largas.length > 3 && largas.length === cortas.length + 1 && tiene(largas.slice(1), cortas, esLaMisma))
  );
}

/**
 * Tells whether two written persons have one name and, as far as both are known, one CURP. A name may be shortened,
 * misspelt, or in the order of a list; who has none yet can be anybody.
 */
export function seLlamanIgual(una: PersonaEscrita, otra: PersonaEscrita): boolean {
  const mismaCurp = tienenLaMismaCurp(una, otra);
  if (mismaCurp === false) return false;
  const [nombre, otro] = [normalizarTextoBusqueda(una.nombre), normalizarTextoBusqueda(otra.nombre)];
  if (!enPalabras(nombre).length || !enPalabras(otro).length) return true;
  const esLaMisma = mismaCurp || puedenCompartirContacto(una, otra) ? esLaMismaConErratas : esLaMismaPalabra;
  return esFormaDe(nombre, otro, esLaMisma) || esFormaDe(otro, nombre, esLaMisma);
}

const palabrasDe = (escrito: string): string[] => enPalabras(normalizarTextoBusqueda(escrito));

/** Tells whether a name has this surname, perhaps misspelt. */
export function llevaElApellido(nombre: string, apellido: string): boolean {
  const [suyas, buscadas] = [palabrasDe(nombre), palabrasDe(apellido)];
  return buscadas.length > 0 && buscadas.every((una) => suyas.some((otra) => esLaMismaConErratas(una, otra)));
}

/** Tells whether a name has two surnames, as far as is known: with one alone "María" may be the second given name. */
const tieneDosApellidos = ({ nombre, apellidos = nombre }: PersonaEscrita): boolean =>
  palabrasDe(nombre).length > 2 && palabrasDe(apellidos).length > 1;

/** Tells whether two names, surnames last, are the same but for one of two surnames. */
function difierenEnUnApellido(una: PersonaEscrita, otra: PersonaEscrita): boolean {
  const [palabras, otras] = [palabrasDe(una.nombre), palabrasDe(otra.nombre)];
  if (palabras.length !== otras.length || ![una, otra].every(tieneDosApellidos)) return false;
  const distintas = palabras.flatMap((palabra, lugar) => (esLaMismaPalabra(palabra, otras[lugar] ?? '') ? [] : lugar));
  return distintas.length === 1 && distintas.every((lugar) => lugar >= palabras.length - 2);
}

/**
 * Tells whether nothing speaks against two written persons being one. Who keeps CURP, e-mail or telephone may have
 * corrected a surname. Any other word in the name, or another whole CURP, is another person: an aunt, or the
 * grandmother.
 */
export function puedenSerUno(una: PersonaEscrita, otra: PersonaEscrita): boolean {
  if (seLlamanIgual(una, otra)) return true;
  const mismaCurp = tienenLaMismaCurp(una, otra);
  const conservaAlgo =
    mismaCurp ?? ((una.email && tienenElMismoCorreo(una, otra)) || (una.telefono && tienenElMismoTelefono(una, otra)));
  return Boolean(conservaAlgo) && difierenEnUnApellido(una, otra);
}
