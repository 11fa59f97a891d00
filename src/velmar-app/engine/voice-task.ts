// Reads a task out of one dictated or typed sentence: when it is, how long it takes and what it is called.

import { detectTaskCategory } from './categories';
import { polishDictation } from './dictation';
import { evaluateGoalAlignment, type GoalAlignment } from './goal-alignment';
import type { LifeProfile } from './life-profile';
import type { Energy, Priority, TaskRecord } from './planning-records';
import { readWhen } from './when';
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

const fixedTaskWord = /\b(?:fija|fijo|clase|reunión|reunion|cita|examen|junta)\b/i;
const urgentWord = pattern('\\b(?:urgente|importante|examen|entrega|prioridad alta)\\b');
const typeWords = pattern('\\b(?:tarea )?(?:fija|flexible|flex|felx)\\b', 'gi');

const between = (value: number, least: number, most: number) => Math.min(most, Math.max(least, value));

export const wordTitle = (sentence: string): string => polishDictation(sentence, 'TAREA').textoPerfeccionado;

const titleOf = (rest: string, sentence: string): string =>
  wordTitle(rest.replace(typeWords, ' ').trim() || sentence) || capitalized(sentence);

/** Drafts the task that a sentence describes; where it names no day, for the one that the agenda shows. */
export function analyzeVoiceTask(
  { textoDictado, fechaReferencia }: VoiceTaskRequest,
  profile: Partial<LifeProfile>,
  now = new Date(),
): VoiceTaskAnalysis {
  const sentence = textoDictado.trim();
  const when = readWhen(sentence, now, fechaReferencia || undefined);
  const soundsFixed = fixedTaskWord.test(sentence);
  const tipoTarea = soundsFixed || when.isHourSaid ? 'FIJA' : 'FLEX';
  const categoria = detectTaskCategory(sentence, 'ESTUDIO').categoriaDetectada;
  const prioridad: Priority = urgentWord.test(sentence) ? 'ALTA' : 'MEDIA';
  const energiaRequerida: Energy = categoria === 'BIENESTAR' || prioridad === 'ALTA' ? 'ALTA' : 'MEDIA';
  const minutosEstimados = between(when.minutes ?? 35, 10, 720);
  const titulo = titleOf(when.rest, sentence);

  const evaluacionMetas = evaluateGoalAlignment({ titulo, tipoTarea, categoria, prioridad, minutosEstimados }, profile);
  const { alineacionMetasScore, feedbackIAMetas, metaVinculada } = evaluacionMetas;
  return {
    textoOriginal: sentence,
    tareaSugerida: {
      titulo,
      descripcion: 'Analizada y perfeccionada por el motor local de Tesmor Velmar.',
      tipoTarea,
      fechaProgramada: when.day,
      horaInicio: tipoTarea === 'FIJA' ? when.start : null,
      horaFin: tipoTarea === 'FIJA' ? when.end : null,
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
      fechaDetectadaEnAudio: when.namedDay !== null,
      etiquetaFechaDetectada: when.day,
      rangoHoraDetectadoEnAudio: when.isHourSaid,
      datosFaltantesFija: [],
      requiereConfirmacionHorario: tipoTarea === 'FIJA' && !when.isHourSaid,
    },
    explicacionIA: `Misión clasificada como ${tipoTarea} (${alineacionMetasScore}% alineada a tus metas).`,
    origenIA: 'VELMAR_OFFLINE_ENGINE',
    modeloIA: 'velmar-local-v2',
    tareaCreada: null,
  };
}
