// Works out what becomes of a task's form when the person types, speaks or asks for help.

import { defaultEndTime, parseClockMinutes, proposedStart, taskTimeRange } from '../../engine/agenda-time';
import { ORIGINAL, type PolishResult } from '../../engine/dictation';
import type { TaskRecord, TaskType } from '../../engine/planning-records';
import { suggestedBreak } from '../../engine/tasks';
import { analyzeVoiceTask, type VoiceTaskAnalysis, wordTitle } from '../../engine/voice-task';
import type { NewTaskRequest } from './actions';
import { dateOf } from './plan';

export interface TaskFormState {
  type: TaskType;
  title: string;
  description: string;
  date: string;
  start: string;
  end: string;
  minutes: number;
  priority: TaskRecord['prioridad'];
  energy: TaskRecord['energiaRequerida'];
  category: TaskRecord['categoria'];

  dictated: string;
  /** The sentence that was last analysed. */
  analysed: string;
  /** The sentence whose day, hour and name the fields hold. */
  applied: string;
  explanation: string | null;
  /** The title's number of words before and after Velmar has shortened it. */
  polished: Pick<PolishResult, 'palabrasOriginales' | 'palabrasFinales'> | null;
  hint: string | null;
}

const nothingDictated = { dictated: '', analysed: '', applied: '', explanation: null, polished: null, hint: null };

export function newTaskForm({ date, type = 'FLEX', start = proposedStart(date) }: NewTaskRequest): TaskFormState {
  const minutes = type === 'FIJA' ? 60 : 30;
  return {
    type,
    title: '',
    description: '',
    date,
    start,
    end: defaultEndTime(start, minutes),
    minutes,
    priority: 'MEDIA',
    energy: 'MEDIA',
    category: 'ESTUDIO',
    ...nothingDictated,
  };
}

export function editTaskForm(task: TaskRecord): TaskFormState {
  const { horaInicioEfectiva, horaFinEfectiva, duracionMinutos } = taskTimeRange(task);
  const start = horaInicioEfectiva ?? proposedStart(dateOf(task));
  return {
    type: task.tipoTarea || 'FLEX',
    title: task.titulo ?? '',
    description: task.descripcion ?? '',
    date: dateOf(task),
    start,
    end: horaFinEfectiva ?? defaultEndTime(start, duracionMinutos),
    minutes: duracionMinutos,
    priority: task.prioridad || 'MEDIA',
    energy: task.energiaRequerida || 'MEDIA',
    category: task.categoria || 'ESTUDIO',
    ...nothingDictated,
  };
}

const withinLimits = (minutes: number) => Math.min(720, Math.max(5, Math.round(minutes)));

/** Counts minutes from one time to the next, through midnight; null where one can't be read or both are the same. */
function span(start: string, end: string): number | null {
  const [from, to] = [parseClockMinutes(start), parseClockMinutes(end)];
  if (from === null || to === null || from === to) return null;
  return withinLimits((to - from + 1440) % 1440);
}

export const withStart = (form: TaskFormState, start: string): TaskFormState => ({
  ...form,
  start,
  end: defaultEndTime(start, form.minutes),
});

export const withEnd = (form: TaskFormState, end: string): TaskFormState => ({
  ...form,
  end,
  minutes: span(form.start, end) ?? form.minutes,
});

export function withMinutes(form: TaskFormState, typed: number): TaskFormState {
  const minutes = withinLimits(typed || 25);
  return { ...form, minutes, end: defaultEndTime(form.start, minutes) };
}

/** Takes in a dictated sentence. The title follows it until the person gives it words of its own. */
export function withDictated(form: TaskFormState, dictated: string): TaskFormState {
  const follows = !form.title.trim() || form.title === form.dictated.trim();
  return { ...form, dictated, title: follows && dictated.trim() ? dictated.trim() : form.title };
}

const SHORTEST_SENTENCE = 3;

export const canBeAnalysed = ({ dictated }: TaskFormState) => dictated.trim().length >= SHORTEST_SENTENCE;

/** Tells whether somebody has said something since the last analysis. */
export const hasNewSentence = (form: TaskFormState) => canBeAnalysed(form) && form.dictated.trim() !== form.analysed;

/** Fills in what the analysis has found; details that the person has written stay. */
export function withAnalysis(
  form: TaskFormState,
  { tareaSugerida: draft, explicacionIA }: VoiceTaskAnalysis,
  polished: PolishResult | null,
): TaskFormState {
  const explained = { ...form, explanation: explicacionIA };
  if (!draft) return explained;
  const title = polished?.textoPerfeccionado || draft.titulo || form.analysed;
  const start = draft.horaInicio || form.start;
  const minutes = draft.minutosEstimados || form.minutes;
  const end = draft.horaFin || (draft.horaInicio ? defaultEndTime(start, minutes) : form.end);
  return {
    ...explained,
    applied: form.analysed,
    title,
    description: form.description || draft.descripcion || '',
    type: draft.tipoTarea || 'FLEX',
    date: draft.fechaProgramada ?? form.date, // empty where the sentence names a day that can't be read
    start,
    end,
    minutes,
    priority: draft.prioridad || form.priority,
    energy: draft.energiaRequerida || form.energy,
    category: draft.categoria || form.category,
    polished: polished && {
      palabrasOriginales: countWords(form.analysed),
      palabrasFinales: polished.palabrasFinales,
    },
  };
}

const CHOICES = ['type', 'date', 'start', 'end', 'minutes', 'priority', 'energy', 'category'] as const;

/**
 * Fills in what the device reads in a sentence whose analysis is still awaited as the task is saved. Who has chosen
 * anything since the form was `opened`, or an hour before, gets what stands there.
 */
export function withAwaited(form: TaskFormState, opened: TaskFormState): TaskFormState {
  const { analysed, applied, title, type, date } = form;
  const isChosen = CHOICES.some((field) => form[field] !== opened[field]);
  if (analysed === applied || title.trim() !== analysed || isChosen) return form;
  const read = withAnalysis(form, analyzeVoiceTask({ textoDictado: analysed, fechaReferencia: date }, {}), null);
  return read.date ? { ...read, type: type === 'FIJA' ? type : read.type } : form;
}

const countWords = (text: string) => text.split(/\s+/).length;

/** Gives title and notes to save. A sentence that is neither applied nor the whole title is kept in the notes. */
function textsOf({ title, description, dictated, applied, polished }: TaskFormState) {
  const written = title.trim();
  const said = dictated.trim();
  const notes = description.trim();
  const isSentence = said && (!written || (written === said && !polished));
  const titulo = (isSentence && wordTitle(said)) || written || said;
  const isKept = !said || said === applied || (isSentence && countWords(titulo) === countWords(said));
  return { titulo, descripcion: isKept ? notes : [notes, ORIGINAL + said].join('\n').trim() };
}

export const titleOf = (form: TaskFormState): string => textsOf(form).titulo;

export type TaskPayload = ReturnType<typeof payloadOf>;

export function payloadOf(form: TaskFormState) {
  const isFixed = form.type === 'FIJA';
  const length = isFixed ? span(form.start, form.end) : null;
  const minutes = length ?? withinLimits(form.minutes || 25);
  return {
    ...textsOf(form),
    fechaProgramada: form.date,
    tipoTarea: form.type,
    horaInicio: isFixed ? form.start : null,
    horaFin: isFixed ? (length ? form.end : defaultEndTime(form.start, minutes)) : null,
    prioridad: form.priority,
    energiaRequerida: form.energy,
    categoria: form.category,
    minutosEstimados: minutes,
    minutosDescansoSugerido: suggestedBreak(minutes, 180),
  };
}

/** Gives only what the person has changed: meanwhile another device may have changed the rest. */
export function changesBetween(opened: TaskFormState, now: TaskFormState): Partial<TaskPayload> {
  const before = payloadOf(opened);
  return Object.fromEntries(
    Object.entries(payloadOf(now)).filter(([field, value]) => value !== before[field as keyof TaskPayload]),
  );
}

export const isTouched = (opened: TaskFormState, now: TaskFormState) =>
  now.dictated.trim() !== '' || Object.keys(changesBetween(opened, now)).length > 0;
