// Knows the ways to name a day.
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { DIAS, MESES } from '../../../runtime/formato/es-mx';
import { parseFechaSegura } from '../../../runtime/formato/fecha';
import { shiftIsoDate, weekStartMonday } from '../agenda-time';
import { pattern } from '../words';
import { NUMBER, numberOf } from './numbers';
import { type Parts, type Phrase, TAKEN } from './sentence';

const WEEKDAYS = DIAS.map(normalizarTextoBusqueda);
const WEEKDAY = `(?<weekday>${WEEKDAYS.join('|')})`;
const DATE = '(?<date>\\d\\d?)';
const MONTH = `(?<month>${MESES.join('|')})`;
const NEXT_WEEK = '(?:(?:proxima|otra) semana|semana que (?:viene|entra))';

/** What follows a school group, and never the word "a": "el 3 A mañana", but "el 3 a comer". */
const AFTER_GROUP = `\\s*(?:$|[${TAKEN},.;:]|(?:(?:(?:el|este) )?(?:proximo )?(?:${WEEKDAYS.join('|')})|el (?:dia )?\\d\\d?|hoy|manana|pasado manana|esta (?:manana|tarde|noche)|del?|en|con|para|por|sobre|y)\\b)`;
const GROUP = `(?:[b-df-h]\\b|e\\b(?! h?i)|a\\b(?=${AFTER_GROUP}))`;
const PART_OF_COURSE = '(?:grado|parcial|periodo|(?:bi|tri|cuatri|se)mestre)\\b';
const SUBJECT =
  '(?:mate(?:s|maticas)?|espanol|ingles|fisica|quimica|biologia|historia|geografia|civica|ciencias|artes|calculo|algebra|literatura)\\b';

/** "Sacar el 10 en mate", but "Examen el 10 en mate". */
const MARK = `(?<=\\b(?:por|sac\\S+|obt\\S+) el )(?:[5-9]|10) en ${SUBJECT}`;

/** Numbers that are no days at school: "el 3 A", "el 3°", "el 2 parcial", and marks. */
const AT_SCHOOL = `(?:\\d\\d?\\s*[°º]?\\s*${GROUP}|[2-9][°º]|[1-6][°º]?\\s*${PART_OF_COURSE}|${MARK})`;

/** What people mean by "en ocho días" and "en quince días": a week and a fortnight. */
const WEEKS_IN_DAYS: Partial<Record<number, number>> = { 8: 7, 15: 14 };

/** Finds the next day that fits, from so many days on. */
function nextDay(today: string, from: number, fits: (day: Date) => boolean): string | undefined {
  const dates = Array.from({ length: 366 }, (_, days) => shiftIsoDate(today, from + days));
  return dates.find((date) => fits(parseFechaSegura(date) as Date));
}

/** Tells whether a day is among the last ones of its month. */
const isAmongLast = (days: number, day: Date) =>
  new Date(day.getFullYear(), day.getMonth(), day.getDate() + days).getMonth() !== day.getMonth();

type DayOf = (today: string, parts: Parts) => string | undefined;

const isInMonth = (day: Date, month?: string) =>
  !month || [MESES[day.getMonth()], String(day.getMonth() + 1)].includes(month.replace(/^0/, ''));

const dateOf: DayOf = (today, { date = 1, month }) =>
  nextDay(today, 0, (day) => day.getDate() === Number(date) && isInMonth(day, month));

const DAYS: readonly [said: string, dayOf: DayOf][] = [
  ['(?<date>\\d{4}-\\d\\d-\\d\\d)', (_, { date }) => date],
  [`pasado manana(?:,? ${WEEKDAY})?`, (today) => shiftIsoDate(today, 2)],
  [`(?<!\\b(?:la|esta) )manana(?:,? ${WEEKDAY})?`, (today) => shiftIsoDate(today, 1)],
  [`hoy(?: mismo)?(?:,? ${WEEKDAY})?|(?=esta (?:manana|tarde|noche))`, (today) => today],
  [`(?:${WEEKDAY},? )?(?:el )?(?:dia )?(?:${DATE}|primero) de ${MONTH}`, dateOf],
  [`(?:${WEEKDAY}|el|al|dia) ${DATE}/(?<month>\\d\\d?)`, dateOf],
  [`(?:${WEEKDAY}|el|al|dia) (?!${AT_SCHOOL})${DATE}`, dateOf],
  [
    `ultimo ${WEEKDAY} de(?:l mes| este mes| ${MONTH})`,
    (today, { weekday, month }) =>
      nextDay(today, 0, (day) => WEEKDAYS[day.getDay()] === weekday && isAmongLast(7, day) && isInMonth(day, month)),
  ],
  [
    `${WEEKDAY} de la ${NEXT_WEEK}`,
    (today, { weekday }) =>
      nextDay(shiftIsoDate(weekStartMonday(today), 7), 0, (day) => WEEKDAYS[day.getDay()] === weekday),
  ],
  [
    `${WEEKDAY}(?: proximo| que viene)?`,
    (today, { weekday }) => nextDay(today, 1, (day) => WEEKDAYS[day.getDay()] === weekday),
  ],
  [NEXT_WEEK, (today) => shiftIsoDate(weekStartMonday(today), 7)],
  ['fin de semana', (today) => nextDay(today, 0, (day) => day.getDay() % 6 === 0)],
  ['fin(?:es|al)? de mes|ultimo dia del mes', (today) => nextDay(today, 0, (day) => isAmongLast(1, day))],
  [
    `(?:en|dentro de) (?<count>${NUMBER}) (?<unit>dia|semana)s?`,
    (today, { count, unit }) => {
      const number = numberOf(count);
      return shiftIsoDate(today, unit === 'semana' ? number * 7 : (WEEKS_IN_DAYS[number] ?? number));
    },
  ],
];

/** "El examen del lunes" tells of an exam, not of when to study for it; with an hour beside it a day is the task's own. */
const isAside = ({ of, hour, hourBefore }: Parts) => of !== undefined && !hour && !hourBefore;

const PATTERNS = DAYS.map(([said, dayOf]) => {
  const lead = `(?<hourBefore>${TAKEN}\\s*)?(?<of>\\bdel? )?(?:\\b(?:para|desde|al|(?<!\\d[°º]?\\s*)a|el|la|los|este|proximo|cada) )*(?<!\\bdel \\d\\d? (?:al )?)`;
  return [pattern(`${lead}\\b(?:${said})\\b(?<hour>\\s*${TAKEN})?`, 'gi'), dayOf] as const;
});

export const dayPhrases = (today: string): Phrase<string>[] =>
  PATTERNS.map(([said, dayOf]) => [said, (parts) => (isAside(parts) ? undefined : dayOf(today, parts))]);
