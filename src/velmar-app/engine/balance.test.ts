import { expect, test } from 'vitest';
import { readBalance } from './balance';
import type { InboxItem, MoodKey, TaskRecord } from './planning-records';

const day = '2026-10-14';

interface Load {
  overdue?: number;
  /** Classes of earlier days that nobody ticked off. */
  pastClasses?: number;
  /** Minutes of each open task of the day. */
  planned?: number[];
  thoughts?: number;
  mood?: MoodKey;
  done?: number;
}

function read({ overdue = 0, pastClasses = 0, planned = [], thoughts = 0, mood, done = 0 }: Load) {
  const task = (fields: Partial<TaskRecord>, index: number) =>
    ({ idTarea: index + 1, estado: 'PENDIENTE', fechaProgramada: day, ...fields }) as TaskRecord;
  const times = <Value>(count: number, value: Value) => Array.from({ length: count }, () => value);
  return readBalance(
    {
      tasks: [
        ...times(overdue, { fechaProgramada: '2026-10-13' }),
        ...times(pastClasses, { fechaProgramada: '2026-10-13', tipoTarea: 'FIJA' as const }),
        ...planned.map((minutosEstimados) => ({ minutosEstimados })),
        ...times(done, { estado: 'COMPLETADA' as const }),
      ].map(task),
      inbox: times(thoughts, { estado: 'ACTIVO' } as InboxItem),
      moods: mood ? [{ claveAnimo: mood, fechaRegistro: `${day}T08:00:00` }] : [],
    },
    day,
  );
}

test.each<[string, Load, string, number, number]>([
  ['an empty day', {}, 'VERDE', 0, 100],
  ['a day after many classes', { pastClasses: 15 }, 'VERDE', 0, 100],
  ['a full day', { overdue: 3, planned: [75, 75, 75, 75], thoughts: 5, mood: 'CANSADO', done: 1 }, 'NARANJA', 63, 37],
  ['a light day', { overdue: 1, planned: [120], thoughts: 2 }, 'VERDE', 20, 80],
  ['feeling overwhelmed', { mood: 'ABRUMADO' }, 'NARANJA', 18, 82],
  ['overwhelmed and behind', { mood: 'ABRUMADO', overdue: 3 }, 'ROJO', 42, 58],
  ['much of everything', { overdue: 4, planned: [460], thoughts: 11, done: 5 }, 'ROJO', 75, 25],
  ['five overdue', { overdue: 5 }, 'ROJO', 40, 60],
  ['tasks without a length', { planned: [0, 0] }, 'VERDE', 4, 96],
])('%s: %o', (_, load, color, index, score) => {
  expect(read(load)).toMatchObject({ color, indiceCarga: index, puntajeEquilibrio: score });
});

test('a mood counts on its own day, and the newest of that day', () => {
  const moods = [
    ['2026-10-15', 'ABRUMADO'],
    [day, 'ALEGRE'],
    [day, 'ANSIOSO'],
  ].map(([date, claveAnimo]) => ({ claveAnimo: claveAnimo as MoodKey, fechaRegistro: `${date}T08:00:00` }));
  const colours = ['2026-10-13', day, '2026-10-15', '2026-10-16'].map(
    (date) => readBalance({ tasks: [], inbox: [], moods }, date).color,
  );
  expect(colours).toEqual(['VERDE', 'VERDE', 'NARANJA', 'VERDE']);
});

test('signals count what weighs, and relief begins with what is overdue', () => {
  const { factoresDetectados, accionesAlivio, idsTareasVencidas } = read({ overdue: 1, planned: [100], thoughts: 6 });
  expect(factoresDetectados).toEqual([
    '1 actividad pendiente de días anteriores',
    '1.7 h estimadas aún pendientes para hoy (1 bloques)',
    '6 ideas abiertas en Buzón Nube',
  ]);
  expect(idsTareasVencidas).toEqual([1]);
  expect(accionesAlivio.map(({ clave }) => clave)).toEqual([
    'REPROGRAMAR_VENCIDAS_HOY',
    'RULETA_VICTORIA_SUAVE',
    'VACIAR_MENTE_BUZON',
  ]);
  const empty = read({});
  expect(empty.factoresDetectados).toEqual(['Agenda despejada y sin acumulación de pendientes']);
  expect(empty.accionesAlivio.map(({ clave }) => clave)).toEqual(['CONSERVAR_RITMO']);
});
