// Reads from a sentence when its task is to be: "mañana a las 10", "el jueves de 4 a 6 de la tarde", "por 45 minutos".
import { normalizarTextoBusqueda } from '../../runtime/formato/busqueda';
import { DIAS, MESES } from '../../runtime/formato/es-mx';
import { parseFechaSegura } from '../../runtime/formato/fecha';
import { shiftIsoDate, stillToCome } from './agenda-time';
import { DAY, HOUR, minuteOfDay, minutesToClock, minutesUntil, todayIsoDate } from './clock';
import { pattern } from './words';

interface When {
  /** The day that the sentence names; null where it leaves that open. */
  namedDay: string | null;
  /**
   * The task's day: without a named one the shown day, or the next where its hour is over. Empty where the sentence names
   * one that can't be read.
   */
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

/** Half a day, after which a clock's face begins anew. */
const HALF = 12 * HOUR;
const MORNING = 7 * HOUR;
/** The earliest time that each part of the day may mean; "a" and "p" stand for "a.m." and "p.m.". */
const PARTS = { a: 0, madrugada: 0, manana: HOUR, dia: HALF, p: HALF, tarde: HALF, noche: 18 * HOUR };

const PART = 'horas|hrs?\\b\\.?|[ap]\\.?\\s*m\\b\\.?|(?:de la|del|en la|por la) (?:madrugada|manana|dia|tarde|noche)';
/** A time of day: "4:30", "4 y media de la tarde". "De 15 a 20 minutos" and "de 10 a 20 páginas" name none. */
const CLOCK = `(?:[01]?\\d|2[0-4])(?::\\d\\d| y (?:media|cuarto))?(?:\\b|(?=[ap]m\\b))(?! (?:min|pag))(?:\\s*(?:${PART}))?`;

const WEEKDAYS = DIAS.map(normalizarTextoBusqueda);
const ANY_WEEKDAY = `(?:${WEEKDAYS.join('|')})`;
const WEEKDAY = `(?<weekday>${ANY_WEEKDAY})`;

/** Hours may belong to the day behind them: "a las 5 del viernes". */
const OF_DAY = `(?: del?(?= (?:manana|${ANY_WEEKDAY})\\b))?`;
const RANGE = pattern(`\\b(?:de|entre) (?:las? )?(?<from>${CLOCK}) (?:a|hasta|y) (?:las? )?(?<to>${CLOCK})${OF_DAY}`);
/** "Esta noche a las 9", "cada mañana a las 6". */
const PART_BEFORE = '\\b(?:esta|cada|las?) (?<part>manana|tarde|noche)s?';
const START = pattern(`(?<!cuarto )(?:(?<=${PART_BEFORE},? )|)\\b(?:(?:a|para) las?|hora) (?<from>${CLOCK})${OF_DAY}`);
/** "Junta 5 pm", "cita 10:30". */
const BARE_START = pattern(`\\b(?=\\d\\d?(?::\\d|\\s*[ap]\\.?\\s*m\\b))(?<from>${CLOCK})${OF_DAY}`);

/** "Esta noche cine a las 9": the hour may stand apart. In "comida a las 12 y en la noche cine" the night isn't its part. */
const PART_APART = pattern(`(?<!\\b(?:de|y en) )${PART_BEFORE}\\b`);
/** The earliest time that such an hour may mean: "en la mañana" may be said of something else than "a las 4". */
const FROM_APART: Record<string, number> = { manana: 5 * HOUR, tarde: HALF, noche: HALF };

const NEXT_IN_LIST = `,?(?: [yoa](?: el)?)? ${ANY_WEEKDAY}s?`;
/** "Los martes y jueves": the task's name keeps them, and its day is the next of them. */
const REPEATED_DAY = pattern(
  `(?<!\\bde )\\b(?:(?:los|cada) (?<weekday>${ANY_WEEKDAY}s?(?:${NEXT_IN_LIST})*)|cada (?<near>manana))\\b`,
);
const LISTED = `\\b(?<weekday>${ANY_WEEKDAY}(?:${NEXT_IN_LIST})+)`;
/** "Lunes, miércoles y viernes", "el martes o el jueves": the same. */
const LISTED_DAYS = pattern(`${LISTED}\\b`);
/** "Lunes a las 5 y miércoles", without its hour. "El viernes a las 9 y el jueves repasar" tells of another task. */
const LAST_LISTED_DAYS = pattern(`${LISTED}$`);

/** "Esta mañana" is no other day, and "el examen del lunes" tells of an exam, not of when to study for it. */
const LEAD = '(?<!\\b(?:la|los|cada|esta|del?) (?:proximo )?)\\b(?:(?:para|al|el|este|proximo) )*';
/** "Noviembre" or "nov". */
const MONTH = `(?<month>${MESES.map((month) => `${month}|${month.slice(0, 3)}`).join('|')}|sept)`;
const DATE = pattern(`${LEAD}(?:${WEEKDAY},? )?(?:dia )?(?<date>\\d\\d?) de ${MONTH}\\b\\.?`);
const NAMED_DAY = pattern(`${LEAD}(?:(?<near>hoy|manana|pasado manana)|${WEEKDAY}(?! (?:\\d|del?\\b)))\\b`);
/** "El viernes 16" and "el día 16", but neither "el viernes 3 tareas", "el día 5 del reto" nor another day's hour. */
const NUMBERED_DAY = pattern(
  `${LEAD}(?:${WEEKDAY},?|(?<=\\b[ae]l )dia) (?<date>\\d\\d?)\\b(?!:| (?:del?|k[gm]|[ap]m|(?!antes|despues)\\w+[aeiou]s)\\b)`,
);
/** "El 22", at the end: "el 3 A" is a class. */
const LAST_DATE = pattern('(?<!\\b(?:con|contra|de|hasta|por) )\\b(?:para )?el (?<date>\\d\\d?)$');
/** "El jueves de la próxima semana" stays in the task's name: better no day than a wrong one. */
const UNREAD_DAY = pattern(
  `(?<!\\bdel? (?:la )?)\\b(?:${WEEKDAY} (?:\\d|del?\\b)|(?:proxim[ao]|siguiente|otra) (?:semana|mes)\\b|(?:semana|mes) (?:proxim[ao]|que)\\b|fin(?:es)? de (?:semana|mes)\\b|(?:en|dentro de) (?:una? (?:dia|semana|mes)|\\w+ (?:dias|semanas|meses))\\b)`,
);

const NO_ACTIVITY = `${ANY_WEEKDAY}|ahi|compras|corrido|ida|las?|manana|mas|mi|noche|nuevo|paseo|preferencia|regreso|vuelta`;
/** "30 minutos de ejercicio" are exercise, but not "20 minutos de la casa a la escuela", "de nuevo" or "de lunes a viernes". */
const OF_WHAT = `(?: de\\b(?! (?:${NO_ACTIVITY})\\b))?`;
const LENGTH = pattern(
  `(?<!\\b(?:en|de|cada) )\\b(?:(?:por|durante) )?(?:(?<minutes>\\d+)\\s*min(?:utos?)?|(?:(?<hours>[\\d.]+|una|media)\\s*horas?|hora(?= y))(?: y (?<more>media|\\d+)(?: min(?:utos?)?)?)?)\\b${OF_WHAT}`,
);

/** Days in which each date comes at least once. */
const TWO_MONTHS = 62;

type Said = Partial<Record<string, string>>;

const partOf = (said: string): number | undefined => {
  const [part] = /(?<![a-z])(?:madrugada|manana|dia|tarde|noche|[ap](?=\.?\s*m\b))/.exec(said) ?? [];
  return PARTS[part as keyof typeof PARTS];
};

/** Reads a time of day as minutes from midnight: the first from `earliest` on, unless its part of the day was said. */
function clockOf(said: string, earliest: number): number {
  const [, hour = '', minute, past] = /^(\d+)(?::(\d+)| y (\w+))?/.exec(said) ?? [];
  const minutes = Number(hour) * HOUR + Number(minute ?? (past === 'media' ? 30 : past ? 15 : 0));
  if (minutes >= HALF + HOUR || hour.startsWith('0')) return minutes;
  const from = partOf(said) ?? earliest;
  return from + ((minutes - from + 2 * DAY) % HALF);
}

/** Reads start and end. What was said of the end goes for the start too: "de 4 a 6 de la tarde". */
function hoursOf({ from = '', to }: Said, earliest: number) {
  if (!to) return { start: clockOf(from, earliest) };
  const start = clockOf(from, partOf(to) === undefined ? earliest : clockOf(to, 0) - HALF);
  return { start: start < 0 ? start + DAY : start, length: minutesUntil(start, clockOf(to, start + 1)) };
}

function lengthOf({ minutes, hours = 'una', more }: Said): number {
  if (minutes) return Number(minutes);
  const whole = { una: 1, media: 0.5 }[hours] ?? Number(hours);
  return whole * HOUR + (more === 'media' ? 30 : Number(more ?? 0));
}

/** Finds the next day that a phrase may mean; none where weekday and date don't go together. A weekday alone is never today. */
function dayOf({ near, weekday, date, month }: Said, today: string): string | undefined {
  if (near) return shiftIsoDate(today, ['hoy', 'manana', 'pasado manana'].indexOf(near));
  const fits = (day: Date) =>
    (!date || day.getDate() === Number(date)) &&
    (month ? MESES[day.getMonth()]?.startsWith(month) : !weekday || weekday.includes(WEEKDAYS[day.getDay()] as string));
  const days = Array.from({ length: month ? 366 : TWO_MONTHS }, (_, index) =>
    shiftIsoDate(today, date ? index : index + 1),
  );
  return days.find((day) => fits(parseFechaSegura(day) as Date));
}

export function readWhen(text: string, now = new Date(), shownDay = todayIsoDate(now)): When {
  let rest = text.normalize('NFC').replace(/\s+/g, ' ').trim();
  /** Finds a phrase with or without its accents: each letter keeps its place. */
  const find = (phrase: RegExp) => phrase.exec(normalizarTextoBusqueda(rest));
  /** Takes a phrase out of the sentence. */
  function take(phrase: RegExp): Said | undefined {
    const found = find(phrase);
    if (!found) return undefined;
    const after = rest.slice(found.index + found[0].length);
    rest = `${rest.slice(0, found.index).trim()} ${after.trim()}`.replace(/^[\s,.;:]+/, '').trim();
    return { ...found.groups };
  }
  const listedDays = find(LISTED_DAYS)?.groups;
  const saidHours = take(RANGE) ?? take(START) ?? take(BARE_START);
  const saidLength = take(LENGTH);
  const saidDay =
    find(REPEATED_DAY)?.groups ??
    take(DATE) ??
    take(NUMBERED_DAY) ??
    listedDays ??
    find(LAST_LISTED_DAYS)?.groups ??
    take(NAMED_DAY) ??
    take(LAST_DATE);

  const today = todayIsoDate(now);
  const namedDay = (saidDay && dayOf(saidDay, today)) ?? null;
  const isUnread = !namedDay && (saidDay !== undefined || find(UNREAD_DAY) !== null);
  const day = namedDay ?? (isUnread ? '' : shownDay);
  const minute = day === today ? minuteOfDay(now) : 0;
  const minutes = saidLength ? lengthOf(saidLength) : null;

  const saidFrom = PARTS[saidHours?.part as keyof typeof PARTS] ?? FROM_APART[find(PART_APART)?.groups?.part ?? ''];
  const hoursFrom = (earliest: number) =>
    saidHours && { length: minutes ?? HOUR, ...hoursOf(saidHours, saidFrom ?? earliest) };
  // "A las 11" is tonight for who says so in the evening, or says "hoy".
  const latest = namedDay || minute >= PARTS.noche ? HALF : HALF - 2 * HOUR;
  const next = hoursFrom(Math.min(Math.max(MORNING, minute - HOUR), latest));
  const isOver = next !== undefined && !namedDay && next.start + next.length <= minute;
  const hours = isOver ? hoursFrom(MORNING) : next;
  const start = hours?.start ?? stillToCome(9 * HOUR, minute);
  return {
    namedDay,
    day: day && shiftIsoDate(day, isOver || start >= DAY ? 1 : 0),
    isHourSaid: hours !== undefined,
    start: minutesToClock(start),
    end: minutesToClock(start + (hours?.length ?? minutes ?? HOUR)),
    minutes: hours?.length ?? minutes,
    rest,
  };
}
