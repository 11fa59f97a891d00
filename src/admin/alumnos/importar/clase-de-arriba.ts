import { esCurp, leerCurp } from '../../../runtime/formato/curp';
import type { AlumnoDeLista, Clase } from '../../comun/datos/importacion';
import { ORDINALES } from './clase-escrita';
import { normalizarEncabezado } from './encabezados';
import type { Pista } from './pistas';
import type { Celdas } from './titulos';

const GRADO = String.raw`\d(?:er|ro|do|to)?|(?:${ORDINALES.join('|')})o?`;
const TURNO = 'matutino|vespertino|nocturno|mixto|t(?:urno)? ?[mvn]';
const NIVEL = 'secundaria|bachillerato|preparatoria|semestre';

/** Nothing but the shift follows: in "Sec. 3 A. Méndez" there is no class. */
const AL_FINAL = `(?=$| turno| (?:${TURNO}))`;

const como = (escrito: string) => new RegExp(String.raw`\b(?:${escrito})\b`);

/** What lines say of a class. A school with several levels has a first grade in each. */
type Dicha = Partial<Clase & { nivel: string }>;

/**
 * Ways to name a class in a line without signs, the plainest last: "sec tecnica 3 grado 1 grupo a", "tercer grado",
 * "lista del grupo 1a", "grupo 101". No group is called Y: "grupo y turno".
 */
const MANERAS = [
  `(?<Id_Grado>${GRADO}) ?(?<Id_Grupo>[a-xz])${AL_FINAL}`,
  `grupo (?<Id_Grado>${GRADO}) ?(?<Id_Grupo>[a-xz])`,
  `(?<Id_Grado>${GRADO}) grado`,
  `grado (?<Id_Grado>${GRADO})`,
  String.raw`^(?<Id_Grupo>\d{3})(?= (?:${TURNO})$|$)`,
  'grado (?<Id_Grupo>[a-xz])(?! cargo)',
  String.raw`grupo (?<Id_Grupo>[a-xz]|\d{1,3}(?! ?[a-xz]\b))(?! cargo)`,
  `(?<!(?:${TURNO}) .*)(?<idTurno>${TURNO})(?! .*(?:${TURNO}))`, // of two shifts it says neither
].map(como);

/** Tells a line that names a class or a part of it, perhaps by nothing else: "1 a matutino", "201", "bachillerato". */
const NOMBRA_CLASE = new RegExp(
  String.raw`\b(?:grado|grupo|turno)\b|^(?:lista .*)?(?:(?:${GRADO}) ?[a-z]|[1-9]\d\d)(?: (?:${TURNO}))?$|^(?:${NIVEL})$`,
);

const sinSignos = (escrito: string): string =>
  normalizarEncabezado(escrito)
    .replace(/\b(gdo|ano|semestre)\b/g, 'grado')
    .replace(/\b(grado y )?(grupo|gpo|seccion)\b/g, 'grupo')
    .replace(/(?<=\b(?:grupo|[1-6]) ?)([a-h])([mv])\b/g, '$1 t$2'); // "3AM" is 3 A in the morning

const nombraClase = (escrito: string): boolean => NOMBRA_CLASE.test(sinSignos(escrito));

/** Reads what a line above students says of their class. */
function leerLinea(fila: readonly unknown[]): Dicha {
  const escrito = sinSignos(fila.join(' '));
  if (!NOMBRA_CLASE.test(escrito)) return {};
  const nivel = normalizarEncabezado(fila.join(' ')).match(new RegExp(NIVEL, 'g'))?.join(' ');
  return Object.assign({}, ...MANERAS.map((manera) => manera.exec(escrito)?.groups), nivel && { nivel });
}

/** Tells a student from a line that stands in the students' columns. */
const esAlguien = ({ Nro_de_Control = '', Nombre_Completo = '', curp = '' }: AlumnoDeLista): boolean =>
  esCurp(leerCurp(curp)) ||
  (/^\S*\d\S*$/.test(Nro_de_Control) &&
    Nombre_Completo.includes(' ') &&
    ![Nro_de_Control, Nombre_Completo].some(nombraClase));

/** Adds to a student what the lines above him say. */
function conClase(alumno: AlumnoDeLista, { nivel, ...clase }: Dicha): AlumnoDeLista {
  const suyo = { ...alumno, ...clase };
  return nivel ? { ...suyo, Id_Grado: `${suyo.Id_Grado ?? ''} ${nivel}`.trim() } : suyo;
}

const nombrar = ({ Id_Grado, nivel, Id_Grupo, idTurno }: Dicha): string =>
  [Id_Grado, nivel, Id_Grupo, idTurno].filter(Boolean).join(' ');

/**
 * Gives students the class that the lines above them name, where a sheet has several groups below each other. Of one
 * group alone they may name last year's: then they are a clue.
 */
export function conLaClaseDeArriba(
  filas: Celdas,
  alumnos: AlumnoDeLista[],
  encabezado: readonly unknown[] = [],
): [AlumnoDeLista[], Pista[]] {
  const porFila = new Map(alumnos.map((uno) => [uno._fila, uno]));
  const lineas: string[] = [];
  const deArriba: [AlumnoDeLista, Dicha][] = [];
  let dicha: Dicha = {};
  for (const [lugar, fila] of filas.entries()) {
    const alumno = porFila.get(lugar + 1);
    const esOtraCosa = fila.join() === encabezado.join() || (alumno && esAlguien(alumno));
    const leida = esOtraCosa ? {} : leerLinea(fila);
    if (Object.keys(leida).length) {
      dicha = { ...dicha, ...(leida.Id_Grado && { Id_Grupo: '' }), ...leida };
      lineas.push(fila.filter(Boolean).join(' '));
    } else if (alumno) deArriba.push([alumno, dicha]);
  }
  const grupos = new Set(deArriba.map(([, suya]) => suya.Id_Grupo && nombrar(suya)));
  if (grupos.size > 1 && !alumnos.some(({ Id_Grupo }) => Id_Grupo))
    return [deArriba.map(([alumno, suya]) => conClase(alumno, suya)), []];
  const dice = new Map(deArriba.map(([{ _fila }, suya]) => [_fila, nombrar(suya)]));
  const sinTitulos = alumnos.filter(({ _fila, Nombre_Completo, curp }) => dice.has(_fila) || Nombre_Completo || curp);
  return [sinTitulos, lineas.length ? [{ titulo: lineas.slice(0, 2).join(' / '), lugar: 'arriba', dice }] : []];
}
