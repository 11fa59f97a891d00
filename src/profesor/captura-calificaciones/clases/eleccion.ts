// Which class the teacher has chosen. The class whose students the page shows stands in `clase-cargada`.
import { hoy } from '../../../runtime/formato/fecha';
import { porClave } from '../../../runtime/orden';
import type { Asignacion, Filtros, Periodo } from '../../comun/datos/calificaciones/clases';
import type { Catalogos } from '../../comun/datos/calificaciones/copia';

export const eleccion = {
  catalogos: { periodos: [], tipos: [], materias: [], asignaciones: [] } as Catalogos,
  filtros: { idPeriodo: '', idMateria: '', idGrado: '', idGrupo: '' } as Filtros,
};

export const estaCompleta = ({ idPeriodo, idMateria, idGrado, idGrupo }: Filtros): boolean =>
  [idPeriodo, idMateria, idGrado, idGrupo].every(Boolean);

const sinRepetir = (filas: Asignacion[], id: 'idGrado' | 'idGrupo') =>
  [...new Map(filas.map((fila) => [fila[id], fila] as const).reverse()).values()].reverse();

/** Gives the grades in which the teacher has the subject, each by its first assignment. */
export const gradosDe = (asignaciones: Asignacion[], { idMateria }: Filtros): Asignacion[] =>
  sinRepetir(
    asignaciones.filter((una) => una.idMateria === idMateria),
    'idGrado',
  );

/** Gives the groups of the chosen grade that have the subject with this teacher. */
export const gruposDe = (asignaciones: Asignacion[], { idMateria, idGrado }: Filtros): Asignacion[] =>
  sinRepetir(
    asignaciones.filter((una) => una.idMateria === idMateria && una.idGrado === idGrado),
    'idGrupo',
  );

/** Chooses another grade, with its first group. */
export function conGrado(asignaciones: Asignacion[], filtros: Filtros, idGrado: string): Filtros {
  const elegidos = { ...filtros, idGrado };
  return { ...elegidos, idGrupo: gruposDe(asignaciones, elegidos)[0]?.idGrupo ?? '' };
}

/** Chooses another subject, with its first grade and group. */
export function conMateria(asignaciones: Asignacion[], filtros: Filtros, idMateria: string): Filtros {
  const elegidos = { ...filtros, idMateria };
  return conGrado(asignaciones, elegidos, gradosDe(asignaciones, elegidos)[0]?.idGrado ?? '');
}

/** Finds the running period. Where none is set running, it is a planned one whose first day has come. */
function periodoEnCurso(periodos: readonly Periodo[]): Periodo | undefined {
  const con = (buscado: Periodo['estado']) => periodos.filter(({ estado }) => estado === buscado);
  const porEmpezar = con('PLANIFICADO').filter(({ inicio }) => inicio && inicio.slice(0, 10) <= hoy());
  return con('ACTIVO').at(-1) ?? porEmpezar.sort((uno, otro) => porClave(uno.inicio, otro.inicio)).at(-1);
}

/** Chooses the running period and the teacher's first class. */
export function primeraEleccion({ periodos, materias, asignaciones }: Catalogos): Filtros {
  const sinClase = { idPeriodo: periodoEnCurso(periodos)?.id ?? '', idMateria: '', idGrado: '', idGrupo: '' };
  return conMateria(asignaciones, sinClase, materias[0]?.id ?? '');
}

export const esLaElegida = ({ idMateria, idGrado, idGrupo }: Asignacion, filtros: Filtros): boolean =>
  idMateria === filtros.idMateria && idGrado === filtros.idGrado && idGrupo === filtros.idGrupo;
