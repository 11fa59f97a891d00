/*
 * Checks what `requestOf` sends for a thought that was dictated, polished, restored, corrected or
 * begun anew. The captures are built with the form's own transition functions, so each row also
 * exercises the steps that lead to that state.
 */
import { expect, test } from 'vitest';
import { polishDictation } from '../../engine/dictation';
import { type Capture, emptyCapture, requestOf, withHeard, withOriginal, withPolish, withTyped } from './capture-state';

const said = 'eh, recuérdame que tengo que comprar el pan';
const worded = 'Comprar el pan';
const heard = withHeard(emptyCapture, said);
/**
 * Uses the real local wording, so these rows also depend on `polishDictation` turning `said` into
 * `worded`.
 */
const polished = withPolish(heard, polishDictation(said, 'BUZON', 6));

test.each<[string, Capture, string, string | undefined, boolean]>([
  ['a dictation as Velmar worded it', polished, worded, `Dictado original: ${said}`, true],
  ['one that was not worded yet', heard, worded, `Dictado original: ${said}`, true],
  ['one with notes of its own', { ...polished, notes: ' Integral ' }, worded, 'Integral', true],
  ['the original again', withOriginal(polished), said, undefined, false],
  [
    'its own correction',
    withTyped(polished, 'Comprar pan dulce'),
    'Comprar pan dulce',
    `Dictado original: ${said}`,
    false,
  ],
  ['something else, begun anew', withTyped(withTyped(polished, ''), 'Leer'), 'Leer', undefined, false],
])('somebody saves %s', (_, capture, pensamiento, contextoNotas, isDictated) => {
  // `toEqual` treats an undefined property like an absent one, so rows without notes pass either
  // way.
  expect(requestOf(capture)).toEqual({
    pensamiento,
    contextoNotas,
    esDictadoVoz: isDictated,
    embellecerRedaccion: isDictated,
  });
});
