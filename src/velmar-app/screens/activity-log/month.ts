// Writes months and days as the log shows them.
import type { ActivityLevel, ActivityLogDay } from '../../engine/activity-log';
import { agendaMonthNames } from '../../engine/agenda-time';
import { todayIsoDate } from '../../engine/clock';

/** Names of the weekdays; in this calendar the week begins on Sunday. */
export const logWeekdayNames = ['Dom', 'Lun', 'Mar', 'Mié', 'Jue', 'Vie', 'Sáb'];

export const levelStyles: Record<ActivityLevel, { label: string; badge: string; cell: string }> = {
  SOBRESALIENTE: { label: 'Día Sobresaliente', badge: 'is-ok', cell: 'bg-ok-soft' },
  CONSTANTE: { label: 'Ritmo Constante', badge: 'is-info', cell: 'bg-action-soft' },
  LIGERO: { label: 'Avance Ligero', badge: 'is-warn', cell: 'bg-warn-soft' },
  SIN_REGISTRO: { label: 'Sin registros aún', badge: '', cell: 'bg-surface' },
};

const partsOf = (month: string) => month.split('-').map(Number) as [year: number, month: number];

/** Writes a month: "Octubre 2026". */
export function monthTitle(month: string): string {
  const [year, number] = partsOf(month);
  return `${agendaMonthNames[number - 1]} ${year}`;
}

export function shiftMonth(month: string, steps: number): string {
  const [year, number] = partsOf(month);
  return todayIsoDate(new Date(year, number - 1 + steps, 1)).slice(0, 7);
}

/** Counts the empty places before the first day. */
export function leadingCells(month: string): number {
  const [year, number] = partsOf(month);
  return new Date(year, number - 1, 1).getDay();
}

/** Writes a duration: "45 min", "1h 30m", "2h". */
export function durationText(minutes: number): string {
  if (minutes < 60) return `${minutes} min`;
  const rest = minutes % 60;
  return `${Math.floor(minutes / 60)}h${rest ? ` ${rest}m` : ''}`;
}

/** Picks the day that was looked at, else today, else the last one with something in it, else the first. */
export function dayToShow(
  days: readonly ActivityLogDay[],
  selected: string,
  today: string,
): ActivityLogDay | undefined {
  const onDate = (date: string) => days.find(({ fecha }) => fecha === date);
  const isUsed = (day: ActivityLogDay) =>
    day.minutosEnfocados > 0 || day.tareasTotales > 0 || (day.registrosAnimo ?? []).length > 0;
  return onDate(selected) ?? onDate(today) ?? days.filter(isUsed).at(-1) ?? days[0];
}
