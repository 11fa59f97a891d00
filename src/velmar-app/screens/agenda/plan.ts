// Works out what the agenda shows: which days and tasks, in which order, under which title.
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { dosCifras } from '../../../runtime/formato/texto';
import { porClave } from '../../../runtime/orden';
import { agendaMonthNames, agendaWeekdayNames, monthOf, shiftIsoDate, weekStartMonday } from '../../engine/agenda-time';
import { isDone, isFixed, type TaskRecord } from '../../engine/planning-records';
import type { Month } from '../../root/contract';

export type AgendaView = 'MES' | 'SEMANA' | 'DIA';

/**
 * Keeps the first ten characters, so "2024-06-03T00:00:00" and "2024-06-03" fall on one day. A
 * task without a date gives an empty string.
 */
export const dateOf = ({ fechaProgramada }: Pick<TaskRecord, 'fechaProgramada'>) =>
  (fechaProgramada ?? '').slice(0, 10);
export const doneOf = (tasks: readonly TaskRecord[]) => tasks.filter(isDone).length;

export const isInMonth = (date: string, { anio, mes }: Month) => date.startsWith(`${anio}-${dosCifras(mes)}-`);

export const monthAfter = ({ anio, mes }: Month, months: number): Month => {
  // Counts months from year 0, so steps across a year need no special case: January 2025 less one
  // is 24299, which gives year 2024 and remainder 11, thus month 12.
  const count = anio * 12 + mes - 1 + months;
  return { anio: Math.floor(count / 12), mes: (count % 12) + 1 };
};

/**
 * Fixed tasks come first, then the earlier start. One without a start counts as 23:59 and so goes
 * behind the timed ones of its kind.
 */
const inDayOrder = (one: TaskRecord, other: TaskRecord) =>
  Number(isFixed(other)) - Number(isFixed(one)) || porClave(one.horaInicio ?? '23:59', other.horaInicio ?? '23:59');

export type TasksByDate = ReadonlyMap<string, readonly TaskRecord[]>;

/** Groups tasks by day. Of one that stands in several lists the last copy counts. */
export function tasksByDate(...lists: (readonly TaskRecord[])[]): TasksByDate {
  // A later entry with the same id replaces the earlier one, so callers must pass the fresher list
  // last.
  const tasks = new Map(lists.flat().map((task) => [task.idTarea, task]));
  const days = new Map<string, TaskRecord[]>();
  for (const task of [...tasks.values()].sort(inDayOrder)) {
    const date = dateOf(task);
    // Tasks arrive sorted, so appending keeps the day's order. Undated ones are left out. The
    // map's own keys follow that sorting too, not the calendar.
    if (date) days.set(date, [...(days.get(date) ?? []), task]);
  }
  return days;
}

export interface WeekDay {
  date: string;
  /** "Lun" */
  name: string;
  day: number;
  /** "Oct" */
  month: string;
}

const shortMonth = (date: string) => agendaMonthNames[monthOf(date).mes - 1]?.slice(0, 3) ?? '';

export function weekDaysOf(date: string): WeekDay[] {
  const monday = weekStartMonday(date);
  // The index serves as the distance from Monday, so the names must be listed from Monday on.
  return agendaWeekdayNames.map((name, index) => {
    const day = shiftIsoDate(monday, index);
    return { date: day, name, day: Number(day.slice(8)), month: shortMonth(day) };
  });
}

/** Gives the number of a weekday, from 0 for Monday. */
export const weekdayOf = (date: string) => weekDaysOf(date).findIndex((day) => day.date === date);

export function monthDates({ anio, mes }: Month): string[] {
  const first = `${anio}-${dosCifras(mes)}-01`;
  // Day 0 of the following month is the last of this one: `mes` counts from 1 but `Date` from 0,
  // so `new Date(2024, 2, 0)` is 29 February.
  return Array.from({ length: new Date(anio, mes, 0).getDate() }, (_, index) => shiftIsoDate(first, index));
}

const written = (form: string) => {
  const write = formatoDeFecha(form);
  // A date that can't be parsed is written as the current day instead of failing.
  return (date: string) => write(parseFechaSegura(date) ?? new Date());
};
const dayInWords = written('EEEE, d de MMMM de yyyy');
export const monthInWords = written('de MMMM de yyyy');

export function periodTitle(view: AgendaView, { anio, mes }: Month, selected: string): string {
  if (view === 'MES') return `${agendaMonthNames[mes - 1]} ${anio}`;
  if (view === 'DIA') return dayInWords(selected);
  const week = weekDaysOf(selected);
  const [from, to] = [week[0], week[6]].map((day) => ({
    text: `${day?.day} ${day?.month}`,
    year: day?.date.slice(0, 4),
  }));
  // The first year is written only where the week crosses into another: "30 Dic 2024 al 5 Ene
  // 2025", but "3 Jun al 9 Jun 2024".
  const fromYear = from?.year === to?.year ? '' : ` ${from?.year}`;
  return `${from?.text}${fromYear} al ${to?.text} ${to?.year}`;
}

/** Gives the day of a new task where nobody has pointed at one. */
export function dateForNewTask(view: AgendaView, month: Month, selected: string, today: string): string {
  // The month view can be turned away from the selected day, and a task put there would land out
  // of sight.
  if (view !== 'MES' || isInMonth(selected, month)) return selected;
  return isInMonth(today, month) ? today : `${month.anio}-${dosCifras(month.mes)}-01`;
}

/** Gives the Monday of a shown week that isn't wholly in the month's list; null where nothing is missing. */
export function missingWeek(view: AgendaView, month: Month, selected: string): string | null {
  const monday = weekStartMonday(selected);
  // Both ends are enough for a week: seven days in a row can't leave a month and come back to it.
  const shown = view === 'SEMANA' ? [monday, shiftIsoDate(monday, 6)] : [selected];
  return shown.every((date) => isInMonth(date, month)) ? null : monday;
}
