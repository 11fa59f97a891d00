// Writes down what the school decides of its lessons, and since when it holds: what has begun today stays as it was.
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Momento } from '../../modelo/tipos';
import { diaSemana, momento, sumarDias } from '../../reloj';
import { minutosDesdeInicio } from '../asistencia/activacion';
import { leccionDada } from '../asistencia/asistencia';
import type { Tienda } from '../tienda';
import { restaurar, sinAjuste } from './ajustes';
import { causasDe, demasLecciones, estorban } from './choques';

/** Gives the moment, to the minute as lessons begin. */
export const ahora = ({ reloj }: Tienda): Momento => momento(reloj.ahora()).slice(0, 16);

export const manana = ({ reloj }: Tienda): Momento => sumarDias(reloj.hoy(), 1);

/** Tells whether today's lesson has begun. One that was only planned today counts from the opening of its roll on. */
function haEmpezado(tienda: Tienda, horario: HorarioClase): boolean {
  const hoy = tienda.reloj.hoy();
  if (!tienda.esLectivo(horario, hoy)) return false;
  return (
    leccionDada(tienda, horario, hoy) !== null ||
    (!tienda.estrena(horario, hoy) && minutosDesdeInicio(tienda, horario) >= 0)
  );
}

/**
 * Tells whether a lesson finds no place today: its hour there has passed, or something is in the way that stays today.
 */
function noCabeHoy(tienda: Tienda, nueva: HorarioClase): boolean {
  const hoy = tienda.reloj.hoy();
  if (nueva.Quitada || nueva.Dia_Semana !== diaSemana(hoy)) return false;
  const anterior = tienda.horariosClase.get(nueva.Id_Horario_Clase);
  if (anterior && !anterior.Quitada && minutosDesdeInicio(tienda, nueva) > 0) return true;
  const leccion = { carga: tienda.asignacionDe(nueva), lugar: nueva };
  return [...tienda.horariosClase.values()].some(
    (otra) =>
      otra.Id_Horario_Clase !== nueva.Id_Horario_Clase &&
      tienda.estabaEnHorario(otra, hoy) &&
      causasDe(leccion, { carga: tienda.asignacionDe(otra), lugar: otra }).length > 0 &&
      (!tienda.haTerminado(tienda.asignacionDe(otra)) || haEmpezado(tienda, otra)),
  );
}

/** Tells whether a lesson has begun today, wherever it stood then. */
export const empezoHoy = (tienda: Tienda, { Id_Horario_Clase }: HorarioClase): boolean =>
  tienda.decisionesDe(Id_Horario_Clase).some((una) => haEmpezado(tienda, una));

/** Gives since when a decision can hold: from now on, unless today's lesson has to stay. */
const desdeCuando = (tienda: Tienda, nueva: HorarioClase): Momento =>
  empezoHoy(tienda, nueva) || noCabeHoy(tienda, nueva) ? manana(tienda) : ahora(tienda);

/** Writes down what holds of a lesson from now on. */
export function decidir(
  tienda: Tienda,
  nueva: HorarioClase,
  Desde: Momento = desdeCuando(tienda, nueva),
): HorarioClase {
  const { horariosClase } = tienda;
  const decidida = { ...nueva, Desde };
  const anterior = horariosClase.get(nueva.Id_Horario_Clase);
  if (anterior) {
    restaurar(anterior);
    horariosClase.delete(nueva.Id_Horario_Clase);
    horariosClase.set(tienda.nuevoId(), anterior);
  }
  horariosClase.set(nueva.Id_Horario_Clase, decidida);
  tienda.alCambiarLecciones();
  return decidida;
}

/** Takes a lesson off the timetable. What was given of it stays. */
export const retirar = (tienda: Tienda, horario: HorarioClase) =>
  decidir(tienda, { ...sinAjuste(horario), Quitada: true });

/** Lists the lessons that an assignment has, or that rest with it since it ended. */
export const semanaPropia = (tienda: Tienda, { Id_Asignacion }: Asignacion): HorarioClase[] =>
  [...tienda.horariosClase.values()].filter((una) => una.Id_Asignacion === Id_Asignacion && tienda.esVigente(una));

/** Gives since when a lesson can be another assignment's: rolls of today stay where they are. */
const desdeQuePasa = (tienda: Tienda, una: HorarioClase): Momento =>
  leccionDada(tienda, una, tienda.reloj.hoy()) ? manana(tienda) : ahora(tienda);

/** Has lessons go on under another assignment. Past days stay where they are. */
export function pasarLecciones(tienda: Tienda, lecciones: HorarioClase[], { Id_Asignacion }: Asignacion): void {
  for (const una of lecciones) decidir(tienda, { ...una, Id_Asignacion }, desdeQuePasa(tienda, una));
}

/** Ends lessons, and has those of another assignment begin in their place at the same moment. */
export function relevarLecciones(tienda: Tienda, lecciones: HorarioClase[], { Id_Asignacion }: Asignacion): void {
  for (const una of lecciones.map(sinAjuste)) {
    const desde = desdeQuePasa(tienda, una);
    decidir(tienda, { ...una, Quitada: true }, desde);
    decidir(tienda, { ...una, Id_Asignacion, Id_Horario_Clase: tienda.nuevoId() }, desde);
  }
}

/** Takes off the lessons of an assignment that had ended where something else is given by now. Gives those. */
export function retirarLoOcupado(tienda: Tienda, asignacion: Asignacion): HorarioClase[] {
  const otras = demasLecciones(tienda, asignacion).filter(({ carga }) => carga !== asignacion);
  const ocupadas = semanaPropia(tienda, asignacion).filter((lugar) => estorban(otras, { carga: asignacion, lugar }));
  for (const una of ocupadas) retirar(tienda, una);
  return ocupadas;
}
