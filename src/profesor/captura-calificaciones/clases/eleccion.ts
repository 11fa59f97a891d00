// Which class the teacher has chosen. The class whose students the page shows stands in `clase-cargada`.
import { periodoDeHoy } from '../../../runtime/datos/periodo-de-hoy';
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

/** Finds the period that is graded now. Where today's is closed already, only one that the school has switched on early. */
export function periodoPorCalificar(periodos: readonly Periodo[]): Periodo | undefined {
  const deHoy = periodoDeHoy(periodos, hoy());
  return deHoy?.estado === 'CERRADO'
    ? periodos.find(({ estado, inicio }) => estado === 'ACTIVO' && inicio > deHoy.inicio)
    : deHoy;
}

/** Gives the last period where it is over: schools define a new year's first one weeks after its classes have begun. */
export function terminadoSinSiguiente({ periodos }: Catalogos): Periodo | undefined {
  const ultimo = [...periodos].sort((uno, otro) => porClave(uno.inicio, otro.inicio)).at(-1);
  return ultimo?.fin && ultimo.fin.slice(0, 10) < hoy() ? ultimo : undefined;
}

export const esLaElegida = ({ idMateria, idGrado, idGrupo }: Asignacion, filtros: Filtros): boolean =>
  idMateria === filtros.idMateria && idGrado === filtros.idGrado && idGrupo === filtros.idGrupo;

/**
 * Chooses a class, after what was chosen before, without naming a period: it stays, unless the two are of different cycles.
 * Then it is the last one of the new class's that has begun.
 */
export function conSuPeriodo({ periodos, asignaciones }: Catalogos, antes: Filtros, clase: Filtros): Filtros {
  const { idPeriodo } = antes;
  const cicloDe = (filtros: Filtros) => asignaciones.find((una) => esLaElegida(una, filtros))?.idCiclo;
  const idCiclo = cicloDe(clase);
  const suyos = periodos.filter((uno) => uno.idCiclo === idCiclo);
  if (!idPeriodo || idCiclo === cicloDe(antes) || suyos.some(({ id }) => id === idPeriodo))
    return { ...clase, idPeriodo };
  const suyo = periodoPorCalificar(suyos) ?? periodoDeHoy(suyos, hoy());
  return { ...clase, idPeriodo: suyo?.id ?? idPeriodo };
}

/** Chooses the teacher's first class, and the period that is graded now. */
export function primeraEleccion(catalogos: Catalogos): Filtros {
  const { periodos, materias, asignaciones } = catalogos;
  const sinClase = { idPeriodo: periodoPorCalificar(periodos)?.id ?? '', idMateria: '', idGrado: '', idGrupo: '' };
  return conSuPeriodo(catalogos, sinClase, conMateria(asignaciones, sinClase, materias[0]?.id ?? ''));
}
