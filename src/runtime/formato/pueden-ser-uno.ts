// Tells whether two written persons may be one. Forms, lists and first accesses name the same people again and again, each in
// its own way, and whoever is taken for somebody else reads that family's letters.
import { normalizarTextoBusqueda } from './busqueda';
import { esCurp, leerCurp } from './curp';
import { leerTelefono } from './telefono';

/** Somebody as a form, a list or the school's records name them. What is empty says nothing. */
export interface PersonaEscrita {
  nombre: string;
  curp?: string;
  email?: string;
  telefono?: string;
}

/** Tells whether two words are the same but for one letter at most: a wrong one, one too many, or two that changed places. */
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
const abrevia = (corta: string, larga: string): boolean =>
  /^(.|[^aeiou]{1,3}[aeiou]?)$/.test(corta) && new RegExp(`^${[...corta].join('.*')}`).test(larga);

const enPalabras = (nombre: string): string[] =>
  nombre.split(/[^\p{L}]+/u).filter((palabra) => palabra && !/^(de|del|la|las|los|y)$/.test(palabra));

/** Leaves out the husband's surname: "Elena Núñez de Ríos" is Elena Núñez. */
const sinApellidoDeCasada = (nombre: string): string => nombre.replace(/^(\S+ \S.*?)( vda\.?)? de \S+$/, '$1');

/** Leaves out the first name that many have and few are called by. */
const sinMariaNiJose = (nombre: string): string => nombre.replace(/^(maria|ma?\.?|jose|j\.?) /, '');

/** Tells whether they have the same e-mail, or where one of them has none, the same telephone. */
function compartenContacto(una: PersonaEscrita, otra: PersonaEscrita): boolean {
  if (una.email && otra.email) return normalizarTextoBusqueda(una.email) === normalizarTextoBusqueda(otra.email);
  return !una.telefono || !otra.telefono || leerTelefono(una.telefono) === leerTelefono(otra.telefono);
}

type Comparacion = (una: string, otra: string) => boolean;

/** Tells whether a name has all words of a shorter one, and begins as it does. Where none is shorter, their order is free. */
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
    (largas.length === deSoltera.length + 1 && tiene(largas, deSoltera, esLaMisma))
  );
}

/**
 * Tells whether nothing speaks against two written persons being one. Other words in the name, or another whole CURP, are
 * another person. A name may be shortened, misspelt, or in the order of a list; who has none yet can be anybody.
 */
export function puedenSerUno(una: PersonaEscrita, otra: PersonaEscrita): boolean {
  const [suya = '', ajena = ''] = [una, otra].map(({ curp = '' }) => leerCurp(curp)).filter(esCurp);
  if (ajena && !difierenEnUnaLetra(suya, ajena)) return false;

  const [nombre, otro] = [normalizarTextoBusqueda(una.nombre), normalizarTextoBusqueda(otra.nombre)];
  if (!enPalabras(nombre).length || !enPalabras(otro).length) return true;
  const puedeHaberErratas = ajena !== '' || compartenContacto(una, otra);
  const esLaMisma: Comparacion = (a, b) =>
    comoSuena(a) === comoSuena(b) || abrevia(a, b) || abrevia(b, a) || (puedeHaberErratas && difierenEnUnaLetra(a, b));
  return esFormaDe(nombre, otro, esLaMisma) || esFormaDe(otro, nombre, esLaMisma);
}
