// From which day on a change of the timetable holds: what was given before, and what has begun today, stays as it was.
import type { Asignacion, HorarioClase } from '../../modelo/horarios';
import type { Dia } from '../../modelo/tipos';
import { diaSemana, sumarDias } from '../../reloj';
import { minutosDesdeInicio } from '../asistencia/activacion';
import { sesionDe } from '../asistencia/asistencia';
import { idClase } from '../asistencia/historia';
import type { Tienda } from '../tienda';
import { restaurar } from './ajustes';
import { causasDe, choquesDe, demasLecciones, type Leccion, leccionesDe } from './choques';

const manana = (tienda: Tienda): Dia => sumarDias(tienda.reloj.hoy(), 1);

/** Tells whether today's lesson has begun. One that was only planned today counts from the opening of its roll on. */
function haEmpezado(tienda: Tienda, horario: HorarioClase): boolean {
  const hoy = tienda.reloj.hoy();
  if (!tienda.esLectivo(horario, hoy)) return false;
  return sesionDe(tienda, horario, hoy) !== null || (horario.Desde !== hoy && minutosDesdeInicio(tienda, horario) >= 0);
}

/** Tells whether something that stays today is in the way of a lesson. */
export const estaOcupadoHoy = (tienda: Tienda, leccion: Leccion, propia?: HorarioClase): boolean =>
  [...tienda.horariosClase.values()].some(
    (otro) =>
      otro.Id_Horario_Clase !== propia?.Id_Horario_Clase &&
      tienda.estabaEnHorario(otro, tienda.reloj.hoy()) &&
      causasDe(leccion, { carga: tienda.asignacionDe(otro), lugar: otro }).length > 0,
  );

/** Gives the first day on which a lesson can stand in another place: not today, where its hour there has passed. */
export function desdeCuandoCabe(tienda: Tienda, leccion: Leccion, propia?: HorarioClase): Dia {
  const hoy = tienda.reloj.hoy();
  const yaPaso = leccion.lugar.Dia_Semana === diaSemana(hoy) && minutosDesdeInicio(tienda, leccion.lugar) > 0;
  return yaPaso || estaOcupadoHoy(tienda, leccion, propia) ? manana(tienda) : hoy;
}

/** Gives the first day that a change of a lesson can touch. */
export const desdeCuando = (tienda: Tienda, horario: HorarioClase): Dia =>
  haEmpezado(tienda, horario) ? manana(tienda) : tienda.reloj.hoy();

/** Takes a lesson off the timetable. What was given of it stays. */
export function retirar(tienda: Tienda, horario: HorarioClase): void {
  horario.Hasta = desdeCuando(tienda, horario);
  restaurar(horario);
}

/** Keeps what a lesson was up to a day, under its id: from `desde` on it may be another one. */
export function guardarPasado(tienda: Tienda, horario: HorarioClase, desde: Dia, Hasta = desde): void {
  const { Desde = '' } = horario;
  if (Desde >= desde) return;
  const pasado = { ...horario, Hasta };
  restaurar(pasado);
  tienda.horariosClase.set(tienda.nuevoId(), pasado);
  tienda.alCambiarLecciones();
  horario.Desde = desde;
}

/** Has lessons go on under another assignment of their class. Past days, and rolls of today, stay where they are. */
export function pasarLecciones(tienda: Tienda, anterior: Asignacion, { Id_Asignacion }: Asignacion): void {
  const hoy = tienda.reloj.hoy();
  for (const { carga, lugar } of leccionesDe(tienda)) {
    if (carga !== anterior) continue;
    guardarPasado(tienda, lugar, sesionDe(tienda, lugar, hoy) ? manana(tienda) : hoy);
    lugar.Id_Asignacion = Id_Asignacion;
  }
}

/** Keeps today's lessons that have begun: the timetable counts them though their assignment ends. */
export function guardarLoDeHoy(tienda: Tienda, { Id_Asignacion }: Asignacion): void {
  for (const horario of tienda.horariosClase.values()) {
    const sesion = horario.Id_Asignacion === Id_Asignacion && sesionDe(tienda, horario, tienda.reloj.hoy());
    if (sesion) tienda.sesiones.set(sesion.id_clase, sesion);
  }
}

/** Lists the lessons that an assignment has, or that rest with it since it ended. */
export const semanaPropia = (tienda: Tienda, { Id_Asignacion }: Asignacion): HorarioClase[] =>
  [...tienda.horariosClase.values()].filter((una) => una.Id_Asignacion === Id_Asignacion && una.Hasta === undefined);

/**
 * Takes up the lessons of an assignment that had ended: the days since then stay without them. Where something else is given
 * by now a lesson doesn't come back. Gives those.
 */
export function reanudar(tienda: Tienda, asignacion: Asignacion, Termino: Dia): HorarioClase[] {
  return semanaPropia(tienda, asignacion).filter((horario) => {
    const seDioAun = tienda.sesiones.has(idClase(horario.Id_Horario_Clase, Termino));
    const fin = seDioAun ? sumarDias(Termino, 1) : Termino;
    const leccion = { carga: asignacion, lugar: horario };
    const estorba = Object.keys(choquesDe(leccion, demasLecciones(tienda, asignacion, horario))).length > 0;
    if (estorba) horario.Hasta = fin;
    else if (Termino < tienda.reloj.hoy())
      guardarPasado(tienda, horario, desdeCuandoCabe(tienda, leccion, horario), fin);
    return estorba;
  });
}
