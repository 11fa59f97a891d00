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

/** Tells whether an assignment is of a class that has gone up to the grade of a load: nothing is given there any more. */
const acabaDeSubir = (una: Asignacion, destino: Pick<Carga, 'idMateria'>): boolean =>
  Number(gradoDe(una)) + 1 === Number(materiaDe(destino)?.idGrado) &&
  !filas().some((otra) => otra.activa && coinciden(una, otra, 'idGrado', 'idGrupo', 'idTurno', 'ciclo'));

/**
 * Finds by what a group is known in another shift, where it has no class in the chosen one: who stands in for a colleague
 * takes over groups of both at once.
 */
export function enOtroTurno(destino: Destino): Asignacion[] {
  const suyas = filas().filter(
    (una) =>
      una.idGrupo === destino.idGrupo &&
      (una.activa ? gradoDe(una) === materiaDe(destino)?.idGrado : acabaDeSubir(una, destino)),
  );
  const yaEsta = suyas.some(({ idTurno }) => idTurno === destino.idTurno);
  return yaEsta ? [] : suyas.filter(({ ciclo }) => ciclo === destino.ciclo);
}

/** Finds who has had a subject in a class, in the same cycle or in another one. */
const quienesLaHanDado = (destino: Destino, ciclo = destino.ciclo): Asignacion[] =>
  filas().filter(
    (una) =>
      coinciden(una, { ...destino, ciclo }, 'idMateria', 'idGrupo', 'idTurno', 'ciclo') &&
      gradoDe(una) === materiaDe(destino)?.idGrado,
  );

/** Finds what colleagues give a class now of its new load. */
export const deColegas = (destino: Destino): Asignacion[] =>
  quienesLaHanDado(destino).filter(({ activa, idProfesor }) => activa && idProfesor !== destino.idProfesor);

/** Finds what others gave a class of it in the school year before, also who has left since. */
function delCicloAnterior(destino: Destino): Asignacion[] {
  const inicioDelSuyo = conId(ciclos.filas(), destino.ciclo)?.inicio ?? '';
  const anteriores = (ciclos.filas() ?? []).filter(({ inicio }) => inicio < inicioDelSuyo);
  const anterior = anteriores.sort((uno, otro) => porClave(uno.inicio, otro.inicio)).at(-1);
  const suyas = anterior ? quienesLaHanDado(destino, anterior.id) : [];
  const activas = suyas.filter(({ activa }) => activa);
  const ultimas = activas.length ? activas : suyas;
  return ultimas.some(({ idProfesor }) => idProfesor === destino.idProfesor) ? [] : ultimas;
}

/** Gives a subject's name without its number: "Matemáticas IV" goes on with "Matemáticas III". */
const sinNumero = (materia = ''): string => normalizarTextoBusqueda(materia).replace(/ ([ivx]+|\d+)$/, '');

/**
 * Finds what a class had in the place of its new subject: the one that the pencil changes, too, or before it went up the
 * one of the same name.
 */
const loQueSigue = (destino: Destino, cambiada?: Asignacion): Asignacion[] =>
  filas()
    .filter(
      (una) =>
        coinciden(una, destino, 'idGrupo', 'idTurno', 'ciclo') &&
        una.idMateria !== destino.idMateria &&
        (cambiada
          ? coinciden(una, cambiada, 'idMateria', 'idGrado', 'activa') &&
            !(una.activa && una.idProfesor !== cambiada.idProfesor)
          : acabaDeSubir(una, destino) && sinNumero(una.materia) === sinNumero(materiaDe(destino)?.nombre)),
    )
    .slice(-1);

/**
 * Finds the assignments whose place a group's load takes: what colleagues give of it, or else what it goes on with.
 * `cambiada` is that of the pencil.
 */
export function loQueReleva(destino: Destino, cambiada?: Asignacion): Asignacion[] {
  if (!destino.activa) return [];
  const colegas = deColegas(destino);
  if (colegas.length) return colegas;
  const conocidas = quienesLaHanDado(destino);
  if (conocidas.some(({ idProfesor }) => idProfesor !== destino.idProfesor)) return [];
  const sigue = loQueSigue(destino, cambiada);
  return sigue.length || conocidas.length ? sigue : delCicloAnterior(destino);
}

/** Finds what stays with these teachers: the same subject and group in another shift, which is an assignment of its own. */
export const enSuOtroTurno = (suyas: readonly Asignacion[]): Asignacion[] =>
  filas().filter(
    (otra) =>
      otra.activa &&
      !suyas.includes(otra) &&
      suyas.some(
        (una) =>
          una.activa &&
          gradoDe(una) === gradoDe(otra) &&
          coinciden(una, otra, 'idProfesor', 'idMateria', 'idGrupo', 'ciclo'),
      ),
  );
