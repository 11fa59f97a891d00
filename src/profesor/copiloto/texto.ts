// How the copilot marks what it writes.
import { leerEnlace } from '../../assistant/comun/enlaces';
import { leerTrozos, type Regla, type Trozo } from '../../assistant/comun/trozos';

const MARCA = (cuantos: number) => `(?<!\\*)\\*{${cuantos}}(?!\\*)(?!(?<=[\\p{L}\\d]\\*{${cuantos}})[\\p{L}\\d])`;

/** An asterisk between letters or digits, or before a blank, is one: "0.4*Examen + 0.6 * Tareas". */
const entreAsteriscos = (cuantos: number) =>
  new RegExp(`${MARCA(cuantos)}(?!\\s)([^*]+)(?<!\\s)${MARCA(cuantos)}`, 'gu');

const celdasDe = (fila: string) =>
  fila
    .trim()
    .slice(1, -1)
    .split('|')
    .map((celda) => celda.trim());

/** Parts the headings from the rest; a record may have "---" in a cell too. */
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
