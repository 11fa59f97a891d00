// Knows the ways to name hours, parts of the day and lengths.
import { DAY, HOUR, minutesUntil } from '../clock';
import { pattern } from '../words';
import { HOUR_NUMBER, NUMBER, numberOf } from './numbers';
import type { Parts, Phrase } from './sentence';

/** Half a day, after which a clock's face begins anew. */
export const HALF = 12 * HOUR;

/** A time of day in minutes from midnight; past 24 hours it belongs to the night after that day. */
export interface SpokenClock {
  minutes: number;
  /** Whether it can only be in this half of the day: "a las 4" may mean either. */
  isSure: boolean;
}

interface SpokenHours {
  start: SpokenClock;
  /** Missing where only the start was said. */
  length?: number;
}

const PART = '[ap]\\.?\\s*m\\b\\.?|(?:de|en|por) la (?:manana|tarde|noche|madrugada)|del medio\\s*dia|del dia(?! \\d)';

/** A clock's time: "4:30", "4 y media", "cuatro de la tarde". Its parts begin with the name. */
const clock = (name: string) =>
  `(?<${name}Hour>${HOUR_NUMBER})(?:[:.](?<${name}Minute>\\d\\d))?(?: y (?<${name}Past>media|cuarto|\\d\\d?))?(?: en punto)?(?:\\s*(?<${name}Part>${PART}))?(?![a-z\\d])`;

const UNIT = '(?:\\s*(?:horas|hrs?)\\b\\.?)?';

/** Moves a time into the part of the day that was said with it. */
export function inPart(clock: SpokenClock, part: string | undefined): SpokenClock {
  if (clock.isSure || !part) return clock;
  const inHalf = clock.minutes % HALF;
  if (part.endsWith('noche') && inHalf < 6 * HOUR) return { minutes: inHalf + DAY, isSure: true };
  const isMorning = /^a|madrugada$/.test(part) || (part.endsWith('manana') && inHalf >= HOUR);
  return { minutes: isMorning ? inHalf : inHalf + HALF, isSure: true };
}

function clockOf(parts: Parts, name: string): SpokenClock {
  const hour = parts[`${name}Hour`];
  const minutes = numberOf(hour) * HOUR + numberOf(parts[`${name}Minute`] ?? parts[`${name}Past`]);
  const isSure = minutes >= HALF + HOUR || hour?.startsWith('0') === true;
  return inPart({ minutes, isSure }, parts[`${name}Part`]);
}

const modulo = (value: number, by: number) => ((value % by) + by) % by;

/** Tells whether two numbers are hours: "de 4 a 6" or "4 - 6 pm", and not "el viernes 16 a las 5:30". */
const isRange = ({ lead, fromMinute, fromPart, the, toMinute, toPart }: Parts) =>
  lead || (!the && (fromMinute || fromPart || toMinute || toPart));

/** Numbers of these are no hours: "de 10 a 20 páginas". */
const COUNTED =
  '(?:min|km|veces|(?:minuto|kilo|pagina|hoja|vuelta|ejercicio|problema|pregunta|capitulo|alumno|persona|peso|dia)s?)\\b';

/** Reads start and end. What was said of the end goes for the start too: "de 4 a 6 de la tarde". */
function rangeOf(parts: Parts): SpokenHours | undefined {
  if (!isRange(parts)) return undefined;
  const [start, end] = [clockOf(parts, 'from'), clockOf(parts, 'to')];
  if (start.isSure && end.isSure) return { start, length: minutesUntil(start.minutes, end.minutes) };
  const length = modulo(end.minutes - start.minutes, HALF) || HALF;
  return { start: end.isSure ? { minutes: modulo(end.minutes - length, DAY), isSure: true } : start, length };
}

export const HOURS: readonly Phrase<SpokenHours>[] = [
  [
    pattern(
      `(?:\\b(?<lead>de|desde|entre) )?\\b(?:las? )?${clock('from')}\\s*(?:a|hasta|y|-)\\s*(?<the>las? )?${clock('to')}${UNIT}(?!\\s*${COUNTED})`,
      'gi',
    ),
    rangeOf,
  ],
  [
    pattern(`(?:\\bal? )?(?:\\bun )?\\b(?<before>cuarto|\\d\\d?) para las? ${clock('the')}`, 'gi'),
    ({ before, ...parts }) => {
      const { minutes, isSure } = clockOf(parts, 'the');
      return { start: { minutes: minutes - numberOf(before), isSure } };
    },
  ],
  [
    pattern(`\\b(?:(?:como )?a|a eso de|a partir de|antes de|despues de|para|desde) las? ${clock('the')}${UNIT}`, 'gi'),
    (parts) => ({ start: clockOf(parts, 'the') }),
  ],
  [
    pattern(`(?:\\bde (?:las? )?)?\\b${clock('the')}${UNIT}`, 'gi'),
    (parts) => (parts.theMinute || parts.thePart ? { start: clockOf(parts, 'the') } : undefined),
  ],
  [
    pattern('(?:\\b(?:al?|a la|(?:antes|despues) de(?:l| la)) )?\\bmedi[oa]\\s*(?<middle>dia|noche)\\b', 'gi'),
    ({ middle }) => ({ start: { minutes: middle === 'dia' ? HALF : DAY, isSure: true } }),
  ],
];

/** Parts of the day. What is done in one alone tells it too, and stays in the task's name. */
export const PARTS_OF_DAY: readonly Phrase<string>[] = [
  [pattern('\\b(?:(?:de|en|por) la|esta) (?<part>manana|tarde|noche|madrugada)\\b', 'gi'), ({ part }) => part],
  [/(?=\bcenar?\b)/g, () => 'noche'],
  [/(?=\b(?:desayun|despert|levant))/g, () => 'manana'],
];

const LENGTH = `(?:(?<minutes>${NUMBER})\\s*min(?:utos?)?|(?:(?<hours>${NUMBER})\\s*(?:horas?|hrs?)|hora(?= y))(?: y (?<more>${NUMBER})(?:\\s*min(?:utos?)?)?)?)\\b`;

function lengthOf({ minutes, hours = 'una', more }: Parts): number {
  if (minutes) return numberOf(minutes);
  return (hours === 'media' ? 30 : numberOf(hours) * HOUR) + numberOf(more);
}

const lengthAfter = (lead: string): readonly Phrase<number>[] => [
  [pattern(`(?<!\\b(?:y|cada) )\\b${lead}${LENGTH}`, 'gi'), lengthOf],
];

/** How long it is until the task: "en 20 minutos". */
export const WAITS = lengthAfter('(?:en|dentro de) ');
/** How long the task takes: "por 45 minutos". */
export const LENGTHS = lengthAfter('(?:durante|por) ');
/** The same where it is a part of the task's name: "Leer 2 horas". */
export const LENGTHS_IN_NAMES = lengthAfter('');
