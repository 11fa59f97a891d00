// Finds out which class the lines between two students name.
import { palabrasDe } from './clase-escrita';
import { type Dicho, leerFrases, SEGURO, SOLO } from './frases';
import { aprenderPalabras } from './palabras';

/** What a line says, or all lines above a group. */
export interface Dicha {
  nivel?: Dicho | undefined;
  grado?: Dicho | undefined;
  grupo?: Dicho | undefined;
  turno?: Dicho | undefined;
  /** Words beside it that may tell it from another class: "BIS". */
  otras?: string;
}

const PARTES_DICHAS = ['nivel', 'grado', 'grupo', 'turno'] as const;

export const nombrar = (dicha: Dicha): string =>
  PARTES_DICHAS.flatMap((parte) => dicha[parte]?.escrito ?? []).join(' ');

/** Gives the surest one, and of several the first. */
const elMasSeguro = (dichos: readonly (Dicho | undefined)[]): Dicho | undefined =>
  dichos.reduce((uno, otro) => (otro && otro.seguro > (uno?.seguro ?? 0) ? otro : uno), undefined);

/** Gives a line's shift or level, if it names one alone. */
function elUnico(dichos: readonly Dicho[]): Dicho | undefined {
  const [palabra, otra] = new Set(dichos.flatMap(({ escrito }) => palabrasDe(escrito)));
  return palabra && !otra ? dichos[0] : undefined;
}

/** Joins all that are as sure as the first one. Where they differ, the office is asked. */
function juntarIguales(dichos: readonly Dicho[]): Dicho | undefined {
  const [primero] = dichos;
  const escritos = dichos.filter(({ seguro }) => seguro === primero?.seguro).map(({ escrito }) => escrito);
  return primero && { ...primero, escrito: [...new Set(escritos)].join(' ') };
}

/** Learns what a school calls its groups. Gives what reads a line: a row, or some of its cells. */
export function aprenderLineas(grupos: readonly string[]) {
  const leerPalabras = aprenderPalabras(grupos);
  return (celdas: readonly unknown[]): Dicha => {
    const { dichos, otras } = leerFrases(leerPalabras(celdas));
    const de = (...partes: string[]) => dichos.filter(({ dice }) => partes.includes(dice));
    const grupo = juntarIguales(de('grupo', 'clase'));
    const turno = elUnico(de('turno'));
    const soloDiceNivel = !otras && dichos.every(({ dice }) => dice === 'nivel');
    return {
      grupo,
      grado: juntarIguales(de('grado').filter(({ seguro }) => grupo?.dice !== 'clase' || seguro > grupo.seguro)),
      turno: turno && !grupo ? { ...turno, escrito: palabrasDe(turno.escrito).join(' ') } : turno,
      nivel: grupo || soloDiceNivel ? elUnico(de('nivel')) : undefined,
      otras,
    };
  };
}

export type LeerLinea = ReturnType<typeof aprenderLineas>;

/** Tells whether a line says nothing but a class: "GRUPO A T.M.", but not "VIENE DEL GRUPO A". */
export const soloDiceClase = (linea: Dicha): boolean =>
  !linea.otras && PARTES_DICHAS.some((parte) => linea[parte]?.seguro === SEGURO);

/** Class of those below a head, and what lines without a group have said so far of all groups below them. */
export interface Cabeza {
  clase: Dicha;
  deTodos: Dicha;
}

const juntar = (dichas: readonly Dicha[]): Dicha => ({
  nivel: elMasSeguro(dichas.map(({ nivel }) => nivel)),
  grado: elMasSeguro(dichas.map(({ grado }) => grado)),
  turno: elMasSeguro(dichas.map(({ turno }) => turno)),
});

/**
 * Joins what stands between two students with what was said before. The last line with a group names the class; what it
 * doesn't say stands nearest above it, or below. Without grade and group the class above goes on.
 */
export function leerCabeza(lineas: readonly Dicha[], antes: Cabeza): Cabeza {
  const grupo = elMasSeguro(lineas.map((una) => una.grupo).reverse());
  const lugar = grupo ? lineas.findIndex((una) => una.grupo === grupo) : lineas.length;
  const sinGrupo = [...lineas.slice(0, lugar).reverse(), ...lineas.slice(lugar)].filter((una) => !una.grupo);
  const { grado, turno } = juntar(sinGrupo);
  const deTodos = juntar([...sinGrupo, antes.deTodos]);
  const deArriba = antes.clase.grupo ?? antes.clase.grado;
  const nueva = grupo ?? grado;
  if (!nueva || nueva.seguro < Math.min(deArriba?.seguro ?? 0, SOLO))
    return { deTodos, clase: { ...antes.clase, turno: turno ?? antes.clase.turno } };
  const suya = lineas[lugar] ?? {};
  return {
    deTodos,
    clase: { ...suya, ...juntar([suya, deTodos]), ...(grupo?.dice === 'clase' && { grado: suya.grado }) },
  };
}

/** Adds other words where classes would be called the same without them: "1° A" and "1° A BIS". */
export function distinguir(clases: readonly Dicha[]): Map<Dicha, Dicha> {
  const otrasDe = (nombre: string) =>
    new Set(clases.filter((una) => nombrar(una) === nombre).map(({ otras }) => otras));
  return new Map(
    clases.map((una) => {
      const { grupo, otras } = una;
      if (!grupo || !otras || otrasDe(nombrar(una)).size < 2) return [una, una];
      return [una, { ...una, grupo: { ...grupo, escrito: `${grupo.escrito} ${otras}` } }];
    }),
  );
}
