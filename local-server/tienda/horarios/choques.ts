// Lessons that stand at the same time with the same teacher, for the same group or in the same room.
import { normalizarTextoBusqueda } from '../../../src/runtime/formato/busqueda';
import { formatearFecha } from '../../../src/runtime/formato/fecha';
import { porClave } from '../../../src/runtime/orden';
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import { claveDeClase } from '../../modelo/tipos';
import type { Tienda } from '../tienda';

/** The time and the room of a weekly lesson. */
export type Lugar = Pick<HorarioClase, 'Dia_Semana' | 'Hora_Inicio' | 'Hora_Fin' | 'Aula'>;

/** The teacher, the subject and the class of a lesson, and its cycle where that is known. */
export type Carga = Pick<Asignacion, 'Id_Profesor' | 'Id_Materia' | 'Id_Grado' | 'Id_Grupo' | 'Id_Turno'> &
  Partial<DeUnCiclo>;

/** A lesson's assignment, and its time of the week. */
export type Puesto = Omit<Lugar, 'Aula'> & Pick<HorarioClase, 'Id_Asignacion'>;

/** Tells whether two lessons are the same but for the room. */
export const esLaMisma = (una: Puesto, otra: Puesto): boolean =>
  (['Id_Asignacion', 'Dia_Semana', 'Hora_Inicio', 'Hora_Fin'] as const).every((campo) => una[campo] === otra[campo]);

/** A lesson that is there, or one that is to come. */
export interface Leccion {
  carga: Carga;
  lugar: Lugar;
}

export type Causa = 'docente' | 'grupo' | 'aula';

export const SIN_AULA = 'Sin asignar';
const SIN_ASIGNAR = ['', SIN_AULA, 'Por asignar'].map(normalizarTextoBusqueda);
export const esAula = (aula: string) => !SIN_ASIGNAR.includes(normalizarTextoBusqueda(aula));

const PARA_VARIOS =
  /^(canchas?|patios?|explanada|plaza|campo|domo|gimnasio|areas? deportivas?)\b|^(aula|salon)( de clases?)?$/;

/**
 * Gives the room that a lesson has to itself, if any: several groups have the court at once, and each its own "Salón".
 */
function aulaPropia({ Aula }: Lugar): string {
  const aula = normalizarTextoBusqueda(Aula);
  return esAula(Aula) && !PARA_VARIOS.test(aula) ? aula : '';
}

/** Gives what nobody else can have while a lesson is given: its teacher, its class and its room. */
export const clavesDe = ({ carga, lugar }: Leccion): string[] =>
  [carga.Id_Profesor, claveDeClase(carga), aulaPropia(lugar)].filter(Boolean);

/** Tells whether two weekly lessons are given at the same time. */
export const coinciden = (una: Omit<Lugar, 'Aula'>, otra: Omit<Lugar, 'Aula'>): boolean =>
  una.Dia_Semana === otra.Dia_Semana && una.Hora_Inicio < otra.Hora_Fin && otra.Hora_Inicio < una.Hora_Fin;

/** Lists the lessons of the week, without those that have ended. */
export const leccionesDe = (tienda: Tienda): { carga: Asignacion; lugar: HorarioClase }[] =>
  [...tienda.horariosClase.values()].filter(tienda.seDa).map((lugar) => ({ carga: tienda.asignacionDe(lugar), lugar }));

type DeUnCiclo = Pick<Asignacion, 'Periodo_Escolar'>;

/**
 * Tells whether there are weeks in which both are given: offices plan the next school year while this one goes on. What
 * a cycle that is over has left goes on for now.
 */
export function seCruzan(tienda: Tienda, una: DeUnCiclo, otra: DeUnCiclo): boolean {
  const [ciclo, otro] = [una, otra].map((cada) => (tienda.haTerminado(cada) ? undefined : tienda.cicloDe(cada)));
  return !ciclo || !otro || (ciclo.Fecha_Inicio <= otro.Fecha_Fin && otro.Fecha_Inicio <= ciclo.Fecha_Fin);
}

/**
 * Lists the lessons that can be in the way of one of a cycle, without the one that is moved. Those of a cycle that is
 * over are in the way of each other alone.
 */
export const demasLecciones = (tienda: Tienda, suya: DeUnCiclo, movida?: HorarioClase) =>
  leccionesDe(tienda).filter(
    ({ carga, lugar }) =>
      lugar !== movida && (!tienda.haTerminado(carga) || tienda.haTerminado(suya)) && seCruzan(tienda, carga, suya),
  );

/** Tells in what two lessons are in each other's way. */
export function causasDe(una: Leccion, otra: Leccion): Causa[] {
  if (!coinciden(una.lugar, otra.lugar)) return [];
  const aula = aulaPropia(una.lugar);
  const causas: Record<Causa, boolean> = {
    docente: una.carga.Id_Profesor === otra.carga.Id_Profesor,
    grupo: claveDeClase(una.carga) === claveDeClase(otra.carga),
    aula: aula !== '' && aula === aulaPropia(otra.lugar),
  };
  return (Object.keys(causas) as Causa[]).filter((causa) => causas[causa]);
}

/** Tells whether any of these lessons is in the way of one. */
export const estorban = (otras: readonly Leccion[], una: Leccion): boolean =>
  otras.some((otra) => causasDe(otra, una).length > 0);

/** Finds the first other lesson that the same teacher, the same group and the same room have at that time. */
export function choquesDe(leccion: Leccion, otras: Iterable<Leccion>): Partial<Record<Causa, Leccion>> {
  const choques: Partial<Record<Causa, Leccion>> = {};
  for (const otra of otras) for (const causa of causasDe(leccion, otra)) choques[causa] ??= otra;
  return choques;
}

/** Says why a lesson of another cycle is in the way at all, if it is one. */
export function contarCiclos(
  { ciclos }: Tienda,
  { Periodo_Escolar: uno }: Partial<DeUnCiclo>,
  { Periodo_Escolar: otro }: Partial<DeUnCiclo>,
): string {
  const [primero, segundo] = ciclos
    .filter(({ Id_Ciclo }) => Id_Ciclo === uno || Id_Ciclo === otro)
    .sort((este, aquel) => porClave(este.Fecha_Inicio, aquel.Fecha_Inicio));
  if (!primero || !segundo || primero.Fecha_Fin < segundo.Fecha_Inicio) return '';
  const termina = `${primero.Nombre_Ciclo} termina el ${formatearFecha(primero.Fecha_Fin)}`;
  const empieza = `${segundo.Nombre_Ciclo} empieza el ${formatearFecha(segundo.Fecha_Inicio)}`;
  return ` Dos ciclos comparten días: ${termina} y ${empieza}.`;
}

/** Says in words why nothing else can be given there. */
export function contarChoque(tienda: Tienda, causa: Causa, { carga, lugar }: Leccion): string {
  const materia = tienda.materiaDe(carga.Id_Materia);
  const docente = tienda.profesores.get(carga.Id_Profesor)?.Nombre_Completo;
  const grupo = `${carga.Id_Grado} ${carga.Id_Grupo}`.trim();
  const cuando = `de ${lugar.Hora_Inicio} a ${lugar.Hora_Fin}`;
  if (causa === 'docente') return `${docente} tiene otra clase ${cuando}: ${materia} (${grupo}).`;
  if (causa === 'grupo') return `El grupo ${grupo} tiene otra clase ${cuando}: ${materia}.`;
  return `El aula ${lugar.Aula} está ocupada ${cuando}: ${materia} (${grupo}).`;
}
