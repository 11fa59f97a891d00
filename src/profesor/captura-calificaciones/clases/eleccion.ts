// Which class the teacher has chosen. What is on the table is another matter: see `clase-cargada`.

import type { TipoActividad } from '../../comun/datos/calificaciones/actividades';
import type { Asignacion, Filtros, Materia, Periodo } from '../../comun/datos/calificaciones/clases';

/** What there is to choose from. */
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

/** The grades in which the teacher gives a subject, each by its first assignment. */
export const gradosDe = (asignaciones: Asignacion[], { idMateria }: Filtros): Asignacion[] =>
  sinRepetir(
    asignaciones.filter(({ Id_Materia }) => Id_Materia === idMateria),
    'Id_Grado',
  );

/** The groups of the chosen grade that have the subject with this teacher. */
export const gruposDe = (asignaciones: Asignacion[], { idMateria, idGrado }: Filtros): Asignacion[] =>
  sinRepetir(
    asignaciones.filter(({ Id_Materia, Id_Grado }) => Id_Materia === idMateria && Id_Grado === idGrado),
    'Id_Grupo',
  );

/** Another grade brings its first group with it. */
export function conGrado(asignaciones: Asignacion[], filtros: Filtros, idGrado: string): Filtros {
  const elegidos = { ...filtros, idGrado };
  return { ...elegidos, idGrupo: gruposDe(asignaciones, elegidos)[0]?.Id_Grupo ?? '' };
}

/** Another subject brings its first grade and group with it. */
export function conMateria(asignaciones: Asignacion[], filtros: Filtros, idMateria: string): Filtros {
  const elegidos = { ...filtros, idMateria };
  return conGrado(asignaciones, elegidos, gradosDe(asignaciones, elegidos)[0]?.Id_Grado ?? '');
}

/** The running period and the teacher's first class. */
export function primeraEleccion({ periodos, materias, asignaciones }: Catalogos): Filtros {
  const activo = periodos.filter(({ Estado }) => Estado === 'ACTIVO').at(-1);
  const sinClase = { idPeriodo: activo?.Id_Periodo ?? '', idMateria: '', idGrado: '', idGrupo: '' };
  return conMateria(asignaciones, sinClase, materias[0]?.Id_Materia ?? '');
}

export const esLaElegida = ({ Id_Materia, Id_Grado, Id_Grupo }: Asignacion, filtros: Filtros): boolean =>
  Id_Materia === filtros.idMateria && Id_Grado === filtros.idGrado && Id_Grupo === filtros.idGrupo;
