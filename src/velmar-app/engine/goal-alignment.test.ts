/*
 * Checks the score, the impact level and the linked goal of evaluateGoalAlignment, with the
 * default life profile and variants of it.
 */
import { expect, test } from 'vitest';
import { type AlignableTask, evaluateGoalAlignment } from './goal-alignment';
import { defaultLifeProfile, type LifeProfile } from './life-profile';

const usual = defaultLifeProfile().perfil;
/**
 * With all three flags off, only EMPRENDIMIENTO still earns the ten points for suiting the
 * person's life.
 */
const idle = { ...usual, trabaja: false, estudia: false, haceEjercicio: false };

// "Leer" has no category and counts as ESTUDIO: 68 + 10 = 78 for the usual profile, 68 for the
// idle one. The gym task adds one shared goal word: 68 + 8 + 10 = 86. The first row would pass 98
// and is capped.
test.each<[AlignableTask, LifeProfile, number, string]>([
  [{ titulo: 'Repasar tareas de la semana', categoria: 'ESTUDIO', prioridad: 'ALTA' }, usual, 98, 'ALTO_IMPACTO'],
  [{ titulo: 'Entrenar en el gimnasio', categoria: 'BIENESTAR' }, usual, 86, 'ALTO_IMPACTO'],
  [{ titulo: 'Pitch', categoria: 'EMPRENDIMIENTO' }, idle, 78, 'IMPACTO_MEDIO'],
  [{ titulo: 'Leer' }, usual, 78, 'IMPACTO_MEDIO'],
  [{ titulo: 'Leer' }, idle, 68, 'IMPACTO_MEDIO'],
])('%o scores %3$s', (task, profile, score, impact) => {
  expect(evaluateGoalAlignment(task, profile)).toMatchObject({ alineacionMetasScore: score, nivelImpacto: impact });
});

test('a task is linked to the first goal that the person has', () => {
  const goalOf = (profile: Partial<LifeProfile>) => evaluateGoalAlignment({ titulo: 'Leer' }, profile).metaVinculada;
  expect(goalOf(usual)).toBe('Cumplir bloques de enfoque diarios sin fricción');
  expect(goalOf({ objetivosCortoPlazo: 'Titularme' })).toBe('Titularme');
  expect(goalOf({})).toBe('Equilibrio de enfoque y metas personales Velmar');
});
