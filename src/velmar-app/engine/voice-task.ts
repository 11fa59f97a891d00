// Reads a task out of one dictated or typed sentence: when it is, how long it takes and what it is called.

import { detectTaskCategory } from './categories';
import { minutesToClock, todayIsoDate } from './clock';
import { polishDictation } from './dictation';
import { evaluateGoalAlignment, type GoalAlignment } from './goal-alignment';
import type { LifeProfile } from './life-profile';
import type { Energy, Priority, TaskRecord } from './planning-records';
import { capitalized, pattern } from './words';

export interface VoiceTaskRequest {
  textoDictado: string;
  /** The day that the agenda shows. */
  fechaReferencia?: string;
}

type VoiceTaskDraft = Pick<
  TaskRecord,
  | 'titulo'
  | 'descripcion'
  | 'tipoTarea'
  | 'fechaProgramada'
  | 'horaInicio'
  | 'horaFin'
  | 'prioridad'
  | 'energiaRequerida'
  | 'categoria'
  | 'minutosEstimados'
  | 'minutosDescansoSugerido'
  | 'alineacionMetasScore'
  | 'feedbackIAMetas'
  | 'metaVinculada'
>;

export interface VoiceTaskAnalysis {
  textoOriginal: string;
  tareaSugerida: VoiceTaskDraft;
  evaluacionMetas: GoalAlignment;
  deteccion: {
    mencionaTipoExplicito: TaskRecord['tipoTarea'];
    fechaDetectadaEnAudio: boolean;
    etiquetaFechaDetectada: string;
    rangoHoraDetectadoEnAudio: boolean;
    datosFaltantesFija: string[];
    requiereConfirmacionHorario: boolean;
  };
  explicacionIA: string;
  origenIA: string;
  modeloIA: string;
  tareaCreada: null;
}

const CLOCK = '(\\d{1,2})(?::(\\d{2}))?';
const PART_OF_DAY = '(am|pm|de la (?:mañana|manana|tarde|noche))';
const ANY_PART_OF_DAY = '(am|pm|de la (?:mañana|manana|tarde|noche|madrugada))';
const RANGE = `\\bde ${CLOCK}\\s*(?:${ANY_PART_OF_DAY}\\b)?\\s*(?:a|hasta)(?: las?)?\\s*${CLOCK}\\s*${ANY_PART_OF_DAY}?\\b`;
const HOUR_AND_PART = `${CLOCK}\\s*(?:${PART_OF_DAY}\\b)?`;

const timeRange = pattern(RANGE);
const singleTime = pattern(`(?:a las?|hora) ${HOUR_AND_PART}`);
const fixedTaskWord = /\b(?:fija|fijo|clase|reunión|reunion|cita|examen|junta)\b/i;
const urgentWord = pattern('\\b(?:urgente|importante|examen|entrega|prioridad alta)\\b');
const dayWord = /\b(?:hoy|mañana)\b/i;
const hourAndHalf = pattern('\\b(?:una|1) hora y media\\b');
const saidMinutes = /\b(\d{1,3})\s*(?:min|minutos?)\b/i;
const saidHours = /\b(\d{1,2})\s*horas?\b/i;

/** Phrases that tell of the task's other fields, and don't belong in its title. */
const notInTitle = [
  pattern('\\b(?:tarea )?(?:fija|flexible|flex|felx)\\b', 'gi'),
  pattern(RANGE, 'gi'),
  pattern(`(?<!\\p{L})a las? ${HOUR_AND_PART}`, 'giu'),
  pattern('\\b(?:hoy|(?:pasado )?mañana|manana)\\b', 'gi'),
  pattern('\\b(?:durante|por) \\d{1,3}\\s*(?:min|minutos?|horas?)\\b', 'gi'),
];

const between = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value));

function readHour(hour: string | undefined, partOfDay = ''): number {
  const said = Math.min(23, Number(hour));
  if (/pm|tarde|noche/i.test(partOfDay)) return said >= 1 && said <= 11 ? said + 12 : said;
  return partOfDay && said === 12 ? 0 : said;
}

interface SaidTime {
  start: string;
  end: string;
  minutes: number;
}

function findTime(sentence: string): SaidTime | null {
  const range = timeRange.exec(sentence);
  if (range) {
    const [, fromHour, fromMinute = '0', fromPart, toHour, toMinute = '0', toPart] = range;
    const from = readHour(fromHour, fromPart);
    let to = readHour(toHour, toPart);
    if (!toPart && to < from && to >= 1 && to <= 11 && from <= 14) to += 12;
    const start = from * 60 + Number(fromMinute);
    const end = to * 60 + Number(toMinute);
    const minutes = end === start ? 60 : (end - start + 1440) % 1440;
    return { start: minutesToClock(start), end: minutesToClock(end), minutes };
  }
  const [, hour, minute = '0', part] = singleTime.exec(sentence) ?? [];
  if (!hour) return null;
  const start = readHour(hour, part) * 60 + Number(minute);
  return { start: minutesToClock(start), end: minutesToClock(start + 60), minutes: 60 };
}

function findMinutes(sentence: string, time: SaidTime | null): number {
  if (hourAndHalf.test(sentence)) return 90;
  const minutes = saidMinutes.exec(sentence)?.[1];
  if (minutes) return between(Number(minutes), 10, 720);
  const hours = saidHours.exec(sentence)?.[1];
  if (hours) return between(Number(hours) * 60, 15, 720);
  return time ? between(time.minutes, 15, 720) : 35;
}

function findTitle(sentence: string): string {
  const rest = notInTitle.reduce((text, part) => text.replace(part, ' '), sentence).trim();
  return polishDictation(rest || sentence, 'TAREA').textoPerfeccionado || capitalized(sentence);
}

/** Drafts a task for the day that the agenda shows, whatever day the sentence names: the person sees it in the form. */
export function analyzeVoiceTask(
  { textoDictado, fechaReferencia }: VoiceTaskRequest,
  profile: Partial<LifeProfile>,
): VoiceTaskAnalysis {
  const sentence = textoDictado.trim();
  const time = findTime(sentence);
  const soundsFixed = fixedTaskWord.test(sentence);
  const tipoTarea = soundsFixed || time ? 'FIJA' : 'FLEX';
  const categoria = detectTaskCategory(sentence, 'ESTUDIO').categoriaDetectada;
  const prioridad: Priority = urgentWord.test(sentence) ? 'ALTA' : 'MEDIA';
  const energiaRequerida: Energy = categoria === 'BIENESTAR' || prioridad === 'ALTA' ? 'ALTA' : 'MEDIA';
  const minutosEstimados = findMinutes(sentence, time);
  const titulo = findTitle(sentence);
  const fechaProgramada = fechaReferencia || todayIsoDate();

  const evaluacionMetas = evaluateGoalAlignment({ titulo, tipoTarea, categoria, prioridad, minutosEstimados }, profile);
  const { alineacionMetasScore, feedbackIAMetas, metaVinculada } = evaluacionMetas;
  return {
    textoOriginal: sentence,
    tareaSugerida: {
      titulo,
      descripcion: 'Analizada y perfeccionada por el motor local de Tesmor Velmar.',
      tipoTarea,
      fechaProgramada,
      horaInicio: tipoTarea === 'FIJA' ? (time?.start ?? '09:00') : null,
      horaFin: tipoTarea === 'FIJA' ? (time?.end ?? '10:00') : null,
      prioridad,
      energiaRequerida,
      categoria,
      minutosEstimados,
      minutosDescansoSugerido: between(Math.round(minutosEstimados * 0.2), 5, 180),
      alineacionMetasScore,
      feedbackIAMetas,
      metaVinculada,
    },
    evaluacionMetas,
    deteccion: {
      mencionaTipoExplicito: soundsFixed ? 'FIJA' : 'FLEX',
      fechaDetectadaEnAudio: dayWord.test(sentence),
      etiquetaFechaDetectada: fechaProgramada,
      rangoHoraDetectadoEnAudio: time !== null,
      datosFaltantesFija: [],
      requiereConfirmacionHorario: tipoTarea === 'FIJA' && time === null,
    },
    explicacionIA: `Misión clasificada como ${tipoTarea} (${alineacionMetasScore}% alineada a tus metas).`,
    origenIA: 'VELMAR_OFFLINE_ENGINE',
    modeloIA: 'velmar-local-v2',
    tareaCreada: null,
  };
}
