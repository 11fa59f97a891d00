/*
 * Lets a class be moved or added in the weekly timetable, and proposes an hour for it. A wanted
 * place is first compared with the lessons in the store; if one is in the way, the change is
 * refused with the reason. Otherwise the store is changed, open timetables are told to load again
 * and a notice is filed.
 */
import type { Asignacion, HorarioClase } from '../modelo/horarios';
import { horaDe, minutosDe } from '../reloj';
import { Rechazo } from '../respuestas';
import { anunciarHorario } from './anuncios';
import { archivarAviso } from './avisos';
import { mismaClase, type Tienda } from './tienda';

/** When and where a class is given every week. */
export type Lugar = Pick<HorarioClase, 'Dia_Semana' | 'Hora_Inicio' | 'Hora_Fin' | 'Aula'>;

const SIN_AULA = 'Sin asignar';
/**
 * A room that is still open counts as none, so two classes without one don't collide.
 */
const esAula = (aula: string) => !['', SIN_AULA, 'Por asignar'].includes(aula);

/**
 * Compares the hours as text, which keeps the order of the clock as long as they have two digits.
 * Touching ends don't count: 07:00 to 07:50 and 07:50 to 08:40 don't overlap.
 */
const coinciden = (una: Lugar, otra: Lugar) =>
  una.Dia_Semana === otra.Dia_Semana && una.Hora_Inicio < otra.Hora_Fin && otra.Hora_Inicio < una.Hora_Fin;

/** Why a class can't be given there: its teacher, its group or the room has another one. */
function choque(tienda: Tienda, asignacion: Asignacion, lugar: Lugar, movida?: HorarioClase): string | undefined {
  const cuando = `el ${lugar.Dia_Semana.toLowerCase()}`;
  for (const otra of tienda.horariosClase.values()) {
    // A class that is being moved isn't in its own way.
    if (otra === movida || !coinciden(lugar, otra)) continue;
    const suya = tienda.asignacionDe(otra);
    const horas = `${cuando} de ${otra.Hora_Inicio} a ${otra.Hora_Fin}`;
    // The order of the checks decides which reason is told if several apply to a lesson: teacher,
    // then group, then room.
    if (suya.Id_Profesor === asignacion.Id_Profesor) return `Ya tienes otra clase ${horas}.`;
    if (mismaClase(suya, asignacion))
      return `El grupo ${asignacion.Id_Grado} ${asignacion.Id_Grupo} tiene otra clase ${horas}.`;
    if (esAula(lugar.Aula) && otra.Aula === lugar.Aula) return `El aula ${lugar.Aula} está ocupada ${horas}.`;
  }
  return undefined;
}

function revisar(tienda: Tienda, asignacion: Asignacion, lugar: Lugar, movida?: HorarioClase) {
  const motivo = choque(tienda, asignacion, lugar, movida);
  if (motivo) throw new Rechazo('CONFLICTO', motivo);
}

/** The school hours of the class on that day. */
const plantelDe = (tienda: Tienda, asignacion: Asignacion, { Dia_Semana }: Lugar) =>
  [...tienda.horariosPlantel.values()].find(
    (plantel) => plantel.Dia_Semana === Dia_Semana && mismaClase(plantel, asignacion),
  )?.Id_Horario ?? 0;

/** Open timetables load again, and the head of teachers hears who changed what. */
function anunciar(tienda: Tienda, asignacion: Asignacion, Titulo: string, cambio: string) {
  const { Id_Profesor } = asignacion;
  anunciarHorario(tienda, asignacion, Id_Profesor);
  archivarAviso(
    tienda,
    { portal: 'personal', destinatario: '7' },
    {
      Tipo: 'DOCENTE_HORARIO',
      Titulo,
      Mensaje: `${tienda.profesores.get(Id_Profesor)?.Nombre_Completo} ${cambio}`,
      Prioridad: 'high',
      Origen_Rol: 'DOCENTE',
      Id_Profesor,
    },
  );
}

function describir(tienda: Tienda, { Id_Materia, Id_Grado, Id_Grupo }: Asignacion, lugar: Lugar) {
  const materia = tienda.materias.get(Id_Materia)?.Nombre_Materia;
  return `${materia} (${Id_Grado} ${Id_Grupo}): ${lugar.Dia_Semana.toLowerCase()} de ${lugar.Hora_Inicio} a ${lugar.Hora_Fin}`;
}

export function moverClase(tienda: Tienda, horario: HorarioClase, lugar: Lugar, motivo: string) {
  const asignacion = tienda.asignacionDe(horario);
  // Checked before the record changes, so a refused move leaves it as it was.
  revisar(tienda, asignacion, lugar, horario);
  const Id_Horario = plantelDe(tienda, asignacion, lugar);
  // Changes the stored record itself. Its link to the school hours is looked up for the new place,
  // since the day may be another one; 0 stands for a day without school hours.
  Object.assign(horario, { ...lugar, Aula: lugar.Aula || SIN_AULA, Id_Horario });
  const porque = motivo ? `Motivo: ${motivo}` : 'No dio un motivo.';
  anunciar(
    tienda,
    asignacion,
    'Clase reubicada por su docente',
    `reubicó ${describir(tienda, asignacion, lugar)}. ${porque}`,
  );
}

export function agregarClase(tienda: Tienda, asignacion: Asignacion, lugar: Lugar) {
  revisar(tienda, asignacion, lugar);
  const Id_Horario_Clase = tienda.nuevoId();
  tienda.horariosClase.set(Id_Horario_Clase, {
    Id_Horario_Clase,
    Id_Asignacion: asignacion.Id_Asignacion,
    Id_Horario: plantelDe(tienda, asignacion, lugar),
    ...lugar,
    Aula: lugar.Aula || SIN_AULA,
  });
  asignacion.Horas_Semana++;
  anunciar(tienda, asignacion, 'Clase agregada por su docente', `agregó ${describir(tienda, asignacion, lugar)}.`);
}

const PRIMERA = minutosDe('07:00');
const ULTIMA = minutosDe('21:00');

/** The first hour of the day at which the class could be given. */
export function horaLibre(tienda: Tienda, asignacion: Asignacion, Dia_Semana: Lugar['Dia_Semana']): Lugar {
  // Tries starts ten minutes apart, for 50 minutes each. If 07:00 to 07:50 is taken, the starts
  // from 07:10 to 07:40 still overlap, and 07:50 is the next that can fit. The empty room keeps
  // rooms out of the search. At 21:00 that hour is given without a check, which ends the loop;
  // agregarClase checks what it is given again.
  for (let inicio = PRIMERA; ; inicio += 10) {
    const lugar = { Dia_Semana, Hora_Inicio: horaDe(inicio), Hora_Fin: horaDe(inicio + 50), Aula: '' };
    if (inicio >= ULTIMA || !choque(tienda, asignacion, lugar)) return lugar;
  }
}
