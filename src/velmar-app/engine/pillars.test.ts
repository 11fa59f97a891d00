import { expect, test } from 'vitest';
import { defaultLifeProfile, type PillarGoal, type SmartGoalTexts } from './life-profile';
import { changedLifeProfile, lifePillars, mergePillarGoals, smartGoalCompleteness } from './pillars';

const parts = {
  especifico: 'Correr en el parque',
  medible: '5 km',
  alcanzable: 'De noche',
  relevante: 'Salud',
  tiempoLimite: '1 mes',
};

test.each<[string, Partial<SmartGoalTexts>, number, boolean]>([
  ['a number alone', { tituloSmart: 'Correr 5 km diarios' }, 20, false],
  ['five words with a deadline', { tituloSmart: 'Leer más cada día, dos semanas' }, 40, false],
  ['parts without a title', parts, 0, false],
  ['a title that is too short', { ...parts, tituloSmart: 'Leer' }, 100, false],
  ['everything', { ...parts, tituloSmart: 'Correr' }, 100, true],
  ['too short a deadline', { ...parts, tituloSmart: 'Correr', tiempoLimite: 'ya' }, 80, true],
  ['a deadline in the title', { ...parts, tituloSmart: 'Correr en 2026', tiempoLimite: 'ya' }, 100, true],
])('a goal with %s', (_, goal, score, isComplete) => {
  expect(smartGoalCompleteness(goal)).toMatchObject({ puntajeSmart: score, esCompletoSmart: isComplete });
});

test("the pillars' own examples meet every criterion", () => {
  for (const { ejemploSmart } of lifePillars) {
    expect(smartGoalCompleteness(ejemploSmart).puntajeSmart).toBe(100);
    expect(smartGoalCompleteness({ ...ejemploSmart, medible: '' }).criteriosCumplidos.medible).toBe(true);
  }
});

const goal = (clave: string, tituloSmart: string, more: Partial<PillarGoal> = {}) =>
  ({ clave, tituloSmart, ...more }) as PillarGoal;

test('there are always four goals, in their order', () => {
  const merged = mergePillarGoals([
    goal('ALMA', 'Silencio diario', { activo: false }),
    goal('MENTALIDAD', 'Leer'),
    goal('OTRO', 'Nada'),
  ]);
  expect(merged.map(({ clave, tituloSmart, activo }) => [clave, tituloSmart, activo])).toEqual([
    ['MENTALIDAD', 'Leer', true],
    ['CORAZON', '', false],
    ['SALUD', '', false],
    ['ALMA', 'Silencio diario', false],
  ]);
});

test('a change of one pillar leaves the others, and checks all anew', () => {
  const { perfil } = defaultLifeProfile();
  const saved = changedLifeProfile(perfil, { pilares5am: [goal('SALUD', 'Correr 5 km diarios')] });
  const changed = changedLifeProfile(saved, { pilares5am: [goal('ALMA', 'Leer', parts)] });
  expect(changed.pilares5am?.map(({ clave, puntajeSmart }) => [clave, puntajeSmart])).toEqual([
    ['SALUD', 20],
    ['ALMA', 100],
  ]);
  expect(changed.resumenSmart5AM).toEqual({
    pilaresConfigurados: 2,
    pilaresCompletosSmart: 0,
    totalPilares: 4,
    puntajePromedioSmart: 60,
  });
  expect(changedLifeProfile(perfil, { trabaja: false })).not.toHaveProperty('pilares5am');
});

test('a goal of which the server has only the title counts by it', () => {
  const onlyTitle = { especifico: null, medible: null, alcanzable: null, relevante: null, tiempoLimite: null };
  const pilares5am = [goal('SALUD', 'Correr 5 km diarios', onlyTitle as object)];
  const { perfil } = defaultLifeProfile();
  expect(changedLifeProfile({ ...perfil, pilares5am }, {}).resumenSmart5AM?.puntajePromedioSmart).toBe(20);
});
