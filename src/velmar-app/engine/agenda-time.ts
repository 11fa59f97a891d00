// Works out when a task stands in the day, for the agenda and the clocks alike.
import { MESES } from '../../runtime/formato/es-mx';
import { formatearFechaInput, parseFechaSegura } from '../../runtime/formato/fecha';
import { clockPrefixMinutes, DAY, HOUR, minuteOfDay, minutesToClock, minutesUntil, todayIsoDate } from './clock';
import type { TaskRecord } from './planning-records';
import { capitalized } from './words';

export const agendaMonthNames = MESES.map(capitalized);
export const agendaWeekdayNames = ['Lun', 'Mar', 'Mié', 'Jue', 'Vie', 'Sáb', 'Dom'] as const;

/** The hours that the day's schedule always shows. */
export const dayViewHourRows = [6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22];

/** Reads minutes since midnight from a text that holds a time of day and nothing else. */
export const parseClockMinutes = (text: unknown): number | null =>
  typeof text === 'string' && /^\d\d?:\d\d$/.test(text.trim()) ? clockPrefixMinutes(text) : null;

export const defaultEndTime = (start: string | null, minutes = 0): string => {
  const from = parseClockMinutes(start);
  return from === null ? '10:00' : minutesToClock(from + Math.max(5, Math.round(minutes)));
};

/** Gives the start that suits a task best, in minutes of today, or the next half hour where that is over. */
export const stillToCome = (start: number, minute: number) =>
  start >= minute ? start : Math.min(Math.ceil(minute / 30) * 30, DAY - 5);

/** Proposes a start for a task of that day. */
export const proposedStart = (date: string, now = new Date()): string =>
  minutesToClock(stillToCome(9 * HOUR, date === todayIsoDate(now) ? minuteOfDay(now) : 0));

/** Writes a duration: "45 min", "1 h", "1 h 30 min". */
export function formatDurationLabel(minutes: unknown): string {
  const whole = Math.max(1, Math.round(Number(minutes) || 0));
  const hours = Math.floor(whole / HOUR);
  const rest = whole % HOUR;
  if (!hours) return `${rest} min`;
  return rest ? `${hours} h ${rest} min` : `${hours} h`;
}

/** The fields that decide when a task stands in the day. */
export type ScheduledTask = Partial<Pick<TaskRecord, 'horaInicio' | 'horaFin' | 'minutosEstimados'>>;

interface TaskLength {
  duracionMinutos: number;
  esMasDeUnaHora: boolean;
  etiquetaDuracion: string;
  etiquetaRango: string;
  etiquetaCompleta: string;
}
interface TimedRange extends TaskLength {
  tieneHorario: true;
  horaInicioEfectiva: string;
  horaFinEfectiva: string;
  inicioMinutosDia: number;
  /** Above 1439 when the task ends on the next day. */
  finMinutosDia: number;
  cruzaMedianoche: boolean;
}
interface FlexibleRange extends TaskLength {
  tieneHorario: false;
  horaInicioEfectiva: null;
  horaFinEfectiva: null;
  inicioMinutosDia: null;
  finMinutosDia: null;
  cruzaMedianoche: false;
}
type TaskTimeRange = TimedRange | FlexibleRange;

export function taskTimeRange({ horaInicio, horaFin, minutosEstimados }: ScheduledTask): TaskTimeRange {
  const estimate = Math.max(5, Math.round(Number(minutosEstimados) || 30));
  const start = parseClockMinutes(horaInicio);
  const end = parseClockMinutes(horaFin);

  if (start === null) {
    const etiquetaDuracion = formatDurationLabel(estimate);
    return {
      tieneHorario: false,
      horaInicioEfectiva: null,
      horaFinEfectiva: null,
      inicioMinutosDia: null,
      finMinutosDia: null,
      cruzaMedianoche: false,
      duracionMinutos: estimate,
      esMasDeUnaHora: estimate > HOUR,
      etiquetaDuracion,
      etiquetaRango: `Bloque flexible (${etiquetaDuracion})`,
      etiquetaCompleta: `Horario libre · ${etiquetaDuracion}`,
    };
  }

  const span = end === null ? estimate : minutesUntil(start, end);
  // Forms fill in an hour by themselves: a longer estimate is nearer the truth.
  const duracionMinutos = span === HOUR ? Math.max(span, estimate) : span;
  const finMinutosDia = start + duracionMinutos;
  const cruzaMedianoche = finMinutosDia >= DAY;
  const [horaInicioEfectiva, horaFinEfectiva] = [minutesToClock(start), minutesToClock(finMinutosDia)];
  const etiquetaDuracion = formatDurationLabel(duracionMinutos);
  const etiquetaRango = `${horaInicioEfectiva} a ${horaFinEfectiva}${cruzaMedianoche ? ' (+1d)' : ''}`;
  return {
    tieneHorario: true,
    horaInicioEfectiva,
    horaFinEfectiva,
    inicioMinutosDia: start,
    finMinutosDia,
    cruzaMedianoche,
    duracionMinutos,
    esMasDeUnaHora: duracionMinutos > HOUR,
    etiquetaDuracion,
    etiquetaRango,
    etiquetaCompleta: `${etiquetaRango} · ${etiquetaDuracion}`,
  };
}

/** Gives the moment at which a task's time is over; null for a flexible task. */
export function taskEnd(task: ScheduledTask & Pick<TaskRecord, 'fechaProgramada'>): number | null {
  const { finMinutosDia } = taskTimeRange(task);
  const day = parseFechaSegura(task.fechaProgramada);
  return day && finMinutosDia !== null ? day.setMinutes(finMinutosDia) : null;
}

/** Lists the hours of its day that a task touches; none for a flexible one. */
export function taskHourSpan(task: ScheduledTask): number[] {
  const { tieneHorario, inicioMinutosDia, finMinutosDia } = taskTimeRange(task);
  if (!tieneHorario) return [];
  const first = Math.floor(inicioMinutosDia / HOUR);
  const last = Math.floor((Math.min(DAY, finMinutosDia) - 1) / HOUR);
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}

/** The part of a task that lies in one hour. */
export interface HourBlock {
  tarea: TaskRecord;
  rango: TaskTimeRange;
  /** This part's number, from 1. */
  indiceTramo: number;
  totalTramos: number;
  etiquetaContinuacion: string;
}

export interface HourSlot {
  horaEntera: number;
  /** "07:00" */
  horaSlot: string;
  /** Tasks that start in this hour. */
  inicios: TaskRecord[];
  /** Tasks of an earlier hour that still go on. */
  continuaciones: HourBlock[];
  bloques: HourBlock[];
}

function blockLabel(range: TaskTimeRange, part: number, parts: number): string {
  if (part === 1) return range.etiquetaCompleta;
  if (part === parts) return `Continúa (${range.etiquetaRango}) · cierra a las ${range.horaFinEfectiva}`;
  return `En curso (${range.etiquetaRango}) · tramo ${part}/${parts}`;
}

/** Builds a day's schedule: the given hours, and each other hour that a task touches. */
export function buildHourGrid(tasks: readonly TaskRecord[], hours: readonly number[]): HourSlot[] {
  const slots = new Map<number, HourSlot>();
  const slotOf = (horaEntera: number): HourSlot => {
    const slot = slots.get(horaEntera) ?? {
      horaEntera,
      horaSlot: minutesToClock(horaEntera * HOUR),
      inicios: [],
      continuaciones: [],
      bloques: [],
    };
    slots.set(horaEntera, slot);
    return slot;
  };
  hours.forEach(slotOf);

  const startOf = ({ horaInicio }: TaskRecord) => parseClockMinutes(horaInicio) ?? 9 * HOUR;
  const timed = tasks.filter(({ tipoTarea, horaInicio }) => tipoTarea === 'FIJA' || horaInicio);
  for (const tarea of timed.sort((one, other) => startOf(one) - startOf(other))) {
    const scheduled = tarea.tipoTarea === 'FIJA' ? { ...tarea, horaInicio: minutesToClock(startOf(tarea)) } : tarea;
    const rango = taskTimeRange(scheduled);
    taskHourSpan(scheduled).forEach((hour, index, { length: totalTramos }) => {
      const indiceTramo = index + 1;
      const etiquetaContinuacion = blockLabel(rango, indiceTramo, totalTramos);
      const block: HourBlock = { tarea, rango, indiceTramo, totalTramos, etiquetaContinuacion };
      const slot = slotOf(hour);
      slot.bloques.push(block);
      if (index === 0) slot.inicios.push(tarea);
      else slot.continuaciones.push(block);
    });
  }
  return [...slots.values()].sort((one, other) => one.horaEntera - other.horaEntera);
}

export const monthOf = (date: string) => ({ anio: Number(date.slice(0, 4)), mes: Number(date.slice(5, 7)) });

/** Moves a date by some days, forth or back; a text that is no date counts as today. */
export function shiftIsoDate(date: string, days: number): string {
  const day = parseFechaSegura(/^\d{4}-\d\d-\d\d$/.test(date) ? date : todayIsoDate()) ?? new Date();
  day.setDate(day.getDate() + days);
  return formatearFechaInput(day);
}

export function weekStartMonday(date: string): string {
  const weekday = parseFechaSegura(date)?.getDay() ?? 1;
  return shiftIsoDate(date, -((weekday + 6) % 7));
}
