// Days and times of day as texts. A day is "2026-10-09" and a time "07:05" on every device; only moments that name
// their time zone are converted to the person's own.
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { dosCifras } from '../../runtime/formato/texto';

export const HOUR = 60;
export const DAY = 24 * HOUR;
const DATE = /^\d{4}-\d\d-\d\d$/;
const TIME = /^\d\d:\d\d$/;
const ZONE = /(?:z|[+-]\d\d:?\d\d)$/i;

/** The person's time zone; undefined where it is this device's own. */
let timeZone: string | undefined;

/** Works something out by the clock of a person who is elsewhere: a server's own day and hour aren't theirs. */
export function inTimeZone<Result>(theirs: string | undefined, work: () => Result): Result {
  const before = timeZone;
  timeZone = theirs;
  try {
    return work();
  } finally {
    timeZone = before;
  }
}

/** Writes a moment as "2026-10-13 14:05:00", by the clock of that zone. */
const inWords = (date: Date) => date.toLocaleString('sv-SE', { timeZone });

export const todayIsoDate = (date = new Date()): string =>
  timeZone ? inWords(date).slice(0, 10) : formatearFechaInput(date);

export const nowClockText = (date = new Date()): string =>
  timeZone ? inWords(date).slice(11, 16) : `${dosCifras(date.getHours())}:${dosCifras(date.getMinutes())}`;

export const minuteOfDay = (date: Date): number => clockPrefixMinutes(nowClockText(date)) ?? 0;

/** Reads minutes since midnight from a text that begins with a time of day; null for anything else. */
export function clockPrefixMinutes(text: unknown): number | null {
  const [, hour, minute] = (typeof text === 'string' && /^(\d\d?):(\d\d)/.exec(text.trim())) || [];
  const inDay = Number(hour) < 24 && Number(minute) < 60;
  return inDay ? Number(hour) * 60 + Number(minute) : null;
}

/** Writes any number of minutes as a time of day: past midnight it begins anew. */
export function minutesToClock(minutes: number): string {
  const inDay = ((Math.round(minutes) % DAY) + DAY) % DAY;
  return `${dosCifras(Math.floor(inDay / 60))}:${dosCifras(inDay % 60)}`;
}

/** Counts from one time of day to the next: an end that isn't later lies on the following day. */
export const minutesUntil = (start: number, end: number) => (end > start ? end - start : end - start + DAY);

/** Counts minutes between two times of day, past midnight too; null for under 5 minutes or over 12 hours. */
export function durationBetween(start: unknown, end: unknown): number | null {
  const from = clockPrefixMinutes(start);
  const to = clockPrefixMinutes(end);
  if (from === null || to === null) return null;
  const minutes = minutesUntil(from, to);
  return minutes >= 5 && minutes <= 720 ? minutes : null;
}

function momentOf(text: string): Date | null {
  const moment = new Date(text);
  return Number.isNaN(moment.getTime()) ? null : moment;
}

/** Gives the day of a record's date or moment, in the person's own time zone. */
export function toIsoDateText(value: unknown, otherwise = ''): string {
  const text = String(value || '').trim();
  if (DATE.test(text)) return text;
  const moment = text.includes('T') || ZONE.test(text) ? momentOf(text) : null;
  return moment ? todayIsoDate(moment) : text.slice(0, 10) || otherwise;
}

/** Gives the time of day of a record's moment, in the person's own time zone. */
export function toClockText(value: unknown, otherwise = '09:00'): string {
  const text = String(value || '').trim();
  if (TIME.test(text)) return text;
  const moment = ZONE.test(text) ? momentOf(text) : null;
  return moment ? nowClockText(moment) : (/^\d{4}-\d\d-\d\d[T ](\d\d:\d\d)/.exec(text)?.[1] ?? otherwise);
}
