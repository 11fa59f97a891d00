import type { Asignacion } from '../../comun/datos/asignaciones';

/** Rows of one teacher, or of one subject. The first one says what they are called. */
export interface Conjunto {
  clave: string;
  primera: Asignacion;
  filas: Asignacion[];
}

/** Groups rows by their keys, in the order in which these come; whole numbers stand first, in rising order. */
export function agrupar(filas: readonly Asignacion[], claveDe: (una: Asignacion) => string): Conjunto[] {
  const conjuntos = new Map<string, Conjunto>();
  for (const una of filas) {
    const clave = claveDe(una);
    const conjunto = conjuntos.get(clave) ?? { clave, primera: una, filas: [] };
    conjunto.filas.push(una);
    conjuntos.set(clave, conjunto);
  }
  return Object.values(Object.fromEntries(conjuntos)); // an object orders its keys like that, a map doesn't
}

export const porProfesor = ({ idProfesor }: Asignacion) => idProfesor || 'SIN_PROF';
export const porMateria = ({ idMateria }: Asignacion) => idMateria || 'SIN_MAT';

/** Gives the different subjects or teachers that these rows name. */
export const distintos = (filas: readonly Asignacion[], campo: 'idProfesor' | 'idMateria' | 'profesor'): string[] => [
  ...new Set(filas.map((una) => una[campo]).filter(Boolean)),
];

/** Counts groups. Several grades and shifts have one of the same letter, and a group may have several subjects. */
export const cuantosGrupos = (filas: readonly Asignacion[]): number =>
  new Set(filas.map(({ idGrado, idGrupo, idTurno }) => JSON.stringify([idGrado, idGrupo, idTurno]))).size;

/** Gives a group's grade or shift where another one of the same letter has a different one. */
export const siDistingue = (campo: 'grado' | 'turno', una: Asignacion, filas: readonly Asignacion[]): string =>
  filas.some((otra) => otra.grupo === una.grupo && otra[campo] !== una[campo]) ? una[campo] : '';
