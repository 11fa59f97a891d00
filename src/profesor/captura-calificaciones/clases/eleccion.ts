// Which class the teacher has chosen. The class whose students the page shows stands in `clase-cargada`.

import type { TipoActividad } from '../../comun/datos/calificaciones/actividades';
import type { Asignacion, Filtros, Materia, Periodo } from '../../comun/datos/calificaciones/clases';

export interface Catalogos {
  periodos: Periodo[];
  tipos: TipoActividad[];
  materias: Materia[];
  asignaciones: Asignacion[];
}

export const eleccion = {
  catalogos: { periodos: [], tipos: [], materias: [], asignaciones: [] } as Catalogos,
  filtros: { idPeriodo: '', idMateria: '', idGrado: '', idGrupo: '' } as Filtros,
};

export const estaCompleta = ({ idPeriodo, idMateria, idGrado, idGrupo }: Filtros): boolean =>
  [idPeriodo, idMateria, idGrado, idGrupo].every(Boolean);

const sinRepetir = (filas: Asignacion[], id: 'Id_Grado' | 'Id_Grupo') =>
  [...new Map(filas.map((fila) => [fila[id], fila] as const).reverse()).values()].reverse();

/** Gives the grades in which the teacher has the subject, each by its first assignment. */
export const gradosDe = (asignaciones: Asignacion[], { idMateria }: Filtros): Asignacion[] =>
  sinRepetir(
    asignaciones.filter(({ Id_Materia }) => Id_Materia === idMateria),
    'Id_Grado',
  );

/** Gives the groups of the chosen grade that have the subject with this teacher. */
export const gruposDe = (asignaciones: Asignacion[], { idMateria, idGrado }: Filtros): Asignacion[] =>
  sinRepetir(
    asignaciones.filter(({ Id_Materia, Id_Grado }) => Id_Materia === idMateria && Id_Grado === idGrado),
    'Id_Grupo',
  );

/** Chooses another grade, with its first group. */
export function conGrado(asignaciones: Asignacion[], filtros: Filtros, idGrado: string): Filtros {
  const elegidos = { ...filtros, idGrado };
  return { ...elegidos, idGrupo: gruposDe(asignaciones, elegidos)[0]?.Id_Grupo ?? '' };
}

/** Chooses another subject, with its first grade and group. */
export function conMateria(asignaciones: Asignacion[], filtros: Filtros, idMateria: string): Filtros {
  const elegidos = { ...filtros, idMateria };
  return conGrado(asignaciones, elegidos, gradosDe(asignaciones, elegidos)[0]?.Id_Grado ?? '');
}

/** Chooses the running period and the teacher's first class. */
export function primeraEleccion({ periodos, materias, asignaciones }: Catalogos): Filtros {
  const activo = periodos.filter(({ Estado }) => Estado === 'ACTIVO').at(-1);
  const sinClase = { idPeriodo: activo?.Id_Periodo ?? '', idMateria: '', idGrado: '', idGrupo: '' };
  return conMateria(asignaciones, sinClase, materias[0]?.Id_Materia ?? '');
}

export const esLaElegida = ({ Id_Materia, Id_Grado, Id_Grupo }: Asignacion, filtros: Filtros): boolean =>
  Id_Materia === filtros.idMateria && Id_Grado === filtros.idGrado && Id_Grupo === filtros.idGrupo;
