import { expect, test } from 'vitest';
import type { PillarGoal } from '../../engine/life-profile';
import { type PillarDrafts, withDrafts, withExample, withoutExample, withoutSaved, withText } from './drafts';

const saved = [{ clave: 'SALUD', tituloSmart: 'Correr', medible: '5 km' }] as PillarGoal[];
const health = (drafts: PillarDrafts) => withDrafts(drafts, saved)[2] as PillarGoal;

test('an example takes the place of what was written, and gives it back', () => {
  const written = withText({}, 'SALUD', { tituloSmart: 'Correr diario' });
  expect(health(written)).toMatchObject({ tituloSmart: 'Correr diario', medible: '5 km' });
  const example = withText(withExample(written, health(written)), 'SALUD', { medible: '1' });
  expect(health(example)).toMatchObject({ puntajeSmart: 100, medible: '1' });
  expect(withoutExample(example, 'SALUD')).toEqual(written);
  expect(withoutExample(withExample({}, health({})), 'SALUD')).toEqual({});
});

test('what is written while a save is on its way still waits to be saved', () => {
  const sent = withText(withText({}, 'SALUD', { medible: '6 km' }), 'ALMA', { tituloSmart: 'Pintar' });
  const now = withText(sent, 'ALMA', { tituloSmart: 'Pintar a diario' });
  expect(withoutSaved(now, sent)).toEqual({ ALMA: { texts: { tituloSmart: 'Pintar a diario' } } });
});
