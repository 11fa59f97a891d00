// Reads the marks in the copilot's texts: tables, bold, italics, links, lists.
import { leerEnlace } from '../../assistant/comun/enlaces';
import { leerTrozos, type Regla, type Trozo } from '../../assistant/comun/trozos';

const MARCA = (cuantos: number) => `(?<!\\*)\\*{${cuantos}}(?!\\*)(?!(?<=[\\p{L}\\d]\\*{${cuantos}})[\\p{L}\\d])`;

/** Finds text between asterisks. Those of a formula are no marks: "0.4*Examen + 0.6 * Tareas". */
const entreAsteriscos = (cuantos: number) =>
  new RegExp(`${MARCA(cuantos)}(?!\\s)([^*]+)(?<!\\s)${MARCA(cuantos)}`, 'gu');

const celdasDe = (fila: string) =>
  fila
    .trim()
    .slice(1, -1)
    .split('|')
    .map((celda) => celda.trim());

/** Tells whether a row only separates the headings. In other rows a single cell may also be "---". */
const esSeparador = (celdas: string[]) => celdas.every((celda) => /^[-:]*-[-:]*$/.test(celda));

const REGLAS: Regla[] = [
  {
    forma: /^[^\S\n]*\|.*\|[^\S\n]*$(?:\n[^\S\n]*\|.*\|[^\S\n]*$)*\n?/gm,
    hacer: ([tabla = ''], leer) => ({
      tipo: 'tabla',
      filas: tabla
        .trimEnd()
        .split('\n')
        .map(celdasDe)
        .filter((celdas) => !esSeparador(celdas))
        .map((celdas) => celdas.map(leer)),
    }),
  },
  {
    forma: entreAsteriscos(3),
    hacer: ([, dentro = ''], leer) => ({ tipo: 'negrita', dentro: [{ tipo: 'cursiva', dentro: leer(dentro) }] }),
  },
  { forma: entreAsteriscos(2), hacer: ([, dentro = ''], leer) => ({ tipo: 'negrita', dentro: leer(dentro) }) },
  { forma: entreAsteriscos(1), hacer: ([, dentro = ''], leer) => ({ tipo: 'cursiva', dentro: leer(dentro) }) },
  {
    forma: /\[([^\]]+)\]\(([^)]+)\)/g,
    hacer([, rotulo = '', direccion = ''], leer) {
      const enlace = leerEnlace(direccion);
      return enlace ? { tipo: 'enlace', enlace, dentro: leer(rotulo) } : rotulo;
    },
  },
  { forma: /\n- /g, hacer: () => '\n• ' },
];

export const leerTexto = (escrito: string): Trozo[] => leerTrozos(escrito, REGLAS);
