import { esCurp, leerCurp } from '../../../runtime/formato/curp';
import type { AlumnoDeLista } from '../../comun/datos/importacion';
import { ORDINALES } from './clase-escrita';
import { normalizarEncabezado } from './encabezados';
import type { ClaseElegida } from './revision';
import type { Celdas } from './titulos';

const GRADO = String.raw`\d(?:er|ro|do|to)?|(?:${ORDINALES.join('|')})o?`;
const TURNO = 'matutino|vespertino|nocturno|mixto';

const como = (escrito: string) => new RegExp(String.raw`\b(?:${escrito})\b`);

/**
 * Parts of a class in a line without signs, the plainest way to name them first: "sec tecnica 3 grado 1 grupo a",
 * "tercer grado", "lista del grupo 1a". No group is called Y: "grupo y turno".
 */
const PARTES: Record<keyof ClaseElegida, readonly RegExp[]> = {
  Id_Grado: [`grado (${GRADO})`, `(${GRADO}) grado`, `(${GRADO}) ?[a-xz]`].map(como),
  Id_Grupo: ['grupo ([a-xz])(?! cargo)', `(?:grado|${GRADO}) ?([a-xz])(?! cargo)`].map(como),
  idTurno: [como(`(${TURNO})`)],
};

/** Tells a line that names a class, perhaps by nothing else: "1 a matutino". */
const NOMBRA_CLASE = new RegExp(String.raw`\b(?:grado|grupo|turno)\b|^(?:${GRADO}) ?[a-z](?: (?:${TURNO}))?$`);

const sinSignos = (escrito: string): string =>
  normalizarEncabezado(escrito)
    .replace(/\b(gdo|semestre)\b/g, 'grado')
    .replace(/\b(grado y )?(grupo|gpo)\b/g, 'grupo');

const nombraClase = (escrito: string): boolean => NOMBRA_CLASE.test(sinSignos(escrito));

/** Reads what a line above students says of their class. */
function leerLinea(fila: readonly unknown[]): Partial<ClaseElegida> {
  const escrito = sinSignos(fila.join(' '));
  if (!NOMBRA_CLASE.test(escrito)) return {};
  const partes = Object.entries(PARTES).map(([parte, maneras]) => [
    parte,
    maneras.map((manera) => manera.exec(escrito)?.[1]).find(Boolean),
  ]);
  return Object.fromEntries(partes.filter(([, hallada]) => hallada));
}

/** Tells a student from a line that stands in the students' columns. */
const esAlguien = ({ Nro_de_Control = '', Nombre_Completo = '', curp = '' }: AlumnoDeLista): boolean =>
  esCurp(leerCurp(curp)) ||
  (/^\S*\d\S*$/.test(Nro_de_Control) &&
    Nombre_Completo.includes(' ') &&
    ![Nro_de_Control, Nombre_Completo].some(nombraClase));

/** Gives students the class that the lines above them name, where a sheet has several groups below each other. */
export function conLaClaseDeArriba(filas: Celdas, alumnos: AlumnoDeLista[]): AlumnoDeLista[] {
  if (alumnos.some(({ Id_Grupo }) => Id_Grupo)) return alumnos;
  const porFila = new Map(alumnos.map((uno) => [uno._fila, uno]));
  const conClase: AlumnoDeLista[] = [];
  let clase: Partial<ClaseElegida> = {};
  for (const [lugar, fila] of filas.entries()) {
    const alumno = porFila.get(lugar + 1);
    const dicha = alumno && esAlguien(alumno) ? {} : leerLinea(fila);
    if (Object.keys(dicha).length) clase = { ...clase, ...(dicha.Id_Grado && { Id_Grupo: '' }), ...dicha };
    else if (alumno) conClase.push({ ...alumno, ...clase });
  }
  const grupos = new Set(conClase.map(({ Id_Grado, Id_Grupo }) => Id_Grupo && `${Id_Grado} ${Id_Grupo}`));
  return grupos.size > 1 ? conClase : alumnos;
}
