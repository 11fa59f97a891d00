// Reads what words say of a class where they stand together above a group.
import type { Palabra } from './palabras';

/** How sure it is what a phrase says. What is said less surely counts only where nothing is said better. */
const [QUIZA, CASI] = [1, 2];
/** Where a cell holds nothing else. It also begins another class. */
export const SOLO = 3;
export const SEGURO = 4;

/** `clase` is a grade with its group. */
type Que = 'nivel' | 'grado' | 'grupo' | 'clase' | 'turno' | 'nada';

/**
 * In their order: words that one phrase has taken are gone for the next. Those of a grade are `hallado` there, and others
 * `dicho`. At ">" a cell may end, and a shift or a level stand.
 */
export const FRASES: [frase: string, dice: Que, seguro: number, ejemplo: string][] = [
  ['persona grupo? > (otra|turno)*', 'nada', SEGURO, 'ASESORA DEL GRUPO: LUZ DÍAZ'],
  ['(ordinal|numero) (parte|semana) (?!numero (?!letra))', 'nada', SEGURO, '1er PARCIAL'],
  ['(?<!grupo) numero letra (semana|sem (?!numero))', 'clase', QUIZA, '1A SEMANA'],
  ['(?<!ordinal|grupo) letra > (numero|cifra) > otra > (numero|cifra)', 'nada', SEGURO, 'H: 3 | M: 12'],
  ['ordinal (grado|sem)', 'grado', SEGURO, 'PRIMER GRADO'],
  ['grado > (ordinal|numero)', 'grado', SEGURO, 'GRADO: 1'],
  ['numero (grado|sem (?!> (ordinal|numero)))', 'grado', SEGURO, 'III SEMESTRE'],
  ['grupo > (ordinal|numero) > letra', 'clase', SEGURO, 'GRUPO: 1° A'],
  ['grupo otra? > codigo', 'clase', SEGURO, 'GRUPO TUTORADO: 101'],
  ['grupo > (letra+|numero|otra)', 'grupo', SEGURO, 'GRUPO: A'],
  ['grupo > cifra', 'grupo', SOLO, 'GRUPO 36'],
  ['otra+ grupo (?=fin)', 'grupo', SOLO, 'CAMBIARON DE GRUPO'],
  ['otra numero (?=dicho)', 'grado', QUIZA, 'MATE 1 GRUPO A'],
  ['ordinal > letra+', 'clase', SEGURO, '1° A'],
  ['(otra|parte|semana) numero letra', 'clase', QUIZA, 'AULA 1 A'],
  ['numero letra numero', 'clase', QUIZA, 'DEL 1 A 5 DE MAYO'],
  ['numero letra', 'clase', SEGURO, '1 A'],
  ['ordinal numero', 'clase', SEGURO, '1° 2'],
  ['(?<=hallado) (letra|codigo)', 'grupo', SEGURO, 'PRIMER GRADO A'],
  ['ordinal otra', 'grado', QUIZA, '2° CORTE'],
  ['otra ordinal', 'grado', QUIZA, 'MAYO 2°'],
  ['(ordinal fin?){2,}', 'nada', SEGURO, '1° | 2° | 3°'],
  ['ordinal', 'grado', SEGURO, 'GRUPO A DE 2°'],
  ['codigo', 'clase', SOLO, '101'],
  ['(?<=fin|^) numero fin letra (?=fin)', 'clase', SOLO, '1 | A'],
  ['(?<=fin|^)letra numero?(?=fin)', 'grupo', SOLO, 'A'],
  ['sem > numero', 'grado', CASI, 'SEM. 1'],
  ['turno', 'turno', SEGURO, 'VESPERTINO'],
  ['nivel', 'nivel', SEGURO, 'BACHILLERATO'],
];

const MODELOS = FRASES.map(([frase, dice, seguro]) => {
  const modelo = frase
    .replaceAll('>', '(fin|turno|nivel)*')
    .replace(/\((?!\?)/g, '(?:')
    .replace(/[a-z]+/g, String.raw`(?:\b$&;)`)
    .replaceAll(' ', '');
  return { modelo: new RegExp(modelo, 'g'), dice, seguro };
});

export interface Dicho {
  dice: Que;
  seguro: number;
  /** As it is written. */
  escrito: string;
}

/** Joins words as they are written, without the signs about them. */
const unir = (palabras: readonly Palabra[]): string =>
  palabras
    .map(({ escrita }) => escrita)
    .join('')
    .replace(/\s+/g, ' ')
    .replace(/^[\s,;:)–-]+|[\s,;:(–-]+$/g, '');

/** Gives what these words say, the surest first, and the other words beside it. */
export function leerFrases(palabras: readonly Palabra[]): { dichos: Dicho[]; otras: string } {
  const dichos: Dicho[] = [];
  const cuantas = (tipos: string) => tipos.split(';').length - 1;
  let tipos = palabras.map(({ tipo }) => `${tipo};`).join('');
  for (const { modelo, dice, seguro } of MODELOS)
    tipos = tipos.replace(modelo, (tomados: string, lugar: number) => {
      const desde = cuantas(tipos.slice(0, lugar));
      dichos.push({ dice, seguro, escrito: unir(palabras.slice(desde, desde + cuantas(tomados))) });
      return tomados.replace(/[a-z]+/g, dice === 'grado' ? 'hallado' : 'dicho');
    });
  const hayGrado = dichos.some(({ dice, seguro }) => (dice === 'grado' || dice === 'clase') && seguro > QUIZA);
  const quedan = tipos.split(';');
  return {
    dichos: dichos
      .filter(({ dice, seguro }) => dice !== 'nada' && (seguro > QUIZA || !hayGrado))
      .sort((uno, otro) => otro.seguro - uno.seguro),
    otras: unir(palabras.filter((_, lugar) => /^(otra|letra)$/.test(quedan[lugar] ?? ''))),
  };
}
