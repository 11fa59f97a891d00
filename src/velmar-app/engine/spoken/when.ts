// Reads from a sentence when its task is to be: "mañana a las 10", "el jueves de 4 a 6 de la tarde", "en 20 minutos".
import { shiftIsoDate, stillToCome } from '../agenda-time';
import { DAY, HOUR, minuteOfDay, minutesToClock, todayIsoDate } from '../clock';
import { dayPhrases } from './days';
import { HALF, HOURS, inPart, LENGTHS, LENGTHS_IN_NAMES, PARTS_OF_DAY, type SpokenClock, WAITS } from './hours';
import { listenTo } from './sentence';

interface When {
  /** The day that the sentence names; null where it leaves that open. */
  namedDay: string | null;
  /** The task's day: without a named one the shown day, or the next where its hour is over. */
  day: string;
  isHourSaid: boolean;
  /** Start and end as "16:00"; where no hour was said, usual ones. */
  start: string;
  end: string;
  /** How long the task takes; null where nothing tells. */
  minutes: number | null;
  /** What else was said. */
  rest: string;
}

/** The longest wait for an hour of the night that nobody has called one: "a la 1", said at 11 in the evening. */
const SOON = 3 * HOUR;
/** The end of the night that still belongs to a day. */
const DAWN = DAY + 6 * HOUR;

interface Today {
  minute: number;
  isNamed: boolean;
}

/** Finds the start that a clock's time means, in minutes from the day's beginning. */
function startOf({ minutes, isSure }: SpokenClock, length: number, today: Today | null): number {
  const inDay = isSure ? [minutes] : [minutes % HALF, (minutes % HALF) + HALF];
  const isUsual = (start: number) => isSure || (start % DAY >= 7 * HOUR && (start % DAY) + length <= DAY);
  const usual = inDay.find(isUsual) ?? minutes;
  if (!today) return usual;
  const { minute, isNamed } = today;
  const toCome = [...inDay, ...inDay.map((start) => start + DAY)].filter(
    (start) => start + length > minute && (!isNamed || start < DAWN),
  );
  return toCome.find((start) => isUsual(start) || (start >= minute && start <= minute + SOON)) ?? usual;
}

/** The usual hours of the parts of the day, and how long a task of that part can still begin. */
const USUAL_HOURS: Partial<Record<string, number>> = { madrugada: 5, tarde: 16, noche: 20 };
const PART_LENGTH = 3 * HOUR;

/** Proposes a start where no hour was said: a part of today that is over means that of tomorrow. */
function usualStart(part: string | undefined, today: Today | null): number {
  const start = (USUAL_HOURS[part ?? ''] ?? 9) * HOUR;
  if (!today) return start;
  const isOver = part !== undefined && !today.isNamed && start + PART_LENGTH <= today.minute;
  return isOver ? start + DAY : stillToCome(start, today.minute);
}

/** Gives a sentence without how long its task takes. */
export function withoutLength(text: string): string {
  const sentence = listenTo(text);
  if (sentence.take(LENGTHS) === undefined) sentence.take(LENGTHS_IN_NAMES);
  return sentence.rest();
}

export function readWhen(text: string, now = new Date(), shownDay = todayIsoDate(now)): When {
  const sentence = listenTo(text);
  const date = todayIsoDate(now);
  const minute = minuteOfDay(now);

  const wait = sentence.take(WAITS);
  const hours =
    wait === undefined ? sentence.take(HOURS) : { start: { minutes: minute + wait, isSure: true }, length: undefined };
  const namedDay = sentence.take(dayPhrases(date)) ?? null;
  const part = hours ? sentence.take(PARTS_OF_DAY) : sentence.hear(PARTS_OF_DAY);
  const saidLength = sentence.take(LENGTHS) ?? sentence.hear(LENGTHS_IN_NAMES);

  const length = hours?.length ?? saidLength ?? HOUR;
  const day = namedDay ?? (wait === undefined ? shownDay : date);
  const today = day === date ? { minute, isNamed: namedDay !== null } : null;
  const start = hours ? startOf(inPart(hours.start, part), length, today) : usualStart(part, today);
  return {
    namedDay,
    day: shiftIsoDate(day, Math.floor(start / DAY)),
    isHourSaid: hours !== undefined,
    start: minutesToClock(start),
    end: minutesToClock(start + length),
    minutes: hours ? length : (saidLength ?? null),
    rest: sentence.rest(),
  };
}
