/*
 * Checks the pure functions that carry a task's form from opening to saving. They take a form and
 * return a new one, so the tests chain them: open, type or dictate, analyse, then compare the
 * payload that would be sent. Much of it guards two promises: start, end and minutes agree with
 * one another, and neither a dictated sentence nor something the person wrote gets lost. The
 * sentences go through the real analysis, so a change in its reading rules can break these tests
 * too.
 */
import { expect, test } from 'vitest';
import { defaultLifeProfile } from '../../engine/life-profile';
import type { TaskRecord } from '../../engine/planning-records';
import { analyzeVoiceTask } from '../../engine/voice-task';
import {
  changesBetween,
  editTaskForm,
  isTouched,
  newTaskForm,
  payloadOf,
  type TaskFormState,
  withAnalysis,
  withAwaited,
  withDictated,
  withEnd,
  withMinutes,
  withStart,
} from './task-form-state';

/**
 * Shared by the tests below, which is possible because the form functions copy it and don't change
 * it.
 */
const fixed = newTaskForm({ date: '2026-10-13', type: 'FIJA', start: '16:00' });
const timesOf = ({ start, end, minutes }: TaskFormState) => [start, end, minutes];

test('a new task begins with a length that suits it', () => {
  expect(timesOf(fixed)).toEqual(['16:00', '17:00', 60]);
  expect(newTaskForm({ date: '2026-10-13' }).minutes).toBe(30);
});

// From 22:00 to 09:30 is 570 - 1320 + 1440 = 690 minutes. Until 21:00 it would be 1380, so the
// minutes stop at 720 while the end stays as typed. Missing minutes become 25, and fewer than 5
// become 5.
test.each([
  ['the end on the next morning', withEnd(withStart(fixed, '22:00'), '09:30'), ['22:00', '09:30', 690]],
  ['an end too far away', withEnd(withStart(fixed, '22:00'), '21:00'), ['22:00', '21:00', 720]],
  ['no minutes', withMinutes(fixed, Number.NaN), ['16:00', '16:25', 25]],
  ['one minute', withMinutes(fixed, 1), ['16:00', '16:05', 5]],
])('start, end and minutes follow one another: %s', (_, form, times) => {
  expect(timesOf(form)).toEqual(times);
});

// For a fixed task the times outweigh the form's minutes: 22:00 to 01:00 sends 180 although the
// form still says 60. With equal times no length can be read from them, so the minutes decide and
// move the end to 16:45.
test.each<[string, TaskFormState, Partial<TaskRecord>]>([
  ['through midnight', { ...fixed, start: '22:00', end: '01:00' }, { horaFin: '01:00', minutosEstimados: 180 }],
  ['end like start', { ...fixed, end: '16:00', minutes: 45 }, { horaFin: '16:45', minutosEstimados: 45 }],
  [
    'flexible',
    { ...fixed, type: 'FLEX', minutes: 120 },
    { horaInicio: null, horaFin: null, minutosDescansoSugerido: 24 },
  ],
])('the task that is sent: %s', (_, form, sent) => {
  expect(payloadOf(form)).toMatchObject(sent);
});

const stored = {
  idTarea: 7,
  titulo: 'Leer',
  descripcion: 'Capítulo 4',
  fechaProgramada: '2026-10-13',
  tipoTarea: 'FIJA',
  horaInicio: '09:00',
  horaFin: '10:30',
  minutosEstimados: 90,
  minutosDescansoSugerido: 40,
} as TaskRecord;

test('a correction sends only what the person has changed', () => {
  const opened = editTaskForm(stored);
  expect(isTouched(opened, opened)).toBe(false);
  expect(changesBetween(opened, { ...opened, title: 'Leer más' })).toEqual({ titulo: 'Leer más' });
  // The end moves along by the 90 minutes. The length itself is unchanged and so isn't sent, nor
  // is the stored break of 40: both payloads compute their break from the minutes, so it can't
  // show up as a difference.
  expect(changesBetween(opened, withStart(opened, '11:00'))).toEqual({ horaInicio: '11:00', horaFin: '12:30' });
});

test('the title follows the sentence until it has words of its own', () => {
  // The second sentence replaces the title because the title still equals the first one.
  const said = withDictated(withDictated(fixed, 'Leer'), 'Leer el capítulo');
  expect(said.title).toBe('Leer el capítulo');
  expect(withDictated({ ...said, title: 'Historia' }, 'Leer el capítulo 4').title).toBe('Historia');
});

// The original goes into the notes only where the title has dropped words: "Comprar pan" keeps
// both of its words, while the twelve of the meeting shrink to six.
test.each([
  ['Comprar pan', '', 'Comprar pan', ''],
  [
    'Reunión con la directora el viernes a las 4 para revisar becas',
    '',
    'Reunión con directora viernes a 4',
    'Dictado original: Reunión con la directora el viernes a las 4 para revisar becas',
  ],
  [
    'recuérdame que tengo que leer hora y media',
    'Con Ana',
    'Leer hora y media',
    'Con Ana\nDictado original: recuérdame que tengo que leer hora y media',
  ],
])('of "%s", saved as it was said, nothing is lost', (sentence, description, titulo, descripcion) => {
  expect(payloadOf({ ...withDictated(fixed, sentence), description })).toMatchObject({ titulo, descripcion });
});

test('a sentence beside another title is kept until the form has taken it in', () => {
  const form = withDictated({ ...fixed, title: 'Becas' }, 'Junta mañana a las 4');
  expect(payloadOf(form)).toMatchObject({ titulo: 'Becas', descripcion: 'Dictado original: Junta mañana a las 4' });
  const analysis = analyzeVoiceTask({ textoDictado: form.dictated }, defaultLifeProfile().perfil);
  // The analysis marks the sentence as applied, so the payload no longer repeats it in the notes.
  const applied = withAnalysis({ ...form, analysed: form.dictated, description: 'Con Ana' }, analysis, null);
  expect(payloadOf({ ...applied, title: 'Becas' })).toMatchObject({ titulo: 'Becas', descripcion: 'Con Ana' });
});

test('an analysed sentence fills the form, but for what was written already', () => {
  const sentence = 'Estudiar cálculo a las 5 de la tarde por 45 minutos';
  const form = { ...withDictated(fixed, sentence), analysed: sentence, description: 'Con Ana' };
  const analysis = analyzeVoiceTask(
    { textoDictado: sentence, fechaReferencia: form.date },
    defaultLifeProfile().perfil,
  );
  expect(withAnalysis(form, analysis, null)).toMatchObject({
    title: 'Estudiar cálculo',
    description: 'Con Ana',
    type: 'FIJA',
    start: '17:00',
    end: '17:45',
    category: 'ESTUDIO',
  });
});

// In the first two rows the title is still the bare sentence and no field differs from the opened
// form, so the device's own reading is filled in. The third has another start, which counts as a
// choice and leaves the form alone.
test.each<[string, string, Partial<TaskFormState>, Partial<TaskRecord>]>([
  ['the hour that was said', 'Dentista a las 9', {}, { horaInicio: '09:00' }],
  ['the hour for which the form was opened, where none was said', 'Dentista', {}, { horaInicio: '16:00' }],
  ['the hour that was chosen after it', 'Dentista a las 9', { start: '11:00', end: '12:00' }, { horaInicio: '11:00' }],
])('a task that is saved before its sentence is analysed has %s', (_, sentence, chosen, saved) => {
  const form = { ...withDictated(fixed, sentence), analysed: sentence, ...chosen };
  expect(payloadOf(withAwaited(form, fixed))).toMatchObject({ tipoTarea: 'FIJA', ...saved });
});

test('a day that Velmar can not read is left to the person', () => {
  const sentence = 'Entregar el ensayo la próxima semana';
  const analysis = analyzeVoiceTask(
    { textoDictado: sentence, fechaReferencia: fixed.date },
    defaultLifeProfile().perfil,
  );
  // The analysis gives an empty date here, not a missing one, and it must replace the form's day
  // instead of falling back to it.
  expect(withAnalysis({ ...fixed, analysed: sentence }, analysis, null).date).toBe('');
});
