// Works out what follows when groups get a load, whichever way the office gives it.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { porClave } from '../../../runtime/orden';
import type { Asignacion, Carga } from '../../comun/datos/asignaciones';
import { asignaciones, ciclos, conId, materias } from '../listas';

/** What one group gets. */
export type Destino = Omit<Carga, 'grupos'> & Pick<Asignacion, 'idGrupo'>;

const filas = () => asignaciones.filas() ?? [];

const coinciden = <Campo extends keyof Asignacion>(
  una: Pick<Asignacion, Campo>,
  otra: Pick<Asignacion, Campo>,
  ...campos: Campo[]
): boolean => campos.every((campo) => una[campo] === otra[campo]);

export const materiaDe = ({ idMateria }: Pick<Asignacion, 'idMateria'>) => conId(materias.filas(), idMateria);

export const gradoDe = (una: Asignacion): string => una.idGrado || materiaDe(una)?.idGrado || '';

/** Tells whether a load is for the grade after that of an assignment. */
export const esDelSiguienteGrado = (destino: Destino, una: Asignacion): boolean =>
  Number.parseInt(gradoDe(una), 10) + 1 === Number.parseInt(materiaDe(destino)?.idGrado ?? '', 10);

/** Finds the cycle before that of a load: a school year, or a semester. */
function cicloAnterior({ ciclo }: Destino): string | undefined {
  const inicioDelSuyo = conId(ciclos.filas(), ciclo)?.inicio ?? '';
  const anteriores = (ciclos.filas() ?? []).filter(({ inicio }) => inicio < inicioDelSuyo);
  return anteriores.sort((uno, otro) => porClave(uno.inicio, otro.inicio)).at(-1)?.id;
}

/**
 * Tells whether an assignment is of a class that has gone up to the grade of a load: nothing is given there any more, or
 * the cycle before was a semester, without that grade.
 */
const subioA = (destino: Destino, una: Asignacion): boolean =>
  esDelSiguienteGrado(destino, una) &&
  (una.ciclo === destino.ciclo
    ? !filas().some((otra) => otra.activa && coinciden(una, otra, 'idGrado', 'idGrupo', 'idTurno', 'ciclo'))
    : una.ciclo === cicloAnterior(destino) &&
      !filas().some((otra) => otra.ciclo === una.ciclo && gradoDe(otra) === materiaDe(destino)?.idGrado));

/**
 * Finds by what a group is known in another shift, where it has no class in the chosen one: who stands in for a colleague
 * takes over groups of both at once.
 */
export function enOtroTurno(destino: Destino): Asignacion[] {
  const suyas = filas().filter(
    (una) =>
      una.idGrupo === destino.idGrupo &&
      ((una.activa && gradoDe(una) === materiaDe(destino)?.idGrado) || subioA(destino, una)),
  );
  return suyas.some(({ idTurno }) => idTurno === destino.idTurno) ? [] : suyas;
}

/** Finds who has had a subject in a class, in the same cycle or in another one. */
export const quienesLaHanDado = (destino: Destino, ciclo = destino.ciclo): Asignacion[] =>
  filas().filter(
    (una) =>
      coinciden(una, { ...destino, ciclo }, 'idMateria', 'idGrupo', 'idTurno', 'ciclo') &&
      gradoDe(una) === materiaDe(destino)?.idGrado,
  );

/** Finds by which colleagues a class has, or has had, its new load in this cycle. */
export const deColegas = (destino: Destino): Asignacion[] =>
  quienesLaHanDado(destino).filter(({ idProfesor }) => idProfesor !== destino.idProfesor);

/** Finds what others gave a class of it in the school year before, also who has left since. */
function delCicloAnterior(destino: Destino): Asignacion[] {
  const suyas = quienesLaHanDado(destino, cicloAnterior(destino) ?? '');
  const activas = suyas.filter(({ activa }) => activa);
  const ultimas = activas.length ? activas : suyas;
  return ultimas.some(({ idProfesor }) => idProfesor === destino.idProfesor) ? [] : ultimas;
}

/** Gives a subject's name without its number: "Matemáticas IV" goes on with "Matemáticas III". */
const sinNumero = (una: Pick<Asignacion, 'idMateria'>): string =>
  normalizarTextoBusqueda(materiaDe(una)?.nombre).replace(/ ([ivx]+|\d+)$/, '');

/**
 * Finds what a class had in the place of its new load: what the pencil changes in another group, too, or before the class
 * went up the subject of the same name.
 */
const loQueSigue = (destino: Destino, cambiada?: Asignacion): Asignacion[] =>
  filas()
    .filter(
      (una) =>
        coinciden(una, destino, 'idGrupo', 'idTurno') &&
        !coinciden(una, destino, 'idMateria', 'ciclo') &&
        (cambiada
          ? coinciden(una, cambiada, 'idMateria', 'idGrado', 'ciclo', 'activa') &&
            !(una.activa && una.idProfesor !== cambiada.idProfesor)
          : subioA(destino, una) && sinNumero(una) === sinNumero(destino)),
    )
    .slice(-1);

/**
 * Finds the assignments whose place a group's load takes: what colleagues give of it, or else what it goes on with.
 * `cambiada` is that of the pencil.
 */
export function loQueReleva(destino: Destino, cambiada?: Asignacion): Asignacion[] {
  if (!destino.activa) return [];
  const colegas = deColegas(destino);
  if (colegas.length) return colegas.filter(({ activa }) => activa);
  const sigue = loQueSigue(destino, cambiada);
  return sigue.length || quienesLaHanDado(destino).length ? sigue : delCicloAnterior(destino);
}

/** Finds what stays with these teachers: the same subject and group in another shift, which is an assignment of its own. */
export const enSuOtroTurno = (suyas: readonly Asignacion[]): Asignacion[] =>
  filas().filter(
    (otra) =>
      otra.activa &&
      !conId(suyas, otra.id) &&
      suyas.some((una) => una.activa && coinciden(una, otra, 'idProfesor', 'idMateria', 'idGrado', 'idGrupo', 'ciclo')),
  );
